#include "tools/overlays/RectCollider.h"

#include <limits>

namespace football {
namespace {

struct Separation {
  float distance = std::numeric_limits<float>::lowest();
  Vector2 normal;
};

// Of the nearest corner from a line through the point, against its normal.
float GetMinSeparation(Vector2 point, Vector2 normal, const RectCollider& rect) {
  float nearest = std::numeric_limits<float>::max();
  for (const Vector2 corner : {rect.bottomRight, rect.bottomLeft, rect.topRight, rect.topLeft})
    nearest = std::min(nearest, Dot(corner - point, normal));
  return nearest;
}

// Along the normal of the edge beyond which the other one lies farthest out.
Separation GetMaxSeparation(const RectCollider& rect, const RectCollider& other) {
  const std::pair<Vector2, Vector2> edges[] = {
      {rect.topLeft, rect.topLeft - rect.bottomLeft},
      {rect.topRight, rect.topRight - rect.topLeft},
      {rect.bottomRight, rect.bottomLeft - rect.topLeft},
      {rect.bottomLeft, rect.topLeft - rect.topRight},
  };
  Separation largest;
  for (const auto& [corner, outwards] : edges) {
    const Vector2 normal = outwards.Normalized();
    const float distance = GetMinSeparation(corner, normal, other);
    if (distance > largest.distance) largest = {distance, normal};
  }
  return largest;
}

}  // namespace

RectCollider::RectCollider(Vector2 center, Vector2 size, float angle) : center(center), size(size) {
  const double radians = double(angle) * -0.017453292;
  const double cos = std::cos(radians), sin = std::sin(radians);
  const auto corner = [&](float u, float v) {
    return center + Vector2{float(u * cos - v * sin), float(u * sin + v * cos)};
  };
  topLeft = corner(-size.x, size.y);
  topRight = corner(size.x, size.y);
  bottomLeft = corner(-size.x, -size.y);
  bottomRight = corner(size.x, -size.y);
}

RectCollider::Overlap RectCollider::CheckCollision(const RectCollider& first, const RectCollider& second) {
  const Separation a = GetMaxSeparation(first, second), b = GetMaxSeparation(second, first);
  const float distance = a.distance > b.distance ? a.distance : b.distance;
  if (distance > 0) return {false, {}, -distance};
  return {true, a.distance > b.distance ? a.normal : b.normal * -1, -distance};
}

}  // namespace football
