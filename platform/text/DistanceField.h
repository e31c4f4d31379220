#pragma once

#include <vector>

#include "base/math/Vector.h"

namespace platform {

// A shape by its straight edges, whose ends meet. Inside is what the edges go around at least once.
struct Edge {
  base::Vector2 from, to;
};

// How far each pixel's middle lies from the edge of a shape: 127.5 on it, 255 inside and 0 outside at the range's end.
struct DistanceField {
  // Pixels are one unit wide; the lowest row comes first.
  DistanceField(std::vector<Edge> edges, int32_t range);

  int32_t left = 0, bottom = 0;  // where the first pixel lies
  int32_t width = 0, height = 0;
  std::vector<uint8_t> values;
};

}  // namespace platform
