/*
 * Packs small pictures into one texture and describes the result as JSON. The constructor sorts
 * the pictures by height and tries ever wider textures until Place finds room; that settles the
 * positions and the size which Copy and Describe then use. A picture's entry in the atlas and the
 * text for its own file both come from Members, so they agree.
 */
#include "assets/drawing/Atlas.h"

#include <algorithm>

#include "base/Exception.h"
#include "base/Text.h"

namespace drawing {
namespace {

constexpr int Edge = 4;  // repeated pixels around each sprite
constexpr int MaxSide = 4096;

std::string Describe(Size size) {
  return "{\"Width\": " + std::to_string(size.width) + ", \"Height\": " + std::to_string(size.height) + "}";
}

std::string Describe(const Borders& borders) {
  return "{\"Top\": " + base::ToText(borders.top) + ", \"Right\": " + base::ToText(borders.right) +
         ", \"Bottom\": " + base::ToText(borders.bottom) + ", \"Left\": " + base::ToText(borders.left) + "}";
}

std::string Members(const Recipe& recipe) {
  std::string members = "\"OriginalSize\": " + Describe(recipe.size) + ", \"ClippedSize\": " + Describe(recipe.size);
  if (recipe.slices != Borders()) members += ", \"Slices\": " + Describe(recipe.slices);
  if (recipe.core != Borders()) members += ", \"CoreOffsets\": " + Describe(recipe.core);
  if (recipe.isHollow) members += ", \"ExcludeCenter\": true";
  return members;
}

}  // namespace

std::string DescribePicture(const Recipe& recipe) { return "{" + Members(recipe) + "}\n"; }

Atlas::Atlas(std::string name, const std::vector<const Recipe*>& pictures) : name(std::move(name)) {
  for (const Recipe* picture : pictures) sprites.push_back({.picture = picture});
  // Stable, so that pictures of one height keep their given order and the same input gives the
  // same places.
  std::stable_sort(sprites.begin(), sprites.end(),
                   [](const Sprite& a, const Sprite& b) { return a.picture->size.height > b.picture->size.height; });
  for (int width = 128; width <= MaxSide; width *= 2)
    if (Place(width)) return;
  throw base::FormatException("The pictures of " + this->name + " are too many for one atlas: divide the table");
}

// In rows, the highest first. False when that gets higher than wide.
bool Atlas::Place(int width) {
  int x = 0, y = 0, row = 0;
  for (Sprite& sprite : sprites) {
    const int needed = sprite.picture->size.width + 2 * Edge;
    if (needed > width) return false;
    if (x + needed > width) {
      x = 0;
      // The next row starts below the highest sprite of this one, and row goes back to 0 to
      // measure anew.
      y += std::exchange(row, 0);
    }
    sprite.x = x + Edge;
    sprite.y = y + Edge;
    x += needed;
    row = std::max(row, sprite.picture->size.height + 2 * Edge);
  }
  // Rounded up to a multiple of 64: rows that end at 130 give 193 / 64 * 64 = 192.
  size = {width, (y + row + 63) / 64 * 64};
  return size.height <= width;
}

void Atlas::Copy(const Canvas& picture, const Sprite& sprite, Canvas& atlas) {
  const auto [width, height] = picture.size;
  for (int y = -Edge; y < height + Edge; ++y) {
    // Rows above and below the picture repeat its first or last one, so it needs at least one
    // pixel each way. Place kept room for the recipe's size only: a larger canvas would write over
    // the neighbours.
    const uint32_t* from = &picture.pixels[size_t(std::clamp(y, 0, height - 1) * width)];
    uint32_t* to = &atlas.pixels[size_t((sprite.y + y) * atlas.size.width + sprite.x)];
    std::fill(to - Edge, to, from[0]);
    std::copy(from, from + width, to);
    std::fill(to + width, to + width + Edge, from[width - 1]);
  }
}

std::string Atlas::Describe() const {
  // Qualified, because this method hides the free functions of the same name.
  std::string text = "{\"Name\": \"" + name + "\", \"Size\": " + drawing::Describe(size) + ", \"TexturePath\": \"" +
                     Path() + "\", \"SpriteDatas\": [";
  for (const Sprite& sprite : sprites)
    text += std::string(&sprite == &sprites.front() ? "" : ",") + "\n{\"Path\": \"" + sprite.picture->path +
            "\", \"SpriteOffset\": {\"X\": " + std::to_string(sprite.x) + ", \"Y\": " + std::to_string(sprite.y) +
            "}, " + Members(*sprite.picture) + "}";
  return text + "]}";
}

}  // namespace drawing
