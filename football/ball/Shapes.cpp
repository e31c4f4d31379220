/*
 * Geometry of turned boxes, segments and capsules. The box tests project the offset from the
 * centre onto the box's own axes, so that each axis can be handled alone as if the box weren't
 * turned. A capsule gives its box from the segment and the radius.
 */
#include "football/ball/Shapes.h"

namespace football {
namespace {

std::array<float, 3> Components(Vector3 v) { return {v.x, v.y, v.z}; }

}  // namespace

std::array<Vector3, 8> Box3::Corners() const {
  const Vector3 x = axes[0] * extents.x;
  const Vector3 y = axes[1] * extents.y;
  const Vector3 z = axes[2] * extents.z;
  return {center - x - y - z, center + x - y - z, center + x + y - z, center - x + y - z,
          center - x - y + z, center + x - y + z, center + x + y + z, center - x + y + z};
}

bool Box3::Touches(const Sphere3& sphere) const {
  // Only what lies beyond the half sizes counts, so a centre inside has distance 0. With half
  // sizes of 1 and an offset of (4, 5, 0) along the axes, 3 and 4 remain: a radius of 5 just
  // touches.
  const Vector3 offset = sphere.center - center;
  const auto halves = Components(extents);
  float squaredDistance = 0;
  for (size_t i = 0; i < 3; ++i) {
    const float beyond = std::abs(Dot(offset, axes[i])) - halves[i];
    if (beyond > 0) squaredDistance += beyond * beyond;
  }
  return squaredDistance <= sphere.radius * sphere.radius;
}

std::optional<Vector3> Box3::Enter(const base::Ray& ray) const {
  const Vector3 offset = ray.origin - center;
  const auto halves = Components(extents);
  // Starting at 0 makes a ray from inside enter at its origin, and rules out a box that lies
  // wholly behind it.
  float enter = 0;
  float leave = std::numeric_limits<float>::max();
  for (size_t i = 0; i < 3; ++i) {
    const float start = Dot(offset, axes[i]);
    const float speed = Dot(ray.direction, axes[i]);
    // Parallel to these two faces: the ray is between them for its whole length or not at all, and
    // dividing by the speed would fail.
    if (speed == 0) {
      if (std::abs(start) > halves[i]) return std::nullopt;
      continue;
    }
    const float near = (speed > 0 ? -halves[i] : halves[i]) - start;
    const float far = (speed > 0 ? halves[i] : -halves[i]) - start;
    // The ray is inside while it is between all three pairs of faces, so the latest entry and the
    // earliest exit count. From -3 at speed 1 towards half size 1, it enters at 2 and leaves at 4.
    enter = std::max(enter, near / speed);
    leave = std::min(leave, far / speed);
    if (enter > leave) return std::nullopt;
  }
  return ray.At(enter);
}

Vector3 Segment3::ClosestPoint(Vector3 point) const {
  const Vector3 whole = p1 - p0;
  const float squaredLength = whole.SquaredLength();
  // A segment without length has no direction to project on. Written with a negation, the test
  // also catches NaN.
  if (!(squaredLength > base::MinSquaredLength)) return p0;
  return p0 + whole * base::Clamp01(Dot(point - p0, whole) / squaredLength);
}

Box3 Capsule3::BoundingBox() const {
  const Vector3 along = segment.Direction();
  // Any direction across will do, but a turn about the x axis gives none for a capsule that lies along it.
  const Vector3 turned = Quaternion::AngleAxis(90, base::Right) * along;
  const Vector3 across = turned == along || turned == -along ? base::Up : turned;
  return {.center = segment.Center(),
          .axes = {Cross(across, along), along, across},
          .extents = {radius, radius + Distance(segment.p0, segment.p1) / 2, radius}};
}

}  // namespace football
