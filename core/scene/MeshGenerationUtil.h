#pragma once

#include <span>

#include "platform/render/Mesh.h"

namespace platform {
class SceneNode;
}

namespace core {

// For developers who want to see a mesh that they made.
struct MeshGenerationUtil {
  static platform::SceneNode& DebugGeometry(std::span<const base::Vector3> vertices, std::span<const int32_t> triangles,
                                            std::span<const base::Vector2> uvs = {},
                                            std::span<const base::Color> colors = {});
};

}  // namespace core
