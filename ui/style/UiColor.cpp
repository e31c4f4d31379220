#include "ui/style/UiColor.h"

#include <cstdio>

#include "base/Exception.h"
#include "base/math/Scalar.h"

namespace ui {
namespace {

using base::Clamp01;

float SrgbToLinear(float c) { return c * (0.012522878f + c * (0.6821711f + c * 0.30530602f)); }

float LinearToSrgb(float c) {
  const float s1 = std::sqrt(c), s2 = std::sqrt(s1), s3 = std::sqrt(s2);
  return 0.6620027f * s1 + 0.6841221f * s2 - 0.3235836f * s3 - 0.022541147f * c;
}

}  // namespace

float& UiColor::operator[](int index) {
  switch (index) {
    case 0: return r;
    case 1: return g;
    case 2: return b;
    case 3: return a;
  }
  throw base::IndexOutOfRangeException("Invalid UiColor index!");
}

UiColor UiColor::Linear() const { return {SrgbToLinear(r), SrgbToLinear(g), SrgbToLinear(b), a}; }
UiColor UiColor::SRGB() const { return {LinearToSrgb(r), LinearToSrgb(g), LinearToSrgb(b), a}; }

UiColor Lerp(UiColor from, UiColor to, float t) { return LerpUnclamped(from, to, Clamp01(t)); }

bool Approximately(UiColor a, UiColor b) { return ApproximatelyIgnoreAlpha(a, b) && base::Approximately(a.a, b.a); }

bool ApproximatelyIgnoreAlpha(UiColor a, UiColor b) {
  return base::Approximately(a.r, b.r) && base::Approximately(a.g, b.g) && base::Approximately(a.b, b.b);
}

HsvColor RGBToHSV(UiColor color) {
  const auto from = [](float offset, float dominant, float one, float two) -> HsvColor {
    if (base::Approximately(dominant, 0)) return {0, 0, dominant};
    const float range = dominant - std::min(one, two);
    const bool isGray = base::Approximately(range, 0);
    const float hue = ((isGray ? one - two : (one - two) / range) + offset) / 6;
    return {hue < 0 ? hue + 1 : hue, isGray ? 0 : range / dominant, dominant};
  };
  if (color.b > color.g && color.b > color.r) return from(4, color.b, color.r, color.g);
  if (color.g > color.r) return from(2, color.g, color.b, color.r);
  return from(0, color.r, color.g, color.b);
}

UiColor HSVToRGB(HsvColor color, bool hdr) {
  const auto [h, s, v] = color;
  if (base::Approximately(s, 0)) return {v, v, v};
  if (base::Approximately(v, 0)) return UiColor::Black;

  const float sector = std::floor(6 * h), t = 6 * h - sector;
  const float p = v * (1 - s), q = v * (1 - s * t), u = v * (1 - s * (1 - t));
  UiColor rgb = UiColor::Black;
  switch (int(sector)) {
    case 0:
    case 6: rgb = {v, u, p}; break;
    case 1: rgb = {q, v, p}; break;
    case 2: rgb = {p, v, u}; break;
    case 3: rgb = {p, q, v}; break;
    case 4: rgb = {u, p, v}; break;
    case -1:
    case 5: rgb = {v, p, q}; break;
  }
  return hdr ? rgb : UiColor(Clamp01(rgb.r), Clamp01(rgb.g), Clamp01(rgb.b));
}

std::string ToText(UiColor color) {
  char text[96];
  std::snprintf(text, sizeof(text), "RGBA(%.3f, %.3f, %.3f, %.3f)", color.r, color.g, color.b, color.a);
  return text;
}

void Describe(base::Description<UiColor>& type) {
  type.Name("UiColor").Field<&UiColor::r>("r").Field<&UiColor::g>("g");
  type.Field<&UiColor::b>("b").Field<&UiColor::a>("a");
}

}  // namespace ui
