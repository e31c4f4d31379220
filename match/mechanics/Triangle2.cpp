#include "match/mechanics/Triangle2.h"

namespace match {
namespace {

// On which side of the line from a to b the point lies.
float Side(Vector2 a, Vector2 b, Vector2 point) {
  return (b.x - a.x) * (point.y - a.y) - (b.y - a.y) * (point.x - a.x);
}

}  // namespace

Vector2 Triangle2::Center() const { return (v0 + v1 + v2) / 3; }

Triangle2 Triangle2::Scaled(float scale) const {
  const Vector2 center = Center();
  return {ScalePointWithPivot(v0, center, scale), ScalePointWithPivot(v1, center, scale),
          ScalePointWithPivot(v2, center, scale)};
}

bool Triangle2::Contains(Vector2 point) const {
  const float sides[] = {Side(v0, v1, point), Side(v1, v2, point), Side(v2, v0, point)};
  const bool isLeftOfOne = sides[0] > 0 || sides[1] > 0 || sides[2] > 0;
  const bool isRightOfOne = sides[0] < 0 || sides[1] < 0 || sides[2] < 0;
  return !(isLeftOfOne && isRightOfOne);
}

}  // namespace match
