/*
 * The longer paths of reading: numbers of many bytes, fields to be kept unread, and the exception
 * for broken input.
 */
#include "wire/codec/Reader.h"

namespace Communication {
namespace {

constexpr uint32_t StartGroup = 3;
constexpr uint32_t EndGroup = 4;

}  // namespace

Reader::Number Reader::LongVarint(const std::byte* at, const std::byte* end) {
  uint64_t value = 0;
  // Each byte adds seven bits, the lowest first: AC 02 gives 44 + (2 << 7) = 300. Of a tenth byte,
  // one bit still fits.
  for (int shift = 0; shift < 64; shift += 7) {
    if (at == end) Fail("ends inside a number");
    const auto byte = uint8_t(*at++);
    value |= uint64_t(byte & 0x7F) << shift;
    if (byte < 0x80) return {value, at};
  }
  Fail("holds a number of more than ten bytes");
}

const std::byte* Reader::Keep(Reader in, uint32_t header, std::initializer_list<uint32_t> known, Bytes& kept) {
  if (std::ranges::find(known, header >> 3) != known.end()) Fail("holds a field of another type");
  const std::byte* const after = Skip(in, header);
  // Skip moved a copy, so fieldStart still points at the header, which is kept too.
  kept.insert(kept.end(), in.fieldStart, after);
  return after;
}

const std::byte* Reader::Skip(Reader in, uint32_t header) {
  switch (header & 7) {
    case 0: in.Varint(); return in.at;
    case 1:
    case 5: {
      const ptrdiff_t size = (header & 7) == 1 ? 8 : 4;
      if (in.end - in.at < size) Fail("ends inside a number");
      return in.at + size;
    }
    case 2: in.Block(header); return in.at;
    case StartGroup: {
      if (++in.depth > MaxDepth) Fail("is nested too deeply");
      // A group ends with its own number: field 2 opens with 19 and closes with 20.
      const uint32_t last = header - StartGroup + EndGroup;
      for (uint32_t inner = in.Header(); inner != last; inner = in.Header()) {
        if (inner == 0) Fail("is cut");
        // The inner call gets a copy with this depth, so nested groups add up and neighbours
        // don't.
        in.at = Skip(in, inner);
      }
      return in.at;
    }
    default: Fail("holds a field of no known type");
  }
}

void Reader::Fail(const char* what) { throw base::FormatException(std::string("The message ") + what); }

}  // namespace Communication
