/*
 * Packs a text's bytes unchanged into gzip and unpacks them whole in memory.
 */
#include "core/helpers/ZipUtility.h"

#include "platform/packing/Gzip.h"

namespace core {

std::vector<std::byte> ZipUtility::Zip(std::string_view text) {
  return platform::PackGzip(std::as_bytes(std::span(text)));
}

std::string ZipUtility::Unzip(std::span<const std::byte> bytes) {
  platform::MemoryInput packed(bytes);
  platform::GzipInput unpacked(packed);
  const std::vector<std::byte> text = platform::ReadToEnd(unpacked);
  // The size goes along, so zero bytes inside the text survive.
  return {reinterpret_cast<const char*>(text.data()), text.size()};
}

}  // namespace core
