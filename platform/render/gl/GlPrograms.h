#pragma once

#include <map>

#include "platform/render/Material.h"
#include "platform/render/gl/GlTextures.h"

namespace platform {

// A shader as the graphics card runs it, with one set of its keywords.
struct GlProgram {
  // Of the device's own values; -1 where the shader reads none.
  GLint localToWorld = -1;
  GLint worldToClip = -1;
  GLint clipToWorld = -1;
  GLint cameraPosition = -1;

  struct Uniform {
    PropertyId property;
    GLint location = -1;
    int textureUnit = -1;  // of textures only
    bool clearIfNone = false;
    bool isFloat = false;
  };
  std::vector<Uniform> uniforms;  // what materials and global vectors give
  GLuint program = 0;             // 0 for a broken shader, with which nothing is drawn
};

// Compiles shaders when they are first drawn with. Broken ones are reported once.
class GlPrograms {
 public:
  static constexpr int MaxBones = 96;

  GlPrograms() = default;
  ~GlPrograms();
  GlPrograms(const GlPrograms&) = delete;
  GlPrograms& operator=(const GlPrograms&) = delete;

  const GlProgram& Get(const std::shared_ptr<const Shader>& shader, uint64_t keywords, bool hasBones);

 private:
  struct Key {
    std::shared_ptr<const Shader> shader;
    uint64_t keywords;
    bool hasBones;
    friend auto operator<=>(const Key&, const Key&) = default;
  };
  std::map<Key, GlProgram> programs;
};

// Gives the program's uniforms the material's values, or the global ones where the material has none.
void Apply(const GlProgram& program, const Material& material, GlTextures& textures);

}  // namespace platform
