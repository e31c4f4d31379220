/*
 * Copies equally sized pictures into one grid, row by row, and saves it as a PNG. The first
 * picture sets the cell size, so the list must not be empty.
 */
#include "tools/scenarios/PictureStrip.h"

#include <algorithm>

namespace football {

void SavePictureStrip(const std::vector<platform::Picture>& pictures, const std::string& file, int columns) {
  const int width = pictures.front().width, height = pictures.front().height;
  // Rounds the rows up: 5 pictures in 4 columns give (5 + 3) / 4 = 2.
  platform::Picture strip{.width = columns * width, .height = (int(pictures.size()) + columns - 1) / columns * height};
  strip.pixels.resize(size_t(strip.width) * size_t(strip.height) * 4);
  for (size_t i = 0; i < pictures.size(); ++i)
    for (int y = 0; y < height; ++y) {
      const size_t row = i / size_t(columns) * size_t(height) + size_t(y);
      std::copy_n(&pictures[i].pixels[size_t(y * width) * 4], width * 4,
                  &strip.pixels[(row * size_t(strip.width) + i % size_t(columns) * size_t(width)) * 4]);
    }
  strip.SavePng(file);
}

}  // namespace football
