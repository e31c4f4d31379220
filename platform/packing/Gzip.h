#pragma once

#include "platform/packing/Inflater.h"

namespace platform {

// Unpacks gzip while it reads, and checks the content's checksum at its end.
class GzipInput : public InputStream {
 public:
  explicit GzipInput(InputStream& packed) : inflater(packed, Inflater::Format::Gzip) {}  // which must outlive it

  size_t Read(std::span<std::byte> into) override;

 private:
  Inflater inflater;
};

std::vector<std::byte> PackGzip(std::span<const std::byte> bytes);

}  // namespace platform
