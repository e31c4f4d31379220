#pragma once

#include <bit>
#include <cstring>

#include "wire/Record.h"
#include "wire/codec/RecordMemory.h"

namespace Communication {

// Reads one message. Bytes that are no message end in a FormatException, however they are made: no length reaches
// beyond what contains it, nesting has a limit, and so has the memory that one message may take.
//
// Each message has a reader of its own, passed by value and inlined where numbers are read, so that its position stays
// in a register.
class Reader {
 public:
  // What all readers of one message share; it has to outlive them.
  struct Memory {
    RecordMemory records;
    size_t taken = 0;
  };

  Reader(std::span<const std::byte> message, Memory& memory)
      : at(message.data()), end(message.data() + message.size()), memory(&memory) {}

  // The next field's number and wire type as they came; 0 at the end of the message.
  [[gnu::always_inline]] uint32_t Header() {
    if (at == end) return 0;
    fieldStart = at;
    const uint64_t header = Varint();
    if (header < 8 || header > UINT32_MAX) [[unlikely]]
      Fail("holds a broken field number");
    return uint32_t(header);
  }

  // Whether the field with this header follows at once; the header is then consumed.
  [[gnu::always_inline]] bool Follows(uint32_t header) {
    if (header < 0x80) {
      if (at == end || uint32_t(*at) != header) return false;
      ++at;
      return true;
    }
    if (header >= 0x4000 || end - at < 2) return false;  // so large ones are read the long way
    if (uint32_t(at[0]) != ((header & 0x7F) | 0x80) || uint32_t(at[1]) != header >> 7) return false;
    at += 2;
    return true;
  }

  // Moves past a field that this build does not know and keeps it as it came. One of the numbers that it knows is an
  // error, as it has another type than it should.
  void Unknown(uint32_t header, std::initializer_list<uint32_t> known, Bytes& kept) {
    at = Keep(*this, header, known, kept);
  }

  template <std::integral Number>
  [[gnu::always_inline]] void Field(uint32_t header, Number& value) {
    Expect(header, 0);
    value = Number(Varint());
  }

  template <base::NamedEnum Enum>
  [[gnu::always_inline]] void Field(uint32_t header, Enum& value) {
    Expect(header, 0);
    value = MemberOrFirst(Enum(int32_t(Varint())));
  }

  [[gnu::always_inline]] void Field(uint32_t header, float& value) {
    Expect(header, 5);
    if (end - at < ptrdiff_t(sizeof(value))) [[unlikely]]
      Fail("ends inside a number");
    std::memcpy(&value, at, sizeof(value));
    at += sizeof(value);
  }

  [[gnu::always_inline]] void Field(uint32_t header, std::string& value) {
    const auto text = Block(header);
    value.assign(reinterpret_cast<const char*>(text.data()), text.size());
  }

  // Bytes that come twice are joined.
  [[gnu::always_inline]] void Field(uint32_t header, std::optional<Bytes>& value) {
    const auto block = Block(header);
    if (!value) value.emplace();
    value->insert(value->end(), block.begin(), block.end());
  }

  // A message that comes twice is merged.
  template <class Message>
  [[gnu::always_inline]] void Field(uint32_t header, std::shared_ptr<Message>& value) {
    const auto block = Block(header);
    if (!value) value = Make<Message>();
    value->Read(Nested(block));
  }

  template <class Value, auto Default>
  [[gnu::always_inline]] void Field(uint32_t header, Specified<Value, Default>& value) {
    Value read = value;
    Field(header, read);
    value = std::move(read);
  }

  // A list takes all values that follow each other.
  template <class Value>
  [[gnu::always_inline]] void Field(uint32_t header, std::vector<Value>& values) {
    at = ReadList(*this, header, values);
  }

 private:
  static constexpr size_t SmallestAllocation = 24;
  static constexpr int MaxDepth = 100;
  static constexpr size_t MaxMemory = 64 << 20;

  // These get a copy and return its position, as the address of a reader would keep it in memory.

  template <class Message>
  static const std::byte* ReadList(Reader in, uint32_t header, std::vector<std::shared_ptr<Message>>& values) {
    if (values.empty()) values.reserve(in.CountBlocks(header));
    do {
      const auto block = in.Block(header);
      values.push_back(in.Make<Message>());
      values.back()->Read(in.Nested(block));
    } while (in.Follows(header));
    return in.at;
  }

  // Numbers come one by one, or many in one field.
  template <class Value>
  static const std::byte* ReadList(Reader in, uint32_t header, std::vector<Value>& values) {
    if (values.empty()) values.reserve(std::max<size_t>(1, SmallestAllocation / sizeof(Value)));
    if (std::same_as<Value, std::string> || (header & 7) != 2) {
      do {
        in.TakeMemory(sizeof(Value));
        in.Field(header, values.emplace_back());
      } while (in.Follows(header));
      return in.at;
    }
    Reader packed = in.Nested(in.Block(header));
    while (packed.at != packed.end) {
      in.TakeMemory(sizeof(Value));
      packed.Field(std::same_as<Value, float> ? 5 : 0, values.emplace_back());
    }
    return in.at;
  }

  // How many blocks with this header stand here one after the other; the first header is consumed already.
  size_t CountBlocks(uint32_t header) const {
    Reader ahead = *this;
    size_t count = 0;
    do {
      ahead.Block(header);
      ++count;
    } while (ahead.Follows(header));
    return count;
  }

  static const std::byte* Keep(Reader in, uint32_t header, std::initializer_list<uint32_t> known, Bytes& kept);
  static const std::byte* Skip(Reader in, uint32_t header);

  [[gnu::always_inline]] static void Expect(uint32_t header, uint32_t wireType) {
    if ((header & 7) != wireType) [[unlikely]]
      Fail("holds a field of another type");
  }

  [[gnu::always_inline]] uint64_t Varint() {
    if (at != end && uint8_t(*at) < 0x80) return uint64_t(*at++);
    if (end - at >= 2 && uint8_t(at[1]) < 0x80) {
      at += 2;
      return uint64_t(at[-2]) - 0x80 + (uint64_t(at[-1]) << 7);
    }
    const auto [value, after] = LongVarint(at, end);
    at = after;
    return value;
  }

  [[gnu::always_inline]] std::span<const std::byte> Block(uint32_t header) {
    Expect(header, 2);
    const uint64_t length = Varint();
    if (length > uint64_t(end - at)) [[unlikely]]
      Fail("is cut");
    const std::span block(at, length);
    at += length;
    return block;
  }

  // Each byte of a message may ask for many bytes of memory.
  [[gnu::always_inline]] void TakeMemory(size_t size) {
    memory->taken += size;
    if (memory->taken > MaxMemory) [[unlikely]]
      Fail("is too large");
  }

  template <class Message>
  std::shared_ptr<Message> Make() {
    TakeMemory(sizeof(Message));
    return memory->records.New<Message>();
  }

  Reader Nested(std::span<const std::byte> block) const {
    if (depth == MaxDepth) Fail("is nested too deeply");
    Reader nested(block, *memory);
    nested.depth = depth + 1;
    return nested;
  }

  struct Number {
    uint64_t value;
    const std::byte* after;
  };
  static Number LongVarint(const std::byte* at, const std::byte* end);

  [[noreturn]] static void Fail(const char* what);

  const std::byte* at;
  const std::byte* end;
  const std::byte* fieldStart = nullptr;
  Memory* memory;
  int depth = 0;
};

}  // namespace Communication
