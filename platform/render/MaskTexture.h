#pragma once

#include "platform/render/Texture.h"

namespace platform {

// One byte a pixel, written piece by piece: the glyphs of texts. The lowest row comes first.
class MaskTexture : public Texture {
 public:
  MaskTexture(int32_t width, int32_t height, std::string name);

  void Write(int32_t x, int32_t y, int32_t width, int32_t height, const uint8_t* values);
  const std::vector<uint8_t>& Values() const { return values; }

 private:
  friend class GlTextures;
  std::vector<uint8_t> values;
  mutable int32_t firstChangedRow = 0;  // since the graphics card had them last
  mutable int32_t lastChangedRow = -1;
};

}  // namespace platform
