#pragma once

#include "wire/codec/Reader.h"
#include "wire/codec/Writer.h"

// What the generated sources make their type tables of.
namespace Communication {

// Instantiated in the source of each theme: one file with all messages would take long to compile.
template <class Message>
std::shared_ptr<Record> Create() {
  return std::make_shared<Message>();
}

template <class Message>
constexpr RecordType MessageInfo(std::string_view name, int32_t key) {
  return {
      .name = name,
      .key = key,
      .create = &Create<Message>,
      .write = [](const Record& record, Writer out) { return static_cast<const Message&>(record).Write(out); },
      .read = [](Record& record, Reader in) { static_cast<Message&>(record).Read(in); },
  };
}

template <base::NamedEnum Enum>
Writer WriteAlone(const Record& record, Writer out) {
  out.Verbatim(record.unknownFields);
  out.Element(1, Enum(static_cast<const EnumValue&>(record).value));
  return out;
}

template <base::NamedEnum Enum>
void ReadAlone(Record& record, Reader in) {
  while (const uint32_t header = in.Header()) {
    if (header >> 3 != 1) {
      in.Unknown(header, {}, record.unknownFields);
      continue;
    }
    Enum value = {};
    in.Field(header, value);
    static_cast<EnumValue&>(record).value = int32_t(value);
  }
}

// A value that travels alone is a message with it as field 1, even where that is a default.
template <base::NamedEnum Enum>
constexpr RecordType EnumInfo(std::string_view name, int32_t key) {
  return {
      .name = name,
      .key = key,
      .isEnum = true,
      .create = []() -> std::shared_ptr<Record> { return std::make_shared<EnumValue>(MemberOrFirst(Enum(INT32_MIN))); },
      .write = &WriteAlone<Enum>,
      .read = &ReadAlone<Enum>,
  };
}

// Whether two fields hold the same content.
template <class Value>
bool Same(const Value& a, const Value& b) {
  return a == b;
}

template <class Message>
bool Same(const std::shared_ptr<Message>& a, const std::shared_ptr<Message>& b) {
  return a == b || (a && b && *a == *b);
}

template <class Message>
bool Same(const std::vector<std::shared_ptr<Message>>& a, const std::vector<std::shared_ptr<Message>>& b) {
  return std::equal(a.begin(), a.end(), b.begin(), b.end(), [](const auto& x, const auto& y) { return Same(x, y); });
}

}  // namespace Communication
