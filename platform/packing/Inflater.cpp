/*
 * Feeds zlib from a stream through one buffer. Unpack and ReadPlain take from that same buffer, so
 * plain bytes behind packed content aren't lost when zlib stops in the middle of it.
 */
#include "platform/packing/Inflater.h"

#include <algorithm>
#include <cstring>

#include "base/Exception.h"

namespace platform {

Inflater::Inflater(InputStream& packed, Format format) : packed(packed) {
  // A negative value means bare deflate data, without header or checksum.
  const int windowBits = format == Format::Gzip ? MAX_WBITS + 16 : -MAX_WBITS;
  if (inflateInit2(&state, windowBits) != Z_OK) throw base::Exception("No memory to unpack");
}

Inflater::~Inflater() { inflateEnd(&state); }

bool Inflater::Fill() {
  if (state.avail_in > 0) return true;
  state.next_in = reinterpret_cast<Bytef*>(buffer.data());
  state.avail_in = uInt(packed.Read(buffer));
  return state.avail_in > 0;
}

size_t Inflater::Unpack(std::span<std::byte> into) {
  constexpr size_t MostAtOnce = 1 << 30;  // zlib counts with 32 bits
  into = into.first(std::min(into.size(), MostAtOnce));
  state.next_out = reinterpret_cast<Bytef*>(into.data());
  state.avail_out = uInt(into.size());
  // zlib can use up input, such as a header, without giving any output; the loop goes on until
  // there is some or the content ends. Once it is over, further calls return 0 and leave the input
  // alone.
  while (!isOver && state.avail_out == into.size()) {
    if (!Fill()) throw base::FormatException("Packed data is cut off");
    const int result = inflate(&state, Z_NO_FLUSH);
    isOver = result == Z_STREAM_END;
    if (result != Z_OK && !isOver) throw base::FormatException("Packed data is broken");
  }
  return into.size() - state.avail_out;
}

size_t Inflater::ReadPlain(std::span<std::byte> into) {
  size_t done = 0;
  while (done < into.size() && Fill()) {
    const size_t count = std::min(into.size() - done, size_t(state.avail_in));
    std::memcpy(into.data() + done, state.next_in, count);
    state.next_in += count;
    state.avail_in -= uInt(count);
    done += count;
  }
  return done;
}

bool Inflater::BeginNext() {
  if (!Fill()) return false;
  // Keeps the unread input and the format.
  inflateReset(&state);
  isOver = false;
  return true;
}

}  // namespace platform
