/*
 * Finds a triangle's centroid, scales the corners about it and leaves the point test to
 * GeometryUtil.
 */
#include "match/mechanics/Triangle2.h"

#include "football/ball/GeometryUtil.h"

namespace match {

Vector2 Triangle2::Center() const { return (v0 + v1 + v2) / 3; }

Triangle2 Triangle2::Scaled(float scale) const {
  // With a scale of 2, a corner 3 away ends up 6 away.
  const Vector2 center = Center();
  return {ScalePointWithPivot(v0, center, scale), ScalePointWithPivot(v1, center, scale),
          ScalePointWithPivot(v2, center, scale)};
}

bool Triangle2::Contains(Vector2 point) const { return football::GeometryUtil::PointIsInTriangle(point, v0, v1, v2); }

}  // namespace match
