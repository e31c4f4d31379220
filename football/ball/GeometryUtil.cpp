#include "football/ball/GeometryUtil.h"

namespace football::GeometryUtil {

std::optional<Vector3> IntersectionPlaneLineSegment(const Plane& plane, Vector3 start, Vector3 end) {
  const Vector3 way = end - start;
  const float approach = Dot(way, plane.normal);
  const float share = -plane.SignedDistanceTo(start) / approach;
  if (approach == 0 || !(share >= 0 && share <= 1)) return std::nullopt;
  return start + way * share;
}

std::optional<Vector3> IntersectionPlaneTrajectory(const Plane& plane, std::span<const Vector3> points,
                                                   int32_t maxBacktracks) {
  for (size_t end = points.size(); end > 2 && maxBacktracks > 0; --end, --maxBacktracks)
    if (const auto crossing = IntersectionPlaneLineSegment(plane, points[end - 1], points[end - 2])) return crossing;
  return std::nullopt;
}

float TimeToPoint(std::span<const Vector3> points, Vector3 place, float timestep) {
  const auto distance = [place](Vector3 point) { return (point - place).SquaredLength(); };
  const auto nearest =
      std::min_element(points.begin(), points.end(), [&](Vector3 a, Vector3 b) { return distance(a) < distance(b); });
  return float(nearest - points.begin()) * timestep;
}

bool PointIsInTriangle(Vector2 point, Vector2 a, Vector2 b, Vector2 c) {
  const auto cross = [](Vector2 u, Vector2 v) { return u.x * v.y - u.y * v.x; };
  const float area = cross(b - a, c - a);
  const float toB = cross(point - a, c - a) / area;
  const float toC = cross(b - a, point - a) / area;
  return toB >= 0 && toB <= 1 && toC >= 0 && toC <= 1 && toB + toC <= 1;
}

float Angle(Vector2 from, Vector2 to) {
  const float lengths = from.Length() * to.Length();
  if (!(lengths >= 1e-15f)) return 0;
  const float cosine = std::clamp(Dot(from, to) / lengths, -1.0f, 1.0f);
  return float(std::acos(double(cosine))) * base::RadiansToDegrees;
}

float SignedAngle(Vector2 from, Vector2 to) {
  const float angle = Angle(from, to);
  return from.x * to.y - from.y * to.x >= 0 ? angle : -angle;
}

bool AngleIsInRange(float angle, float min, float max) {
  while (angle < min) angle += 360;
  while (angle > max) angle -= 360;
  return angle >= min;
}

}  // namespace football::GeometryUtil
