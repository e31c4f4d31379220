#include "base/math/Quaternion.h"

#include <algorithm>
#include <cmath>

#include "base/math/Scalar.h"

namespace base {
namespace {

constexpr float SameRotation = 0.999999f;  // the least |dot| of two rotations that count as one

Quaternion FromAxes(Vector3 right, Vector3 up, Vector3 forward) {
  const float trace = right.x + up.y + forward.z;
  if (trace > 0) {
    const float s = std::sqrt(trace + 1) * 2;
    return {(up.z - forward.y) / s, (forward.x - right.z) / s, (right.y - up.x) / s, s / 4};
  }
  if (right.x > up.y && right.x > forward.z) {
    const float s = std::sqrt(1 + right.x - up.y - forward.z) * 2;
    return {s / 4, (up.x + right.y) / s, (forward.x + right.z) / s, (up.z - forward.y) / s};
  }
  if (up.y > forward.z) {
    const float s = std::sqrt(1 + up.y - right.x - forward.z) * 2;
    return {(up.x + right.y) / s, s / 4, (forward.y + up.z) / s, (forward.x - right.z) / s};
  }
  const float s = std::sqrt(1 + forward.z - right.x - up.y) * 2;
  return {(forward.x + right.z) / s, (forward.y + up.z) / s, s / 4, (right.y - up.x) / s};
}

}  // namespace

Quaternion Quaternion::Euler(float x, float y, float z) {
  return AngleAxis(y, Up) * AngleAxis(x, Right) * AngleAxis(z, Forward);
}

Quaternion Quaternion::AngleAxis(float degrees, Vector3 axis) {
  const Vector3 unit = axis.Normalized();
  const float half = degrees * DegreesToRadians / 2;
  const float sine = std::sin(half);
  return {unit.x * sine, unit.y * sine, unit.z * sine, std::cos(half)};
}

Quaternion Quaternion::LookRotation(Vector3 forward, Vector3 up) {
  const Vector3 ahead = forward.Normalized();
  if (ahead.SquaredLength() == 0) return {};
  Vector3 right = Cross(up, ahead);
  if (right.SquaredLength() < 1e-12f) return FromTo(Forward, ahead);
  right = right.Normalized();
  return FromAxes(right, Cross(ahead, right), ahead);
}

Quaternion Quaternion::FromTo(Vector3 from, Vector3 to) {
  const Vector3 a = from.Normalized(), b = to.Normalized();
  const float cosine = Dot(a, b);
  if (cosine < -0.999999f) {
    const Vector3 side = std::abs(a.x) < 0.9f ? Cross(a, Right) : Cross(a, Up);
    return AngleAxis(180, side);
  }
  const Vector3 axis = Cross(a, b);
  return Quaternion{axis.x, axis.y, axis.z, 1 + cosine}.Normalized();
}

Vector3 Quaternion::EulerAngles() const {
  const float sine = 2 * (w * x - y * z);
  Vector3 angles;
  if (std::abs(sine) > 0.99999f) {  // looks straight up or down: turning and rolling are the same
    angles = {std::copysign(90.0f, sine), 2 * std::atan2(y, w) * RadiansToDegrees, 0};
  } else {
    angles = {std::asin(sine) * RadiansToDegrees,
              std::atan2(2 * (w * y + x * z), 1 - 2 * (x * x + y * y)) * RadiansToDegrees,
              std::atan2(2 * (w * z + x * y), 1 - 2 * (x * x + z * z)) * RadiansToDegrees};
  }
  const auto positive = [](float angle) { return angle < 0 ? angle + 360 : angle; };
  return {positive(angles.x), positive(angles.y), positive(angles.z)};
}

Quaternion Quaternion::Normalized() const {
  const float length = std::sqrt(Dot(*this, *this));
  if (!(length > 0)) return {};
  return {x / length, y / length, z / length, w / length};
}

Quaternion operator*(Quaternion a, Quaternion b) {
  return {a.w * b.x + a.x * b.w + a.y * b.z - a.z * b.y, a.w * b.y + a.y * b.w + a.z * b.x - a.x * b.z,
          a.w * b.z + a.z * b.w + a.x * b.y - a.y * b.x, a.w * b.w - a.x * b.x - a.y * b.y - a.z * b.z};
}

Vector3 operator*(Quaternion q, Vector3 point) {
  const Vector3 axis = {q.x, q.y, q.z};
  const Vector3 twice = 2 * Cross(axis, point);
  return point + q.w * twice + Cross(axis, twice);
}

bool operator==(Quaternion a, Quaternion b) { return Dot(a, b) > SameRotation; }

float Dot(Quaternion a, Quaternion b) { return a.x * b.x + a.y * b.y + a.z * b.z + a.w * b.w; }

float Angle(Quaternion a, Quaternion b) {
  const float dot = std::min(std::abs(Dot(a, b)), 1.0f);
  return dot > SameRotation ? 0 : std::acos(dot) * 2 * RadiansToDegrees;
}

Quaternion Lerp(Quaternion from, Quaternion to, float t) {
  t = Clamp01(t);
  const float sign = Dot(from, to) < 0 ? -1 : 1;
  const auto mix = [&](float a, float b) { return a + (sign * b - a) * t; };
  return Quaternion{mix(from.x, to.x), mix(from.y, to.y), mix(from.z, to.z), mix(from.w, to.w)}.Normalized();
}

Quaternion Slerp(Quaternion from, Quaternion to, float t) {
  t = Clamp01(t);
  const float dot = Dot(from, to);
  if (std::abs(dot) > 0.9995f) return Lerp(from, to, t);
  const float angle = std::acos(std::abs(dot));
  const float a = std::sin((1 - t) * angle) / std::sin(angle);
  const float b = std::copysign(std::sin(t * angle) / std::sin(angle), dot);
  return {a * from.x + b * to.x, a * from.y + b * to.y, a * from.z + b * to.z, a * from.w + b * to.w};
}

Quaternion RotateTowards(Quaternion from, Quaternion to, float degrees) {
  const float angle = Angle(from, to);
  return angle == 0 ? to : Slerp(from, to, degrees / angle);
}

}  // namespace base
