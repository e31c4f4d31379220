#include "platform/storage/Stream.h"

#include <algorithm>
#include <cstring>

#include "base/Exception.h"

namespace platform {

std::vector<std::byte> ReadToEnd(InputStream& stream, size_t limit) {
  std::vector<std::byte> bytes;
  std::vector<std::byte> block(64 << 10);
  while (const size_t count = stream.Read(block)) {
    if (count > limit - bytes.size()) throw base::IOException("More than " + std::to_string(limit) + " bytes");
    bytes.insert(bytes.end(), block.begin(), block.begin() + count);
  }
  return bytes;
}

size_t MemoryInput::Read(std::span<std::byte> into) {
  const size_t count = std::min(into.size(), rest.size());
  if (count > 0) std::memcpy(into.data(), rest.data(), count);
  rest = rest.subspan(count);
  return count;
}

}  // namespace platform
