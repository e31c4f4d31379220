#pragma once

#include <cstdint>
#include <string>

#include "base/Describe.h"

namespace ui {

// Red, green, blue and opacity, each from 0 to 1.
struct UiColor {
  float r = 0, g = 0, b = 0, a = 0;

  constexpr UiColor() = default;
  constexpr UiColor(float r, float g, float b, float a = 1) : r(r), g(g), b(b), a(a) {}

  static constexpr UiColor FromBytes(int r, int g, int b, int a = 255) {
    return {float(r) / 255, float(g) / 255, float(b) / 255, float(a) / 255};
  }
  static constexpr UiColor FromRgb(uint32_t rrggbb, int alpha = 255) {
    return FromBytes(rrggbb >> 16 & 255, rrggbb >> 8 & 255, rrggbb & 255, alpha);
  }

  static const UiColor Red, Green, Blue, White, Black, Yellow, Cyan, Magenta, Gray, Clear;

  float& operator[](int index);
  float operator[](int index) const { return const_cast<UiColor&>(*this)[index]; }

  constexpr UiColor RGBMultiplied(float by) const { return {r * by, g * by, b * by, a}; }
  constexpr UiColor RGBMultiplied(UiColor by) const { return {r * by.r, g * by.g, b * by.b, a}; }
  constexpr UiColor AlphaMultiplied(float by) const { return {r, g, b, a * by}; }
  constexpr UiColor WithAlpha(float alpha) const { return {r, g, b, alpha}; }
  constexpr float Grayscale() const { return 0.299f * r + 0.587f * g + 0.114f * b; }
  UiColor Linear() const;  // from display values to light
  UiColor SRGB() const;    // and back

  friend constexpr UiColor operator+(UiColor a, UiColor b) { return {a.r + b.r, a.g + b.g, a.b + b.b, a.a + b.a}; }
  friend constexpr UiColor operator-(UiColor a, UiColor b) { return {a.r - b.r, a.g - b.g, a.b - b.b, a.a - b.a}; }
  friend constexpr UiColor operator*(UiColor a, UiColor b) { return {a.r * b.r, a.g * b.g, a.b * b.b, a.a * b.a}; }
  friend constexpr UiColor operator*(UiColor a, float b) { return {a.r * b, a.g * b, a.b * b, a.a * b}; }
  friend constexpr UiColor operator*(float a, UiColor b) { return b * a; }
  friend constexpr UiColor operator/(UiColor a, float b) { return {a.r / b, a.g / b, a.b / b, a.a / b}; }
  friend constexpr bool operator==(UiColor, UiColor) = default;
};

inline constexpr UiColor UiColor::Red = {1, 0, 0};
inline constexpr UiColor UiColor::Green = {0, 1, 0};
inline constexpr UiColor UiColor::Blue = {0, 0, 1};
inline constexpr UiColor UiColor::White = {1, 1, 1};
inline constexpr UiColor UiColor::Black = {0, 0, 0};
inline constexpr UiColor UiColor::Yellow = FromBytes(255, 235, 4);
inline constexpr UiColor UiColor::Cyan = {0, 1, 1};
inline constexpr UiColor UiColor::Magenta = {1, 0, 1};
inline constexpr UiColor UiColor::Gray = {0.5f, 0.5f, 0.5f};
inline constexpr UiColor UiColor::Clear = {0, 0, 0, 0};

UiColor Lerp(UiColor from, UiColor to, float t);  // t is held between 0 and 1
constexpr UiColor LerpUnclamped(UiColor from, UiColor to, float t) { return from + (to - from) * t; }

bool Approximately(UiColor a, UiColor b);
bool ApproximatelyIgnoreAlpha(UiColor a, UiColor b);

// Hue, saturation and value, each from 0 to 1; bright colours may exceed 1.
struct HsvColor {
  float h = 0, s = 0, v = 0;
};
HsvColor RGBToHSV(UiColor color);
UiColor HSVToRGB(HsvColor color, bool hdr = true);  // without hdr no part exceeds 1

std::string ToText(UiColor color);  // "RGBA(1.000, 0.502, 0.000, 1.000)"
void Describe(base::Description<UiColor>& type);

}  // namespace ui
