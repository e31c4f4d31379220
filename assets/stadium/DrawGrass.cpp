// Draws the turf of the match scene, which can be laid side by side without a seam.
//
//   draw_grass FILE.png
//
// Red is how bright the blades are, green how lush larger patches of the pitch are. Both are 0.5 on average.

#include <cstdio>
#include <random>

#include "base/math/Scalar.h"
#include "base/math/SmoothStep.h"
#include "platform/render/Texture.h"

namespace {

constexpr int Size = 512;
constexpr int Blades = 26000;
constexpr int MaxBlade = 34;  // pixels

using Field = std::vector<float>;

float& At(Field& field, int x, int y) { return field[size_t((y & (Size - 1)) * Size + (x & (Size - 1)))]; }

// Later blades lie over earlier ones. Each is dark at its root and bright at its tip.
Field DrawBlades(std::mt19937& random) {
  const auto chance = [&](float from, float to) { return std::uniform_real_distribution(from, to)(random); };
  Field field(Size * Size, 0.3f);
  for (int i = 0; i < Blades; ++i) {
    const float length = chance(12, MaxBlade), light = chance(0.75f, 1.25f), depth = float(i) / Blades;
    float x = chance(0, Size), y = chance(0, Size), angle = chance(0, 2 * base::Pi);
    const float bend = chance(-0.05f, 0.05f);
    for (float at = 0; at < length; at += 0.7f, angle += bend) {
      const float along = at / length;
      const float shade = (0.28f + 0.5f * along * depth + 0.12f * depth) * light;
      const int width = along > 0.7f ? 1 : 2;
      for (int w = 0; w < width; ++w)
        At(field, int(x - std::sin(angle) * float(w)), int(y + std::cos(angle) * float(w))) = shade * (w ? 0.82f : 1);
      x += std::cos(angle) * 0.7f;
      y += std::sin(angle) * 0.7f;
    }
  }
  return field;
}

// Clouds of several sizes that meet at the borders.
Field DrawPatches(std::mt19937& random) {
  Field field(Size * Size, 0);
  for (int cells = 4; cells <= 64; cells *= 2) {
    std::vector<float> corners(size_t(cells * cells));
    for (float& corner : corners) corner = std::uniform_real_distribution(-1.0f, 1.0f)(random);
    const auto corner = [&](int x, int y) { return corners[size_t((y % cells) * cells + x % cells)]; };
    for (int y = 0; y < Size; ++y)
      for (int x = 0; x < Size; ++x) {
        const float u = float(x * cells) / Size, v = float(y * cells) / Size;
        const int i = int(u), j = int(v);
        const float right = base::SmoothStep(u - float(i)), down = base::SmoothStep(v - float(j));
        const float above = base::Lerp(corner(i, j), corner(i + 1, j), right);
        const float below = base::Lerp(corner(i, j + 1), corner(i + 1, j + 1), right);
        At(field, x, y) += base::Lerp(above, below, down) / std::sqrt(float(cells));
      }
  }
  return field;
}

// Brings the field to a mean of 0.5 and the given spread.
void Level(Field& field, float spread) {
  double sum = 0, squares = 0;
  for (const float value : field) sum += value, squares += value * value;
  const double mean = sum / double(field.size());
  const double deviation = std::sqrt(squares / double(field.size()) - mean * mean);
  for (float& value : field) value = base::Clamp01(0.5f + (value - float(mean)) * spread / float(deviation));
}

}  // namespace

int main(int count, char** arguments) {
  if (count != 2) return std::fputs("draw_grass FILE.png\n", stderr), 2;
  std::mt19937 random(7);
  Field blades = DrawBlades(random), patches = DrawPatches(random);
  Level(blades, 0.17f);
  Level(patches, 0.17f);
  platform::Picture picture{.width = Size, .height = Size};
  for (size_t i = 0; i < blades.size(); ++i)
    for (const float value : {blades[i], patches[i], 0.5f, 1.0f}) picture.pixels.push_back(uint8_t(value * 255 + 0.5f));
  picture.SavePng(arguments[1]);
}
