#include "platform/storage/Stream.h"

#include <algorithm>
#include <cstring>

#include "base/Exception.h"

namespace platform {

std::vector<std::byte> ReadToEnd(InputStream& stream, size_t limit) {
  constexpr size_t Block = 64 << 10;
  std::vector<std::byte> bytes;
  for (;;) {
    const size_t held = bytes.size();
    bytes.resize(held + Block);
    const size_t count = stream.Read(std::span(bytes).subspan(held));
    bytes.resize(held + count);
    if (count == 0) return bytes;
    if (bytes.size() > limit) throw base::IOException("More than " + std::to_string(limit) + " bytes");
  }
}

size_t MemoryInput::Read(std::span<std::byte> into) {
  const size_t count = std::min(into.size(), rest.size());
  if (count > 0) std::memcpy(into.data(), rest.data(), count);
  rest = rest.subspan(count);
  return count;
}

}  // namespace platform
