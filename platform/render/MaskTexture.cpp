#include "platform/render/MaskTexture.h"

#include <sys/mman.h>

#include <new>

namespace platform {
namespace {

// Not from the heap, which would hand out used memory and have to clear all of it at once.
uint8_t* Map(size_t size) {
  void* const memory = ::mmap(nullptr, size, PROT_READ | PROT_WRITE, MAP_PRIVATE | MAP_ANONYMOUS, -1, 0);
  if (memory == MAP_FAILED) throw std::bad_alloc();
  return static_cast<uint8_t*>(memory);
}

}  // namespace

void MaskTexture::Unmap::operator()(uint8_t* memory) const { ::munmap(memory, size); }

MaskTexture::MaskTexture(int32_t width, int32_t height, std::string name)
    : Texture(width, height), values(Map(size_t(width) * size_t(height)), {size_t(width) * size_t(height)}) {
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
