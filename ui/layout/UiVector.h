#pragma once

#include <string>

#include "base/Describe.h"
#include "ui/layout/Orientation.h"

// Places and sizes of the UI, in pixels: x to the right, y downwards. Equality is exact; Approximately allows for
// rounding. An index outside a vector throws.
namespace ui {

struct UiVector2 {
  float x = 0, y = 0;

  static constexpr UiVector2 Zero() { return {}; }
  static constexpr UiVector2 One() { return {1, 1}; }
  // `t` may lie outside 0 to 1.
  static constexpr UiVector2 Lerp(UiVector2 from, UiVector2 to, float t) { return from + (to - from) * t; }

  float& operator[](int index);
  float operator[](int index) const { return const_cast<UiVector2&>(*this)[index]; }
  float& operator[](Orientation axis) { return axis == Orientation::Horizontal ? x : y; }
  float operator[](Orientation axis) const { return axis == Orientation::Horizontal ? x : y; }

  constexpr bool IsZero() const { return *this == Zero(); }
  constexpr bool IsOne() const { return *this == One(); }
  constexpr float LengthSq() const { return x * x + y * y; }
  float Length() const;
  UiVector2 Normalized() const;  // (0, 0) where there is no length
  constexpr float Dot(UiVector2 other) const { return x * other.x + y * other.y; }
  bool Approximately(UiVector2 other) const;

  friend constexpr UiVector2 operator+(UiVector2 a, UiVector2 b) { return {a.x + b.x, a.y + b.y}; }
  friend constexpr UiVector2 operator-(UiVector2 a, UiVector2 b) { return {a.x - b.x, a.y - b.y}; }
  friend constexpr UiVector2 operator-(UiVector2 a) { return {-a.x, -a.y}; }
  friend constexpr UiVector2 operator*(UiVector2 a, UiVector2 b) { return {a.x * b.x, a.y * b.y}; }
  friend constexpr UiVector2 operator/(UiVector2 a, UiVector2 b) { return {a.x / b.x, a.y / b.y}; }
  friend constexpr UiVector2 operator*(UiVector2 a, float b) { return {a.x * b, a.y * b}; }
  friend constexpr UiVector2 operator*(float a, UiVector2 b) { return b * a; }
  friend constexpr UiVector2 operator/(UiVector2 a, float b) { return {a.x / b, a.y / b}; }
  constexpr UiVector2& operator+=(UiVector2 b) { return *this = *this + b; }
  constexpr UiVector2& operator-=(UiVector2 b) { return *this = *this - b; }
  friend constexpr bool operator==(UiVector2, UiVector2) = default;
};

struct UiVector3 {
  float x = 0, y = 0, z = 0;

  static constexpr UiVector3 Zero() { return {}; }
  static constexpr UiVector3 One() { return {1, 1, 1}; }
  static constexpr UiVector3 All(float value) { return {value, value, value}; }
  static constexpr UiVector3 Lerp(UiVector3 from, UiVector3 to, float t) { return from + (to - from) * t; }

  float& operator[](int index);
  float operator[](int index) const { return const_cast<UiVector3&>(*this)[index]; }
  float& operator[](Orientation axis) { return axis == Orientation::Horizontal ? x : y; }
  float operator[](Orientation axis) const { return axis == Orientation::Horizontal ? x : y; }

  constexpr bool IsZero() const { return *this == Zero(); }
  constexpr bool IsOne() const { return *this == One(); }
  constexpr float LengthSq() const { return x * x + y * y + z * z; }
  constexpr UiVector3 Absolute() const { return {x < 0 ? -x : x, y < 0 ? -y : y, z < 0 ? -z : z}; }
  bool Approximately(UiVector3 other) const;

  friend constexpr UiVector3 operator+(UiVector3 a, UiVector3 b) { return {a.x + b.x, a.y + b.y, a.z + b.z}; }
  friend constexpr UiVector3 operator-(UiVector3 a, UiVector3 b) { return {a.x - b.x, a.y - b.y, a.z - b.z}; }
  friend constexpr UiVector3 operator+(UiVector3 a, UiVector2 b) { return {a.x + b.x, a.y + b.y, a.z}; }
  friend constexpr UiVector3 operator-(UiVector3 a, UiVector2 b) { return {a.x - b.x, a.y - b.y, a.z}; }
  friend constexpr UiVector3 operator-(UiVector3 a) { return {-a.x, -a.y, -a.z}; }
  friend constexpr UiVector3 operator*(UiVector3 a, UiVector3 b) { return {a.x * b.x, a.y * b.y, a.z * b.z}; }
  friend constexpr UiVector3 operator/(UiVector3 a, UiVector3 b) { return {a.x / b.x, a.y / b.y, a.z / b.z}; }
  friend constexpr UiVector3 operator*(UiVector3 a, float b) { return {a.x * b, a.y * b, a.z * b}; }
  constexpr UiVector3& operator+=(UiVector3 b) { return *this = *this + b; }
  friend constexpr bool operator==(UiVector3, UiVector3) = default;
};

constexpr UiVector3 Cross(UiVector3 a, UiVector3 b) {
  return {a.y * b.z - a.z * b.y, a.z * b.x - a.x * b.z, a.x * b.y - a.y * b.x};
}

struct UiVector4 {
  float x = 0, y = 0, z = 0, w = 0;

  static constexpr UiVector4 Zero() { return {}; }
  bool IsZero() const;  // but for rounding

  friend constexpr UiVector4 operator+(UiVector4 a, UiVector4 b) {
    return {a.x + b.x, a.y + b.y, a.z + b.z, a.w + b.w};
  }
  friend constexpr UiVector4 operator-(UiVector4 a, UiVector4 b) {
    return {a.x - b.x, a.y - b.y, a.z - b.z, a.w - b.w};
  }
  friend constexpr UiVector4 operator*(UiVector4 a, float b) { return {a.x * b, a.y * b, a.z * b, a.w * b}; }
  friend constexpr bool operator==(UiVector4, UiVector4) = default;
};

struct UiSize {
  float width = 0, height = 0;

  static constexpr UiSize Zero() { return {}; }

  float& operator[](int index);
  float operator[](int index) const { return const_cast<UiSize&>(*this)[index]; }
  float& operator[](Orientation axis) { return axis == Orientation::Horizontal ? width : height; }
  float operator[](Orientation axis) const { return axis == Orientation::Horizontal ? width : height; }

  float AspectRatio() const;  // 1 where there is no height
  bool IsZero() const;        // but for rounding
  bool Approximately(UiSize other) const;

  friend constexpr UiSize operator+(UiSize a, UiSize b) { return {a.width + b.width, a.height + b.height}; }
  friend constexpr UiSize operator-(UiSize a, UiSize b) { return {a.width - b.width, a.height - b.height}; }
  friend constexpr UiSize operator*(UiSize a, float b) { return {a.width * b, a.height * b}; }
  friend constexpr UiSize operator*(UiSize a, UiVector2 b) { return {a.width * b.x, a.height * b.y}; }
  friend constexpr bool operator==(UiSize, UiSize) = default;
};

// A size that may have a name, such as a screen's.
struct UiSizeWithName {
  std::string name;
  UiSize size;
};

constexpr UiVector2 ToUiVector2(UiVector3 vector) { return {vector.x, vector.y}; }
constexpr UiVector3 ToUiVector3(UiVector2 vector) { return {vector.x, vector.y, 0}; }
constexpr UiVector2 ToUiVector2(UiSize size) { return {size.width, size.height}; }
constexpr UiVector3 ToUiVector3(UiSize size) { return {size.width, size.height, 0}; }
constexpr UiSize ToSize(UiVector2 vector) { return {vector.x, vector.y}; }
constexpr UiSize ToSize(UiVector3 vector) { return {vector.x, vector.y}; }

UiVector2 Abs(UiVector2 vector);
UiVector3 Abs(UiVector3 vector);
UiVector4 Abs(UiVector4 vector);

// "V2(1.5, 2)", "V3(...)", "V4(...)", "UiSize(...)"; a size with a name "1280x800" or "Tablet 1280x800".
std::string ToText(UiVector2 vector);
std::string ToText(UiVector3 vector);
std::string ToText(UiVector4 vector);
std::string ToText(UiSize size);
std::string ToText(const UiSizeWithName& size);

void Describe(base::Description<UiVector2>& type);
void Describe(base::Description<UiVector3>& type);
void Describe(base::Description<UiVector4>& type);
void Describe(base::Description<UiSize>& type);

}  // namespace ui
