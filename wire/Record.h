#pragma once

#include <cstddef>
#include <cstdint>
#include <memory>
#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "base/EnumNames.h"
#include "base/Exception.h"

namespace base {
template <class Class>
class Description;
}

// Messages are plain structs, generated from wire/schema, in the namespace Communication:
//
//   auto response = New<CleanLoginResponse>({.wallet = New<Wallet>({.softCurrency = 500})});
//   if (response->wallet) Show(response->wallet->softCurrency);
//
// A message that another one contains is held by shared_ptr, null where it is absent; whoever keeps it shares it.
// Equal are messages whose whole content is equal.
namespace Communication {

class Reader;
class Writer;
struct Record;

using Bytes = std::vector<std::byte>;

// A type that can travel: of a message, or of an enumeration whose values travel alone.
struct RecordType {
  std::string_view name;  // nested types as "CleanLoginRequest.Analytics"
  int32_t key;            // its place among the types of its serializer
  bool isEnum = false;
  std::shared_ptr<Record> (*create)();
  Writer (*write)(const Record& record, Writer out);
  void (*read)(Record& record, Reader in);
};

// What all messages have in common. Only messages derive from it.
struct Record {
  const RecordType* recordType;
  Bytes unknownFields = {};  // what a newer peer sent beyond our fields; it goes back with them

 protected:
  explicit Record(const RecordType& type) : recordType(&type) {}
  Record(const Record&) = default;
  Record(Record&&) = default;
  Record& operator=(const Record&) = default;
  Record& operator=(Record&&) = default;
  ~Record() = default;
};

template <class Message>
struct RecordOf : Record {
  RecordOf() : Record(Message::Info) {}
  static bool Is(const Record& record) { return record.recordType == &Message::Info; }
};

// A value of an enumeration that travels alone. The number need not name a member until it is written.
struct EnumValue final : Record {
  int32_t value;

  template <base::NamedEnum Enum>
  explicit EnumValue(Enum value) : Record(InfoOf(value)), value(int32_t(value)) {}
  static bool Is(const Record& record) { return record.recordType->isEnum; }
};

template <class Message>
std::shared_ptr<Message> New(Message content = {}) {
  return std::make_shared<Message>(std::move(content));
}

// The message as what it is: null for null, an InvalidCastException where it is another.
template <class Message>
std::shared_ptr<Message> Cast(std::shared_ptr<Record> record) {
  if (record && !Message::Is(*record)) throw base::InvalidCastException();
  return std::static_pointer_cast<Message>(std::move(record));
}

// A field that is sent whenever it was set, even to its default value.
//
//   request.originGwId = 5;
//   request.originGwId.Clear();  // reads as its default again
template <class Value, auto Default = 0>
class Specified {
 public:
  Specified() = default;
  Specified(Value value) : value(std::move(value)), isSpecified(true) {}
  Specified(const char* text) requires std::same_as<Value, std::string> : Specified(std::string(text)) {}

  const Value& Get() const { return value; }
  operator const Value&() const { return value; }

  bool IsSpecified() const { return isSpecified; }
  void Specify() { isSpecified = true; }
  void Clear() { *this = Specified(); }

  bool operator==(const Specified&) const = default;
  friend bool operator==(const Specified& specified, const Value& value) { return specified.value == value; }

 private:
  static Value DefaultValue() {
    if constexpr (std::same_as<Value, std::string>)
      return {};
    else
      return Value(Default);
  }

  Value value = DefaultValue();
  bool isSpecified = false;
};

}  // namespace Communication
