#pragma once

#include "base/math/Vector.h"

namespace base {

struct Rect {
  float x = 0, y = 0, width = 0, height = 0;

  constexpr bool Contains(Vector2 point) const {
    return point.x >= x && point.x < x + width && point.y >= y && point.y < y + height;
  }
  friend constexpr bool operator==(Rect, Rect) = default;
};

void Describe(Description<Rect>& type);

}  // namespace base
