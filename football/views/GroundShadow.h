#pragma once

#include <memory>

#include "platform/render/Renderer.h"

namespace football {

// Shadows on the grass, for whatever stands or flies there. Their mesh is a simple one of the same shape; it holds as
// many copies of it as there are lights that throw shadows, numbered by their second texture coordinates. Scenes
// without shadows have none of it.
struct GroundShadow {
  static constexpr int32_t SortingOrder = -28;  // over the grass and its lines

  static void Set(int32_t count, float darkness);  // for what is added from now on
  static int32_t Count();
  static void Add(platform::SceneNode& node, std::shared_ptr<platform::Mesh> shape,
                  std::vector<base::Handle<platform::SceneNode>> bones = {});
};

}  // namespace football
