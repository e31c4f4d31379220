#pragma once

#include <memory>
#include <vector>

#include "base/math/Rect.h"
#include "platform/render/MaskTexture.h"

namespace platform {

// Textures that fill up with glyphs, those of all fonts together, so that texts in several fonts can be drawn at once.
// A full one stays as it is and a new one begins.
class GlyphAtlas {
 public:
  struct Place {
    std::shared_ptr<MaskTexture> page;
    int32_t x = 0, y = 0;
  };

  // Room for so many pixels, with nothing nearer than the gap.
  Place Add(int32_t width, int32_t height, int32_t gap);

 private:
  struct Shelf {
    int32_t y = 0;
    int32_t height = 0;
    int32_t used = 0;
  };
  std::shared_ptr<MaskTexture> page;
  std::vector<Shelf> shelves;  // of the last page
  int32_t top = 0;
};

}  // namespace platform
