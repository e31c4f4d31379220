#pragma once

#include <functional>
#include <vector>

#include "base/math/Scalar.h"
#include "base/math/SmoothStep.h"

// Shapes are fields: below 0 inside, above 0 outside, and near the surface about as large as the distance to it. Fields
// that are joined softly have no seams, and their slope gives the normals of whatever is laid over them.
namespace figures {

using base::Vector2;
using base::Vector3;
using Field = std::function<float(Vector3)>;

inline float Smooth(float from, float to, float value) { return base::SmoothStep((value - from) / (to - from)); }

// The nearer of two, and rounder than both where they meet within `softness`.
inline float Join(float a, float b, float softness) {
  const float near = std::max(softness - std::abs(a - b), 0.0f) / softness;
  return std::min(a, b) - near * near * softness / 4;
}
inline float Carve(float a, float b, float softness) { return -Join(-a, b, softness); }

// A bar with round ends of two sizes.
inline float Bar(Vector3 point, Vector3 from, Vector3 to, float fromRadius, float toRadius) {
  const Vector3 way = to - from;
  const float along = base::Clamp01(Dot(point - from, way) / way.SquaredLength());
  return Distance(point, from + way * along) - base::Lerp(fromRadius, toRadius, along);
}
inline float Ball(Vector3 point, Vector3 centre, float radius) { return Distance(point, centre) - radius; }
inline float Egg(Vector3 point, Vector3 centre, Vector3 radii) {
  const Vector3 p = point - centre;
  const float scaled = Vector3{p.x / radii.x, p.y / radii.y, p.z / radii.z}.Length();
  return (scaled - 1) * std::min({radii.x, radii.y, radii.z});
}

// A trunk of oval cross-sections, from the lowest to the highest.
struct Oval {
  float height;
  float halfWidth;
  float halfDepth;
  float forwards = 0;
  float box = 0;  // 0 is an ellipse, 1 nearly a rectangle
};
float Trunk(Vector3 point, const std::vector<Oval>& ovals);

inline Vector3 Mirrored(Vector3 point) { return {std::abs(point.x), point.y, point.z}; }
Vector3 Normal(const Field& field, Vector3 at);

// How far one can go from inside the field before leaving it, at most `limit`; 0 where one starts outside.
float Reach(const Field& field, Vector3 from, Vector3 direction, float limit);

}  // namespace figures
