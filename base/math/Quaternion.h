#pragma once

#include "base/math/Vector.h"

namespace base {

// A rotation. `a * b` turns by b first, then by a.
struct Quaternion {
  float x = 0, y = 0, z = 0, w = 1;

  // Degrees, applied about z, then x, then y.
  static Quaternion Euler(float x, float y, float z);
  static Quaternion Euler(Vector3 degrees) { return Euler(degrees.x, degrees.y, degrees.z); }
  static Quaternion AngleAxis(float degrees, Vector3 axis);
  // Looks along `forward` with its head towards `up`. No rotation where forward has no direction.
  static Quaternion LookRotation(Vector3 forward, Vector3 up = Up);
  static Quaternion FromTo(Vector3 from, Vector3 to);

  Vector3 EulerAngles() const;  // each in [0, 360)
  Quaternion Inverse() const { return {-x, -y, -z, w}; }
  Quaternion Normalized() const;

  friend Quaternion operator*(Quaternion a, Quaternion b);
  friend Vector3 operator*(Quaternion rotation, Vector3 point);
  friend bool operator==(Quaternion a, Quaternion b);  // the same rotation but for rounding
};

float Dot(Quaternion a, Quaternion b);
float Angle(Quaternion a, Quaternion b);  // degrees

// Both take the shorter arc, with t held between 0 and 1. Lerp is normalised; Slerp turns at an even speed.
Quaternion Lerp(Quaternion from, Quaternion to, float t);
Quaternion Slerp(Quaternion from, Quaternion to, float t);
Quaternion RotateTowards(Quaternion from, Quaternion to, float degrees);

void Describe(Description<Quaternion>& type);

}  // namespace base
