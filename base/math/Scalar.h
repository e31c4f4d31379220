#pragma once

#include <algorithm>
#include <bit>
#include <cmath>
#include <cstdint>

#include "base/math/Vector.h"

namespace base {

constexpr float Clamp01(float value) { return std::clamp(value, 0.0f, 1.0f); }

// At most two representable steps apart. Values of different signs are equal only when both are zero.
constexpr bool Approximately(float a, float b) {
  const auto pattern = [](float value) { return std::bit_cast<int32_t>(value == 0 ? 0.0f : value); };
  const int64_t steps = int64_t(pattern(a)) - pattern(b);
  return -3 < steps && steps < 3;
}
constexpr bool LessOrApprox(float a, float b) { return a < b || Approximately(a, b); }

// t is held between 0 and 1; LerpUnclamped goes on beyond the ends.
constexpr float LerpUnclamped(float from, float to, float t) { return from + (to - from) * t; }
constexpr float Lerp(float from, float to, float t) { return LerpUnclamped(from, to, Clamp01(t)); }
constexpr float InverseLerp(float from, float to, float value) {
  return from == to ? 0 : Clamp01((value - from) / (to - from));
}
constexpr Vector2 Lerp(Vector2 from, Vector2 to, float t) { return from + (to - from) * Clamp01(t); }
constexpr Vector3 Lerp(Vector3 from, Vector3 to, float t) { return from + (to - from) * Clamp01(t); }

constexpr float MoveTowards(float from, float to, float step) {
  if (std::abs(to - from) <= step) return to;
  return from + (to > from ? step : -step);
}

// The value in [0, length).
inline float Repeat(float value, float length) {
  return std::clamp(value - std::floor(value / length) * length, 0.0f, length);
}

// Angles are in degrees. The shorter way from one to another lies in (-180, 180].
inline float DeltaAngle(float from, float to) {
  const float difference = to - from;
  if (-180 < difference && difference <= 180) return difference;  // as most are, and without rounding
  const float delta = Repeat(difference, 360);
  return delta > 180 ? delta - 360 : delta;
}
inline float LerpAngle(float from, float to, float t) { return from + DeltaAngle(from, to) * Clamp01(t); }
inline float MoveTowardsAngle(float from, float to, float step) {
  const float delta = DeltaAngle(from, to);
  if (-step < delta && delta < step) return to;
  return MoveTowards(from, from + delta, step);
}

}  // namespace base
