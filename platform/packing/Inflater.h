#pragma once

#include <zlib.h>

#include <array>

#include "platform/storage/Stream.h"

namespace platform {

// Unpacks what gzip and zip have in common, and gives the bytes around it as they are.
class Inflater {
 public:
  enum class Format { Gzip, Plain };

  // `packed` must outlive it.
  Inflater(InputStream& packed, Format format);
  ~Inflater();
  Inflater(const Inflater&) = delete;
  Inflater& operator=(const Inflater&) = delete;

  // 0 when the packed content is over. Throws a base::FormatException when it is broken or cut off.
  size_t Unpack(std::span<std::byte> into);

  // Less than asked only at the end.
  size_t ReadPlain(std::span<std::byte> into);

  // Makes ready for further packed content; false when there are no more bytes.
  bool BeginNext();

 private:
  bool Fill();

  InputStream& packed;
  z_stream state = {};
  bool isOver = false;
  std::array<std::byte, 32 << 10> buffer;
};

}  // namespace platform
