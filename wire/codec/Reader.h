#pragma once

#include <bit>
#include <cstring>

#include "wire/Record.h"

namespace Communication {

// Reads one message. Bytes that are no message end in a FormatException, however they are made: no length reaches
// beyond what contains it, nesting has a limit, and so has the memory that one message may take.
class Reader {
 public:
  explicit Reader(std::span<const std::byte> message) : cursor(message.data()), end(message.data() + message.size()) {}

  // The next field's number and wire type as they came; 0 at the end of the message.
  uint32_t Header() {
    if (cursor == end) return 0;
    fieldStart = cursor;
    if (uint8_t(*cursor) >= 8 && uint8_t(*cursor) < 0x80) return uint32_t(*cursor++);
    return LongHeader();
  }

  // Moves past a field that this build does not know and keeps it as it came.
  void Unknown(uint32_t header, Bytes& kept);

  template <class Number>
  requires std::integral<Number>
  void Field(uint32_t header, Number& value) {
    Expect(header, 0);
    value = Number(Varint());
  }

  template <base::NamedEnum Enum>
  void Field(uint32_t header, Enum& value) {
    int32_t number = 0;
    Field(header, number);
    value = MemberOrFirst(Enum(number));
  }

  void Field(uint32_t header, float& value) {
    Expect(header, 5);
    if (end - cursor < 4) Fail("ends inside a number");
    std::memcpy(&value, cursor, sizeof(value));
    cursor += sizeof(value);
  }

  void Field(uint32_t header, std::string& value) {
    const auto text = Block(header);
    value.assign(reinterpret_cast<const char*>(text.data()), text.size());
  }

  // Bytes that come twice are joined.
  void Field(uint32_t header, std::optional<Bytes>& value) {
    const auto block = Block(header);
    if (!value) value.emplace();
    value->insert(value->end(), block.begin(), block.end());
  }

  // A message that comes twice is merged.
  template <class Message>
  void Field(uint32_t header, std::shared_ptr<Message>& value) {
    const auto block = Block(header);
    if (!value) value = Make<Message>();
    Nested(*value, block);
  }

  template <class Value, auto Default>
  void Field(uint32_t header, Specified<Value, Default>& value) {
    Value read = value;
    Field(header, read);
    value = std::move(read);
  }

  template <class Message>
  void Field(uint32_t header, std::vector<std::shared_ptr<Message>>& values) {
    do {
      const auto block = Block(header);
      Nested(*values.emplace_back(Make<Message>()), block);
    } while (NextIs(header));
  }

  void Field(uint32_t header, std::vector<std::string>& values) {
    do Field(header, values.emplace_back());
    while (NextIs(header));
  }

  // Numbers come one by one, or many in one field.
  template <class Value>
  void Field(uint32_t header, std::vector<Value>& values) {
    if ((header & 7) != 2) {
      do Field(header, values.emplace_back());
      while (NextIs(header));
      return;
    }
    const auto block = Block(header);
    const std::byte* const outer = std::exchange(end, cursor);
    cursor = block.data();
    while (cursor != end) Field(std::same_as<Value, float> ? 5 : 0, values.emplace_back());
    end = outer;
  }

 private:
  static constexpr int MaxDepth = 100;
  static constexpr size_t MaxRecordBytes = 64 << 20;

  static void Expect(uint32_t header, uint32_t wireType) {
    if ((header & 7) != wireType) Fail("holds a field of another type");
  }

  // Whether the same field follows at once; its header is then consumed.
  bool NextIs(uint32_t header) {
    if (cursor == end || uint32_t(*cursor) != header) return false;
    ++cursor;
    return true;
  }

  uint64_t Varint() {
    if (cursor != end && uint8_t(*cursor) < 0x80) return uint64_t(*cursor++);
    return LongVarint();
  }

  std::span<const std::byte> Block(uint32_t header) {
    Expect(header, 2);
    const uint64_t length = Varint();
    if (length > uint64_t(end - cursor)) Fail("is cut");
    const std::span block(cursor, length);
    cursor += length;
    return block;
  }

  template <class Message>
  std::shared_ptr<Message> Make() {
    recordBytes += sizeof(Message);
    if (recordBytes > MaxRecordBytes) Fail("is too large");
    return std::make_shared<Message>();
  }

  template <class Message>
  void Nested(Message& message, std::span<const std::byte> block) {
    if (++depth > MaxDepth) Fail("is nested too deeply");
    const std::byte* const after = cursor;
    const std::byte* const outer = std::exchange(end, after);
    cursor = block.data();
    message.Read(*this);
    end = outer;
    --depth;
  }

  uint32_t LongHeader();
  uint64_t LongVarint();
  void Skip(uint32_t header);
  [[noreturn]] static void Fail(const char* what);

  const std::byte* cursor;
  const std::byte* end;  // of the innermost message
  const std::byte* fieldStart = nullptr;
  size_t recordBytes = 0;
  int depth = 0;
};

}  // namespace Communication
