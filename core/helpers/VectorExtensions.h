#pragma once

#include "base/math/Color.h"
#include "base/math/Quaternion.h"
#include "base/math/Vector.h"

// What vectors, rotations and colours of the world don't offer themselves.
namespace core {

// Numbers that differ by less than a millionth of the larger one. base::Approximately is a stricter test: two steps.
bool NearlyEqual(float a, float b);

bool Approximately(base::Vector2 a, base::Vector2 b);  // these four as NearlyEqual does
bool Approximately(base::Vector3 a, base::Vector3 b);
bool Approximately(const base::Vector4& a, const base::Vector4& b);
bool Approximately(base::Quaternion a, base::Quaternion b);  // the same rotation
bool Approximately(base::Color a, base::Color b);            // by two steps in each part

// A scale of 0 leaves its part as it is.
void InverseScale(base::Vector2& vector, base::Vector2 scale);

// Against the clock where y points up.
base::Vector2 Rotate(base::Vector2 vector, float degrees);
base::Vector2 RotateInRadian(base::Vector2 vector, float radian);

base::Vector2 Floor(base::Vector2 vector);
base::Vector3 Floor(base::Vector3 vector);

// Whether b points between a and c, seen along z. The borders belong to it.
bool IsBetween(base::Vector3 b, base::Vector3 a, base::Vector3 c);

constexpr base::Vector3 ToVector3(base::Vector2 vector, float z = 0) { return {vector.x, vector.y, z}; }
constexpr base::Vector2 ToVector2(base::Vector3 vector) { return {vector.x, vector.y}; }
constexpr base::Vector3 SetX(base::Vector3 vector, float x) { return {x, vector.y, vector.z}; }
constexpr base::Vector3 SetY(base::Vector3 vector, float y) { return {vector.x, y, vector.z}; }
constexpr base::Vector3 SetZ(base::Vector3 vector, float z) { return {vector.x, vector.y, z}; }
constexpr base::Vector3 SetXandY(base::Vector3 vector, float x, float y) { return {x, y, vector.z}; }
constexpr base::Vector3 Multiply(base::Vector3 a, base::Vector3 b) { return {a.x * b.x, a.y * b.y, a.z * b.z}; }
constexpr float SquaredDistance(base::Vector3 a, base::Vector3 b) { return (a - b).SquaredLength(); }
constexpr base::Color GetWithAlpha(base::Color color, float alpha) { return {color.r, color.g, color.b, alpha}; }

}  // namespace core
