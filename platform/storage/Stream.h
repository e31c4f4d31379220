#pragma once

#include <cstddef>
#include <span>
#include <vector>

namespace platform {

// Bytes that come one after the other: from a file, from the network, or unpacked on the way.
class InputStream {
 public:
  virtual ~InputStream() = default;

  // Fills at least the first byte, and returns how many it filled; 0 only at the end. Throws when the source fails.
  virtual size_t Read(std::span<std::byte> into) = 0;
};

class OutputStream {
 public:
  virtual ~OutputStream() = default;

  // Takes all of it or throws.
  virtual void Write(std::span<const std::byte> bytes) = 0;
};

// Throws when there are more bytes than `limit`, before they are held in memory.
std::vector<std::byte> ReadToEnd(InputStream& stream, size_t limit = size_t(1) << 30);

class MemoryInput : public InputStream {
 public:
  explicit MemoryInput(std::span<const std::byte> bytes) : rest(bytes) {}  // which must outlive it
  size_t Read(std::span<std::byte> into) override;

 private:
  std::span<const std::byte> rest;
};

class MemoryOutput : public OutputStream {
 public:
  void Write(std::span<const std::byte> more) override { bytes.insert(bytes.end(), more.begin(), more.end()); }

  std::vector<std::byte> bytes;
};

}  // namespace platform
