/*
 * Reads gzip as a stream through Inflater and packs whole buffers with zlib in a single step.
 */
#include "platform/packing/Gzip.h"

#include "base/Exception.h"

namespace platform {

size_t GzipInput::Read(std::span<std::byte> into) {
  // A file may hold several packed contents, one after the other; together they are its content.
  for (;;) {
    const size_t count = inflater.Unpack(into);
    // 0 means that one content is over, so the loop goes on to the next, even past empty ones.
    if (count > 0 || !inflater.BeginNext()) return count;
  }
}

std::vector<std::byte> PackGzip(std::span<const std::byte> bytes) {
  z_stream state = {};
  // Adding 16 asks zlib for a gzip header and trailer.
  if (deflateInit2(&state, Z_BEST_COMPRESSION, Z_DEFLATED, MAX_WBITS + 16, 8, Z_DEFAULT_STRATEGY) != Z_OK)
    throw base::Exception("No memory to pack");

  // Room for the worst case, so one deflate call can finish.
  std::vector<std::byte> packed(deflateBound(&state, bytes.size()));
  state.next_in = reinterpret_cast<Bytef*>(const_cast<std::byte*>(bytes.data()));
  state.avail_in = uInt(bytes.size());
  state.next_out = reinterpret_cast<Bytef*>(packed.data());
  state.avail_out = uInt(packed.size());
  const int result = deflate(&state, Z_FINISH);
  packed.resize(state.total_out);
  deflateEnd(&state);
  if (result != Z_STREAM_END) throw base::Exception("Packing failed");
  return packed;
}

}  // namespace platform
