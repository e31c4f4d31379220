#pragma once

#include "platform/render/MaskTexture.h"
#include "platform/render/Texture.h"
#include "platform/render/gl/Gl.h"

namespace platform {

struct GlTexture;

// Brings textures to the graphics card when they are drawn, and again when they changed.
class GlTextures {
 public:
  explicit GlTextures(std::shared_ptr<GlBin> bin);

  // Binds the texture for shaders to read; what stands in for none is white, or clear.
  void Bind(int unit, const Texture* texture, bool clearIfNone = false);

  // Makes it what is drawn into.
  void DrawInto(const RenderTexture& texture);

  // What to read the texture's pixels from.
  GLuint FramebufferOf(const RenderTexture& texture);

 private:
  GlTexture& Fetch(const Texture& texture);
  void Upload(const Texture& texture, GlTexture& held);
  void UploadMask(const MaskTexture& texture, GlTexture& held);
  void Resolve(GlTexture& held, const Texture& texture);
  void MakeTarget(const RenderTexture& texture, GlTexture& held);

  std::shared_ptr<GlBin> bin;
  Texture white;
  Texture clear;
};

}  // namespace platform
