#pragma once

#include <memory>

#include "base/Callback.h"
#include "content/download/Url.h"
#include "platform/storage/File.h"

namespace content {

// A new file in the folder for temporary files, which goes with this object unless somebody moved it away.
class TemporaryFile {
 public:
  explicit TemporaryFile(const std::string& folder);
  ~TemporaryFile();
  TemporaryFile(const TemporaryFile&) = delete;
  TemporaryFile& operator=(const TemporaryFile&) = delete;

  // What programs left behind that were killed. Files of the last day may belong to one that still runs.
  static void DeleteLeftovers(const std::string& folder);

  const std::string path;
};

// Unpacks while it reads. `packed` must outlive it.
std::unique_ptr<platform::InputStream> OpenPacked(platform::InputStream& packed, CompressionMethod method);

// Copies all, and gives its checksum. `onPiece` gets the size of each piece after it was written; false ends the copy.
uint32_t CopyWithChecksum(platform::InputStream& from, platform::OutputStream& to,
                          const base::Callback<bool(size_t size)>& onPiece);

uint32_t ChecksumOfFile(const std::string& path);

// Counts what is read through it.
class ProgressInputStream : public platform::InputStream {
 public:
  explicit ProgressInputStream(platform::InputStream& stream) : stream(stream) {}  // which must outlive it

  size_t Read(std::span<std::byte> into) override {
    const size_t count = stream.Read(into);
    bytesRead += int64_t(count);
    return count;
  }
  int64_t BytesRead() const { return bytesRead; }

 private:
  platform::InputStream& stream;
  int64_t bytesRead = 0;
};

}  // namespace content
