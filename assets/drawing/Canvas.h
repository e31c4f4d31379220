#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "assets/drawing/PictureTables.h"

namespace drawing {

// Pixels as they are drawn: blue, green, red, alpha, with the alpha multiplied in.
struct Canvas {
  Size size;
  std::vector<uint32_t> pixels;

  static Canvas Draw(const std::string& svg, Size size);
  static Canvas Load(const std::string& png);
  void Save(const std::string& png) const;
};

}  // namespace drawing
