/*
 * Packs pictures onto shelves, rows of one height that fill from left to right, and begins a new
 * page when neither a shelf nor the space below them has room.
 */
#include "platform/text/GlyphAtlas.h"

namespace platform {
namespace {

constexpr int32_t Side = 2048;
constexpr int32_t ShelfStep = 8;  // glyphs of nearly the same height share a shelf

}  // namespace

GlyphAtlas::Place GlyphAtlas::Add(int32_t width, int32_t height, int32_t gap) {
  width += gap;
  // Rounded up to whole steps: 50 and a gap of 10 make 64.
  height = (height + gap + ShelfStep - 1) / ShelfStep * ShelfStep;
  const auto fits = [&](const Shelf& shelf) { return shelf.height == height && shelf.used + width <= Side; };
  auto shelf = std::ranges::find_if(shelves, fits);
  if (shelf == shelves.end()) {
    if (!page || top + height > Side) {
      // Glyphs on the old page keep it alive through their shared pointers.
      page = std::make_shared<MaskTexture>(Side, Side, "Glyphs");
      shelves.clear();
      top = gap;
    }
    shelves.push_back({.y = top, .height = height, .used = gap});
    top += height;
    shelf = shelves.end() - 1;
  }
  const int32_t x = shelf->used;
  shelf->used += width;
  return {page, x, shelf->y};
}

}  // namespace platform
