/*
 * Measures how deep two turned boxes overlap, by projecting each onto the face normals of the
 * other. Both boxes take a turn as the one whose faces are tried, and TestCollision picks one of
 * the two results.
 */
#include "football/ai/collisions/BoxCollision.h"

#include <cmath>
#include <limits>

namespace football::BoxCollision {
namespace {

struct Separation {
  float distance = std::numeric_limits<float>::lowest();
  Vector3 normal;
};

// How far beyond the farthest of the box's faces the other one begins.
Separation GetMaxSeparation(const OrientedBox& box, const OrientedBox& other) {
  const Vector3 between = other.centre - box.centre;
  const std::array otherExtents = {other.extents.x, other.extents.y, other.extents.z};
  const std::array extents = {box.extents.x, box.extents.y, box.extents.z};
  Separation best;
  for (const float side : {1.0f, -1.0f}) {
    for (size_t i = 0; i < 3; ++i) {
      const Vector3 normal = box.axes[i] * side;
      float reach = 0;  // of the other box towards this face
      // A box with half edges of 1 reaches 1 when aligned, and about 1.41 when turned by 45
      // degrees.
      for (size_t j = 0; j < 3; ++j) reach += std::abs(Dot(normal, other.axes[j])) * otherExtents[j];
      // Half edges of 0.5 and centres 0.8 apart give 0.8 - 0.5 - 0.5 = -0.2, an overlap.
      const float distance = Dot(between, normal) - reach - extents[i];
      if (distance > best.distance) best = {distance, normal};
    }
  }
  return best;
}

}  // namespace

Contact TestCollision(const OrientedBox& left, const OrientedBox& right) {
  const Separation fromLeft = GetMaxSeparation(left, right);
  const Separation fromRight = GetMaxSeparation(right, left);
  // The smaller distance wins: -0.1 and 0.05 give an overlap of 0.1. The left box's normal leads
  // to the right one, so it is turned round.
  if (fromLeft.distance < fromRight.distance) return {-fromLeft.distance, -fromLeft.normal};
  return {-fromRight.distance, fromRight.normal};
}

}  // namespace football::BoxCollision
