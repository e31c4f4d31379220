#pragma once

#include <limits>
#include <vector>

#include "platform/physics/Collider.h"

namespace platform {

constexpr uint32_t LayerMask(int layer) { return 1u << layer; }
constexpr uint32_t AllLayers = ~0u;

struct RayHit {
  Collider* collider = nullptr;
  base::Vector3 point;
  base::Vector3 normal;
  float distance = 0;
};

// All active colliders of the scene that the ray enters, the nearest first; of equally near ones the older first.
// Colliders that it starts in don't count.
std::vector<RayHit> RaycastAll(base::Ray ray, float maxDistance = std::numeric_limits<float>::infinity(),
                               uint32_t layers = AllLayers);

std::optional<RayHit> Raycast(base::Ray ray, float maxDistance = std::numeric_limits<float>::infinity(),
                              uint32_t layers = AllLayers);

}  // namespace platform
