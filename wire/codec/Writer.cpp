/*
 * Holds what Writer.h leaves out of line: moving to a larger buffer, numbers of three bytes and
 * more, and the errors.
 */
#include "wire/codec/Writer.h"

namespace Communication {

std::byte* WriteBuffer::Grow(const std::byte* written, size_t size) {
  constexpr size_t Smallest = 4096;
  const size_t kept = size_t(End() - written);
  const size_t larger = std::max({Smallest, 4 * capacity, kept + size});

  auto moved = std::make_unique_for_overwrite<std::byte[]>(larger);
  // What was written keeps its distance to the end, so it goes to the back of the new memory and
  // the free room stays in front.
  std::byte* const start = moved.get() + larger - kept;
  if (kept > 0) std::memcpy(start, written, kept);
  memory = std::move(moved);
  capacity = larger;
  return start;
}

std::byte* Writer::LongVarint(std::byte* at, uint64_t value) {
  // Seven bits go into each byte: 16384 takes 3, a negative number has all 64 bits and takes (64 +
  // 6) / 7 = 10.
  std::byte* const start = at - (value < 1 << 21 ? 3 : value < 1 << 28 ? 4 : (std::bit_width(value) + 6) / 7);
  for (at = start; value >= 0x80; value >>= 7) *at++ = std::byte(value | 0x80);
  *at = std::byte(value);
  return start;
}

void Writer::FailEnum(const RecordType& type, int32_t value) {
  throw base::InvalidOperationException(std::string(type.name) + " has no member " + std::to_string(value));
}

void Writer::FailNull() { throw base::NullReferenceException("A list of messages holds a null"); }

}  // namespace Communication
