#pragma once

#include "base/math/Scalar.h"

namespace base {

// Each part from 0 to 1, alpha not multiplied in.
struct Color {
  float r = 1, g = 1, b = 1, a = 1;

  friend constexpr bool operator==(Color, Color) = default;
};

constexpr Color Lerp(Color from, Color to, float t) {
  return {Lerp(from.r, to.r, t), Lerp(from.g, to.g, t), Lerp(from.b, to.b, t), Lerp(from.a, to.a, t)};
}

void Describe(Description<Color>& type);

}  // namespace base
