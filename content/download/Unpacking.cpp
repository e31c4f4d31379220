#include "content/download/Unpacking.h"

#include <chrono>

#include "core/storage/FileHelper.h"
#include "platform/packing/Crc32.h"
#include "platform/packing/Gzip.h"
#include "platform/packing/Zip.h"

namespace content {
namespace {

constexpr size_t PieceSize = 64 << 10;

struct PlainInput : platform::InputStream {
  explicit PlainInput(platform::InputStream& stream) : stream(stream) {}
  size_t Read(std::span<std::byte> into) override { return stream.Read(into); }
  platform::InputStream& stream;
};

struct NoOutput : platform::OutputStream {
  void Write(std::span<const std::byte>) override {}
};

}  // namespace

TemporaryFile::TemporaryFile(const std::string& folder) : path(core::PathHelper::GetTempFileName(folder)) {}

TemporaryFile::~TemporaryFile() {
  std::error_code ignored;
  std::filesystem::remove(path, ignored);
}

void TemporaryFile::DeleteLeftovers(const std::string& folder) {
  const auto yesterday = std::filesystem::file_time_type::clock::now() - std::chrono::hours(24);
  std::error_code ignored;
  for (const auto& entry : std::filesystem::directory_iterator(folder, ignored))
    if (entry.is_regular_file(ignored) && entry.last_write_time(ignored) < yesterday)
      std::filesystem::remove(entry.path(), ignored);
}

std::unique_ptr<platform::InputStream> OpenPacked(platform::InputStream& packed, CompressionMethod method) {
  if (method == CompressionMethod::GZip) return std::make_unique<platform::GzipInput>(packed);
  if (method == CompressionMethod::Zip) return std::make_unique<platform::FirstOfZipInput>(packed);
  return std::make_unique<PlainInput>(packed);
}

uint32_t CopyWithChecksum(platform::InputStream& from, platform::OutputStream& to,
                          const base::Callback<bool(size_t size)>& onPiece) {
  std::vector<std::byte> buffer(PieceSize);
  uint32_t checksum = 0;
  while (const size_t count = from.Read(buffer)) {
    const auto piece = std::span(buffer).first(count);
    to.Write(piece);
    checksum = platform::Crc32(piece, checksum);
    if (!onPiece(count)) break;
  }
  return checksum;
}

uint32_t ChecksumOfFile(const std::string& path) {
  platform::File file(path, platform::File::Mode::Read);
  NoOutput nowhere;
  return CopyWithChecksum(file, nowhere, [](size_t) { return true; });
}

}  // namespace content
