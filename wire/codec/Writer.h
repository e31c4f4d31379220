#pragma once

#include <bit>
#include <cstring>

#include "wire/Record.h"

namespace Communication {

// Writes a message from its end to its start, so that the length of what it contains is known when it is needed:
// last fields first, and of each field first the value, then its header.
//
// What is given as `absent` is what a reader assumes for a missing field; it is not written.
class Writer {
 public:
  void AppendTo(Bytes& bytes) const { bytes.insert(bytes.end(), cursor, buffer.get() + capacity); }

  void Verbatim(const Bytes& fields) { Raw(fields.data(), fields.size()); }

  template <class Number>
  requires std::integral<Number>
  void Field(uint32_t number, Number value, std::type_identity_t<Number> absent = 0) {
    if (value == absent) return;
    Element(number, value);
  }

  void Field(uint32_t number, float value) {
    if (value != 0) Element(number, value);
  }

  template <base::NamedEnum Enum>
  void Field(uint32_t number, Enum value, std::type_identity_t<Enum> absent) {
    if (value != absent) Element(number, value);
  }

  void Field(uint32_t number, const std::string& value) {
    if (!value.empty()) Element(number, value);
  }

  void Field(uint32_t number, const std::optional<Bytes>& value) {
    if (value) Element(number, *value);
  }

  template <class Message>
  void Field(uint32_t number, const std::shared_ptr<Message>& value) {
    if (value) Element(number, value);
  }

  template <class Value>
  void Field(uint32_t number, const std::vector<Value>& values) {
    for (size_t i = values.size(); i-- > 0;) Element(number, values[i]);
  }

  template <class Value, auto Default>
  void Field(uint32_t number, const Specified<Value, Default>& value) {
    if (value.IsSpecified()) Element(number, value.Get());
  }

  // A value with its header, whatever it is.
  template <class Number>
  requires std::integral<Number>
  void Element(uint32_t number, Number value) {
    Reserve(2 * MaxVarint);
    Varint(uint64_t(int64_t(value)));
    Header(number, 0);
  }

  template <base::NamedEnum Enum>
  void Element(uint32_t number, Enum value) {
    if (MemberOrFirst(value) != value) FailEnum(InfoOf(value), int32_t(value));
    Element(number, int32_t(value));
  }

  void Element(uint32_t number, float value) {
    Reserve(MaxVarint + sizeof(value));
    cursor -= sizeof(value);
    std::memcpy(cursor, &value, sizeof(value));
    Header(number, 5);
  }

  void Element(uint32_t number, const std::string& value) {
    Raw(value.data(), value.size());
    Length(number, value.size());
  }

  void Element(uint32_t number, const Bytes& value) {
    Raw(value.data(), value.size());
    Length(number, value.size());
  }

  template <class Message>
  void Element(uint32_t number, const std::shared_ptr<Message>& value) {
    if (!value) throw base::NullReferenceException("A list of messages holds a null");
    const size_t before = Size();
    value->Write(*this);
    Length(number, Size() - before);
  }

  [[noreturn]] static void FailEnum(const RecordType& type, int32_t value);

 private:
  static constexpr size_t MaxVarint = 10;
  static_assert(std::endian::native == std::endian::little);

  size_t Size() const { return buffer.get() + capacity - cursor; }

  void Reserve(size_t size) {
    if (size_t(cursor - buffer.get()) < size) Grow(size);
  }
  void Grow(size_t size);

  void Raw(const void* data, size_t size) {
    if (size == 0) return;
    Reserve(size);
    cursor -= size;
    std::memcpy(cursor, data, size);
  }

  void Length(uint32_t number, size_t length) {
    Reserve(2 * MaxVarint);
    Varint(length);
    Header(number, 2);
  }

  void Header(uint32_t number, uint32_t wireType) { Varint(number << 3 | wireType); }

  void Varint(uint64_t value) {
    if (value < 0x80) {
      *--cursor = std::byte(value);
      return;
    }
    cursor -= (std::bit_width(value) + 6) / 7;
    std::byte* at = cursor;
    for (; value >= 0x80; value >>= 7) *at++ = std::byte(value | 0x80);
    *at = std::byte(value);
  }

  size_t capacity = 0;
  std::unique_ptr<std::byte[]> buffer;
  std::byte* cursor = nullptr;  // the first byte written so far
};

}  // namespace Communication
