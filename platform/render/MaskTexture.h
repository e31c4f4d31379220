#pragma once

#include "platform/render/Texture.h"

namespace platform {

// One byte a pixel, written piece by piece: the glyphs of texts. The lowest row comes first.
class MaskTexture : public Texture {
 public:
  MaskTexture(int32_t width, int32_t height, std::string name);

  void Write(int32_t x, int32_t y, int32_t width, int32_t height, const uint8_t* values);

 private:
  friend class GlTextures;
  struct Unmap {
    size_t size;
    void operator()(uint8_t* memory) const;
  };
  std::unique_ptr<uint8_t[], Unmap> values;  // the system gives its pages, all zero, when something is written there
  mutable int32_t firstChangedRow = 0;       // since the graphics card had them last
  mutable int32_t lastChangedRow = -1;
};

}  // namespace platform
