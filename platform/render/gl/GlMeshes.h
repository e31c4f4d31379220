#pragma once

#include "platform/render/Mesh.h"
#include "platform/render/gl/Gl.h"

namespace platform {

// Where the shaders find each channel of a mesh.
enum class MeshChannel : GLuint { Position, Normal, Tangent, Color, Uv0, Uv1, Uv2, Uv3, Bones, Weights };

// Brings meshes to the graphics card when they are drawn, and again when they changed.
class GlMeshes {
 public:
  explicit GlMeshes(std::shared_ptr<GlBin> bin) : bin(std::move(bin)) {}

  // Draws all triangles of the mesh.
  void Draw(const Mesh& mesh);

 private:
  std::shared_ptr<GlBin> bin;
};

}  // namespace platform
