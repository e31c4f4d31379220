#pragma once

#include "base/math/Scalar.h"

namespace base {

// Begins and ends gently. The way is held between 0 and 1.
constexpr float SmoothStep(float way) {
  const float t = Clamp01(way);
  return t * t * (3 - 2 * t);
}
constexpr float SmoothStep(float from, float to, float way) { return Lerp(from, to, SmoothStep(way)); }

}  // namespace base
