#pragma once

#include <optional>
#include <span>

#include "football/match/Vectors.h"

// Planes across the ball's way, and angles over the ground. Vectors of two parts are x and z of the pitch.
namespace football::GeometryUtil {

struct Plane {
  Vector3 normal;
  float constant = 0;

  static Plane Through(Vector3 point, Vector3 normal) { return {normal, Dot(normal, point)}; }
  float SignedDistanceTo(Vector3 point) const { return Dot(normal, point) - constant; }
};

std::optional<Vector3> IntersectionPlaneLineSegment(const Plane& plane, Vector3 start, Vector3 end);
// The last crossing of a path, looking back over so many of its segments. The first segment doesn't count.
std::optional<Vector3> IntersectionPlaneTrajectory(const Plane& plane, std::span<const Vector3> points,
                                                   int32_t maxBacktracks);
// When a path with a point each `timestep` comes nearest to a place.
float TimeToPoint(std::span<const Vector3> points, Vector3 place, float timestep);

bool PointIsInTriangle(Vector2 point, Vector2 a, Vector2 b, Vector2 c);  // its edges are in it

float Angle(Vector2 from, Vector2 to);                   // 0 to 180 degrees; 0 where one has no direction
float SignedAngle(Vector2 from, Vector2 to);             // positive from x towards z, against orientations
bool AngleIsInRange(float angle, float min, float max);  // whole turns don't matter

}  // namespace football::GeometryUtil
