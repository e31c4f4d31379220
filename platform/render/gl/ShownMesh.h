#pragma once

#include "platform/render/Mesh.h"

namespace platform {

// A mesh where it is drawn, for as long as that takes.
struct ShownMesh {
  const Mesh& mesh;
  const base::Matrix4& worldToClip;
  const base::Matrix4& localToWorld;
  base::Vector2 viewSize;  // in pixels

  // How often the sides of a texture can be halved without anybody seeing it. None where only a small part of the
  // texture shows, as of an atlas, or where the mesh has many triangles or leans away.
  int Halvings(int32_t textureWidth, int32_t textureHeight) const;
};

}  // namespace platform
