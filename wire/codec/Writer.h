#pragma once

#include <bit>
#include <cstring>

#include "wire/Record.h"

namespace Communication {

// Where a Writer writes to, filled from its end to its start.
class WriteBuffer {
 public:
  std::byte* Start() const { return memory.get(); }
  std::byte* End() const { return memory.get() + capacity; }

  // Makes room for `size` bytes in front of what was written so far, and tells where that begins now.
  std::byte* Grow(const std::byte* written, size_t size);

 private:
  std::unique_ptr<std::byte[]> memory;
  size_t capacity = 0;
};

// Writes a message from its end to its start, so that the length of what it contains is known when it is needed:
// last fields first, and of each field first the value, then its header.
//
// What is given as `absent` is what a reader assumes for a missing field; it is not written.
//
// Passed and returned by value, and inlined where numbers are written, so that its position stays in a register.
class Writer {
 public:
  explicit Writer(WriteBuffer& buffer) : at(buffer.End()), buffer(&buffer) {}

  std::span<const std::byte> Written() const { return {at, buffer->End()}; }

  [[gnu::always_inline]] void Verbatim(const Bytes& fields) {
    if (fields.empty()) return;
    Reserve(fields.size());
    at -= fields.size();
    std::memcpy(at, fields.data(), fields.size());
  }

  // Has to be called before single numbers and enumerations are written, with how many they are at most.
  [[gnu::always_inline]] void MakeRoom(size_t numbers) { Reserve(numbers * 2 * MaxVarint); }

  template <class Number>
  [[gnu::always_inline]] void Field(
      uint32_t number, Number value,
      std::type_identity_t<Number> absent = Number()) requires std::is_arithmetic_v<Number> || base::NamedEnum<Number> {
    if (value != absent) Value(number, value);
  }

  [[gnu::always_inline]] void Field(uint32_t number, const std::string& value) {
    if (!value.empty()) Element(number, value);
  }

  void Field(uint32_t number, const std::optional<Bytes>& value) {
    if (value) Element(number, *value);
  }

  template <class Message>
  [[gnu::always_inline]] void Field(uint32_t number, const std::shared_ptr<Message>& value) {
    if (value) Element(number, value);
  }

  template <class Value>
  [[gnu::always_inline]] void Field(uint32_t number, const std::vector<Value>& values) {
    for (auto value = values.end(); value != values.begin();) Element(number, *--value);
  }

  template <class Value, auto Default>
  void Field(uint32_t number, const Specified<Value, Default>& value) {
    if (value.IsSpecified()) Element(number, value.Get());
  }

  // A value with its header, whatever it is.
  template <class Number>
  [[gnu::always_inline]] void Element(uint32_t number,
                                      Number value) requires std::is_arithmetic_v<Number> || base::NamedEnum<Number> {
    MakeRoom(1);
    Value(number, value);
  }

  [[gnu::always_inline]] void Element(uint32_t number, const std::string& value) {
    Block(number, value.data(), value.size());
  }

  [[gnu::always_inline]] void Element(uint32_t number, const Bytes& value) {
    Block(number, value.data(), value.size());
  }

  template <class Message>
  [[gnu::always_inline]] void Element(uint32_t number, const std::shared_ptr<Message>& value) {
    if (!value) FailNull();
    const ptrdiff_t after = buffer->End() - at;  // a distance, as the buffer may move
    *this = value->Write(*this);
    MakeRoom(1);
    Varint(size_t(buffer->End() - at - after));
    Header(number, 2);
  }

 private:
  static constexpr size_t MaxVarint = 10;
  static_assert(std::endian::native == std::endian::little);

  [[noreturn]] static void FailEnum(const RecordType& type, int32_t value);
  [[noreturn]] static void FailNull();

  template <std::integral Number>
  [[gnu::always_inline]] void Value(uint32_t number, Number value) {
    Varint(uint64_t(int64_t(value)));
    Header(number, 0);
  }

  template <base::NamedEnum Enum>
  [[gnu::always_inline]] void Value(uint32_t number, Enum value) {
    if (MemberOrFirst(value) != value) [[unlikely]]
      FailEnum(InfoOf(value), int32_t(value));
    Value(number, int32_t(value));
  }

  [[gnu::always_inline]] void Value(uint32_t number, float value) {
    at -= sizeof(value);
    std::memcpy(at, &value, sizeof(value));
    Header(number, 5);
  }

  [[gnu::always_inline]] void Reserve(size_t size) {
    if (size_t(at - buffer->Start()) < size) [[unlikely]]
      at = buffer->Grow(at, size);
  }

  [[gnu::always_inline]] void Block(uint32_t number, const void* data, size_t size) {
    Reserve(size + 2 * MaxVarint);
    at -= size;
    if (size > 0) Copy(at, static_cast<const std::byte*>(data), size);
    Varint(size);
    Header(number, 2);
  }

  // Most texts are short, and a call would cost more than the copy.
  [[gnu::always_inline]] static void Copy(std::byte* to, const std::byte* from, size_t size) {
    if (size > 16) {
      std::memcpy(to, from, size);
    } else if (size >= 8) {
      CopyEnds<uint64_t>(to, from, size);
    } else if (size >= 4) {
      CopyEnds<uint32_t>(to, from, size);
    } else {
      to[0] = from[0];
      to[size / 2] = from[size / 2];
      to[size - 1] = from[size - 1];
    }
  }

  // Both ends, which may overlap.
  template <class Word>
  [[gnu::always_inline]] static void CopyEnds(std::byte* to, const std::byte* from, size_t size) {
    Word first, last;
    std::memcpy(&first, from, sizeof(Word));
    std::memcpy(&last, from + size - sizeof(Word), sizeof(Word));
    std::memcpy(to, &first, sizeof(Word));
    std::memcpy(to + size - sizeof(Word), &last, sizeof(Word));
  }

  [[gnu::always_inline]] void Header(uint32_t number, uint32_t wireType) { Varint(number << 3 | wireType); }

  [[gnu::always_inline]] void Varint(uint64_t value) {
    if (value < 0x80) {
      *--at = std::byte(value);
    } else if (value < 0x4000) {
      *--at = std::byte(value >> 7);
      *--at = std::byte(value | 0x80);
    } else {
      at = LongVarint(at, value);
    }
  }

  static std::byte* LongVarint(std::byte* at, uint64_t value);

  std::byte* at;  // the first byte written so far
  WriteBuffer* buffer;
};

}  // namespace Communication
