/*
 * Compares and transforms vectors, rotations and colours part by part, without state. The vector
 * comparisons rest on NearlyEqual, whose tolerance grows with the numbers, while colours use
 * base::Approximately. Angles in degrees are converted once and handled in radians.
 */
#include "core/helpers/VectorExtensions.h"

#include <algorithm>
#include <cmath>
#include <limits>

#include "base/math/Scalar.h"

namespace core {

using base::Vector2;
using base::Vector3;

bool NearlyEqual(float a, float b) {
  constexpr float Smallest = std::numeric_limits<float>::denorm_min();
  // 1000 and 1000.0005 pass, as the bound is about 0.001. The tiny second bound lets 0 equal 0,
  // which a strict comparison with 0 would refuse.
  return std::abs(b - a) < std::max(0.000001f * std::max(std::abs(a), std::abs(b)), 8 * Smallest);
}

bool Approximately(Vector2 a, Vector2 b) { return NearlyEqual(a.x, b.x) && NearlyEqual(a.y, b.y); }
bool Approximately(Vector3 a, Vector3 b) {
  return NearlyEqual(a.x, b.x) && NearlyEqual(a.y, b.y) && NearlyEqual(a.z, b.z);
}
bool Approximately(const base::Vector4& a, const base::Vector4& b) {
  return NearlyEqual(a.x, b.x) && NearlyEqual(a.y, b.y) && NearlyEqual(a.z, b.z) && NearlyEqual(a.w, b.w);
}

bool Approximately(base::Quaternion a, base::Quaternion b) {
  const float dot = base::Dot(a, b);
  if (dot > 1 - 0.000001f) return true;
  // Opposite signs describe the same rotation, so the angle comes from the size of the dot
  // product. Rounding may lift that above 1, where acos gives NaN.
  const float degrees = 2 * std::acos(std::min(std::abs(dot), 1.0f)) * base::RadiansToDegrees;
  return NearlyEqual(degrees, 0);
}

bool Approximately(base::Color a, base::Color b) {
  return base::Approximately(a.r, b.r) && base::Approximately(a.g, b.g) && base::Approximately(a.b, b.b) &&
         base::Approximately(a.a, b.a);
}

void InverseScale(Vector2& vector, Vector2 scale) {
  if (scale.x != 0) vector.x /= scale.x;
  if (scale.y != 0) vector.y /= scale.y;
}

Vector2 Rotate(Vector2 vector, float degrees) { return RotateInRadian(vector, degrees * base::DegreesToRadians); }

Vector2 RotateInRadian(Vector2 vector, float radian) {
  const float cosine = std::cos(radian), sine = std::sin(radian);
  // A quarter turn takes (1, 0) to about (0, 1).
  return {vector.x * cosine - vector.y * sine, vector.y * cosine + vector.x * sine};
}

Vector2 Floor(Vector2 vector) { return {std::floor(vector.x), std::floor(vector.y)}; }
Vector3 Floor(Vector3 vector) { return {std::floor(vector.x), std::floor(vector.y), std::floor(vector.z)}; }

bool IsBetween(Vector3 b, Vector3 a, Vector3 c) {
  const auto cross = [](Vector3 p, Vector3 q) { return p.x * q.y - p.y * q.x; };
  // b must lie on the same side of a as c does, and on the same side of c as a does. For a = (1,
  // 0), c = (0, 1) and b = (1, 1) both products are 1. A product of 0 is a border.
  return cross(b, a) * cross(c, a) >= 0 && cross(b, c) * cross(a, c) >= 0;
}

}  // namespace core
