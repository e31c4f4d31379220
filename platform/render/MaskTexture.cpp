#include "platform/render/MaskTexture.h"

#include <new>

namespace platform {

MaskTexture::MaskTexture(int32_t width, int32_t height, std::string name)
    : Texture(width, height), values(static_cast<uint8_t*>(std::calloc(size_t(width), size_t(height)))) {
  if (!values) throw std::bad_alloc();
  this->name = std::move(name);
  filterMode = FilterMode::Bilinear;
}

void MaskTexture::Write(int32_t x, int32_t y, int32_t width, int32_t height, const uint8_t* from) {
  if (width <= 0 || height <= 0) return;
  for (int32_t row = 0; row < height; ++row)
    std::copy_n(from + row * width, width, &values[size_t(y + row) * size_t(Width()) + size_t(x)]);

  const bool hasChanges = firstChangedRow <= lastChangedRow;
  firstChangedRow = hasChanges ? std::min(firstChangedRow, y) : y;
  lastChangedRow = hasChanges ? std::max(lastChangedRow, y + height - 1) : y + height - 1;
}

}  // namespace platform
