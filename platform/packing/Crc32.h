#pragma once

#include <cstddef>
#include <cstdint>
#include <span>

namespace platform {

// The checksum that zip and gzip use. To go on with further bytes, pass the checksum of those before.
uint32_t Crc32(std::span<const std::byte> bytes, uint32_t before = 0);

}  // namespace platform
