#include "wire/codec/Reader.h"

namespace Communication {
namespace {

constexpr uint32_t StartGroup = 3;
constexpr uint32_t EndGroup = 4;

}  // namespace

uint32_t Reader::LongHeader() {
  const uint64_t header = LongVarint();
  if (header < 8 || header > UINT32_MAX) Fail("holds a broken field number");
  return uint32_t(header);
}

uint64_t Reader::LongVarint() {
  uint64_t value = 0;
  for (int shift = 0; shift < 64; shift += 7) {
    if (cursor == end) Fail("ends inside a number");
    const auto byte = uint8_t(*cursor++);
    value |= uint64_t(byte & 0x7F) << shift;
    if (byte < 0x80) return value;
  }
  Fail("holds a number of more than ten bytes");
}

void Reader::Unknown(uint32_t header, Bytes& kept) {
  const std::byte* const start = fieldStart;  // the fields of a group move it
  Skip(header);
  kept.insert(kept.end(), start, cursor);
}

void Reader::Skip(uint32_t header) {
  switch (header & 7) {
    case 0:
      Varint();
      return;
    case 1:
    case 5: {
      const ptrdiff_t size = (header & 7) == 1 ? 8 : 4;
      if (end - cursor < size) Fail("ends inside a number");
      cursor += size;
      return;
    }
    case 2:
      Block(header);
      return;
    case StartGroup: {
      if (++depth > MaxDepth) Fail("is nested too deeply");
      const uint32_t last = header - StartGroup + EndGroup;
      for (uint32_t inner = Header(); inner != last; inner = Header()) {
        if (inner == 0) Fail("is cut");
        Skip(inner);
      }
      --depth;
      return;
    }
    default:
      Fail("holds a field of no known type");
  }
}

void Reader::Fail(const char* what) { throw base::FormatException(std::string("The message ") + what); }

}  // namespace Communication
