/*
 * Leaves the sum to zlib's crc32_z, whose length is a size_t.
 */
#include "platform/packing/Crc32.h"

#include <zlib.h>

namespace platform {

uint32_t Crc32(std::span<const std::byte> bytes, uint32_t before) {
  return uint32_t(crc32_z(before, reinterpret_cast<const Bytef*>(bytes.data()), bytes.size()));
}

}  // namespace platform
