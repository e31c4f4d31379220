#pragma once

#include <cmath>

// Space is left-handed: x to the right, y up, z forward. All of it is single precision, and the order of the
// operations is part of the result: matches are replayed bit for bit.
namespace base {

constexpr float Pi = 3.14159274f;
constexpr float DegreesToRadians = Pi / 180;
constexpr float RadiansToDegrees = 57.29578f;  // 180 / Pi would be off in the last bit

// Shorter vectors have no direction.
constexpr float MinSquaredLength = 1.17549435e-38f;
// Vectors closer than this count as equal.
constexpr float EqualSquaredDistance = 9.9999994e-11f;

struct Vector2 {
  float x = 0, y = 0;

  friend constexpr Vector2 operator+(Vector2 a, Vector2 b) { return {a.x + b.x, a.y + b.y}; }
  friend constexpr Vector2 operator-(Vector2 a, Vector2 b) { return {a.x - b.x, a.y - b.y}; }
  friend constexpr Vector2 operator-(Vector2 a) { return {-a.x, -a.y}; }
  friend constexpr Vector2 operator*(Vector2 a, float b) { return {a.x * b, a.y * b}; }
  friend constexpr Vector2 operator*(float a, Vector2 b) { return b * a; }
  friend constexpr Vector2 operator/(Vector2 a, float b) { return {a.x / b, a.y / b}; }
  constexpr Vector2& operator+=(Vector2 b) { return *this = *this + b; }
  constexpr Vector2& operator-=(Vector2 b) { return *this = *this - b; }
  constexpr Vector2& operator*=(float b) { return *this = *this * b; }

  constexpr float SquaredLength() const { return x * x + y * y; }
  float Length() const { return std::sqrt(SquaredLength()); }
  Vector2 Normalized() const { return SquaredLength() > MinSquaredLength ? *this / Length() : Vector2(); }
};

struct Vector3 {
  float x = 0, y = 0, z = 0;

  friend constexpr Vector3 operator+(Vector3 a, Vector3 b) { return {a.x + b.x, a.y + b.y, a.z + b.z}; }
  friend constexpr Vector3 operator-(Vector3 a, Vector3 b) { return {a.x - b.x, a.y - b.y, a.z - b.z}; }
  friend constexpr Vector3 operator-(Vector3 a) { return {-a.x, -a.y, -a.z}; }
  friend constexpr Vector3 operator*(Vector3 a, float b) { return {a.x * b, a.y * b, a.z * b}; }
  friend constexpr Vector3 operator*(float a, Vector3 b) { return b * a; }
  friend constexpr Vector3 operator/(Vector3 a, float b) { return {a.x / b, a.y / b, a.z / b}; }
  constexpr Vector3& operator+=(Vector3 b) { return *this = *this + b; }
  constexpr Vector3& operator-=(Vector3 b) { return *this = *this - b; }
  constexpr Vector3& operator*=(float b) { return *this = *this * b; }

  constexpr float SquaredLength() const { return x * x + y * y + z * z; }
  float Length() const { return std::sqrt(SquaredLength()); }
  Vector3 Normalized() const { return SquaredLength() > MinSquaredLength ? *this / Length() : Vector3(); }
};

struct Vector4 {
  float x = 0, y = 0, z = 0, w = 0;

  friend constexpr bool operator==(Vector4, Vector4) = default;
};

constexpr Vector3 Up = {0, 1, 0};
constexpr Vector3 Forward = {0, 0, 1};
constexpr Vector3 Right = {1, 0, 0};

constexpr float Dot(Vector2 a, Vector2 b) { return a.x * b.x + a.y * b.y; }
constexpr float Dot(Vector3 a, Vector3 b) { return a.x * b.x + a.y * b.y + a.z * b.z; }
constexpr Vector3 Cross(Vector3 a, Vector3 b) {
  return {a.y * b.z - a.z * b.y, a.z * b.x - a.x * b.z, a.x * b.y - a.y * b.x};
}
inline float Distance(Vector2 a, Vector2 b) { return (a - b).Length(); }
inline float Distance(Vector3 a, Vector3 b) { return (a - b).Length(); }

constexpr bool operator==(Vector2 a, Vector2 b) { return (a - b).SquaredLength() < EqualSquaredDistance; }
constexpr bool operator==(Vector3 a, Vector3 b) { return (a - b).SquaredLength() < EqualSquaredDistance; }

template <class Class>
class Description;
void Describe(Description<Vector2>& type);
void Describe(Description<Vector3>& type);
void Describe(Description<Vector4>& type);

}  // namespace base
