#include "platform/physics/Raycast.h"

#include "platform/scene/Scenes.h"

namespace platform {
namespace {

// A normal stands upright on a surface however unevenly that is scaled, so it takes the inverse's transpose.
base::Vector3 NormalToWorld(const base::Matrix4& toLocal, base::Vector3 normal) {
  const auto column = [&](int i) {
    return toLocal.At(0, i) * normal.x + toLocal.At(1, i) * normal.y + toLocal.At(2, i) * normal.z;
  };
  return base::Vector3{column(0), column(1), column(2)}.Normalized();
}

}  // namespace

std::vector<RayHit> RaycastAll(base::Ray ray, float maxDistance, uint32_t layers) {
  ray.direction = ray.direction.Normalized();
  std::vector<RayHit> hits;
  for (Collider* collider : Scenes().All<Collider>()) {
    if (!(layers & LayerMask(collider->Node().Layer()))) continue;
    const base::Matrix4 toLocal = collider->Node().World().Inverse();
    // The direction keeps the length that it has there, so that distances along the ray are the world's.
    const base::Ray local = {toLocal.Point(ray.origin), toLocal.Direction(ray.direction)};
    const auto distance = collider->Enter(local);
    if (!distance || *distance > maxDistance) continue;
    hits.push_back({.collider = collider,
                    .point = ray.At(*distance),
                    .normal = NormalToWorld(toLocal, collider->NormalAt(local.At(*distance))),
                    .distance = *distance});
  }
  std::stable_sort(hits.begin(), hits.end(), [](const RayHit& a, const RayHit& b) { return a.distance < b.distance; });
  return hits;
}

std::optional<RayHit> Raycast(base::Ray ray, float maxDistance, uint32_t layers) {
  const std::vector<RayHit> hits = RaycastAll(ray, maxDistance, layers);
  return hits.empty() ? std::nullopt : std::optional(hits.front());
}

}  // namespace platform
