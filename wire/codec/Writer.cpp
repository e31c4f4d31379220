#include "wire/codec/Writer.h"

namespace Communication {

void Writer::Grow(size_t size) {
  constexpr size_t Smallest = 256;
  const size_t written = Size();
  const size_t larger = std::max({Smallest, 2 * capacity, written + size});

  auto moved = std::make_unique_for_overwrite<std::byte[]>(larger);
  std::byte* const start = moved.get() + larger - written;
  if (written > 0) std::memcpy(start, cursor, written);
  buffer = std::move(moved);
  capacity = larger;
  cursor = start;
}

void Writer::FailEnum(const RecordType& type, int32_t value) {
  throw base::InvalidOperationException(std::string(type.name) + " has no member " + std::to_string(value));
}

}  // namespace Communication
