/*
 * Loads the wire schema at run time and makes random messages of its types through reflection,
 * without generated classes. The constructor fills pool and types; RandomMessage looks a type up
 * there, and Fill and AddValue then call each other down through nested messages. ClearDefaults
 * trims a finished message in place. All choices draw on one generator, so one draw more or less
 * changes all content after it. Messages must be destroyed before their StockPeer, as its factory
 * owns what they are built on.
 */
#include "wire/tests/StockPeer.h"

#include <google/protobuf/descriptor.pb.h>
#include <google/protobuf/text_format.h>

#include <fstream>
#include <stdexcept>

namespace Communication {

using google::protobuf::Descriptor;
using google::protobuf::FieldDescriptor;
using google::protobuf::Message;
using google::protobuf::Reflection;

StockPeer::StockPeer() {
  std::ifstream file(WIRE_SCHEMA, std::ios::binary);
  google::protobuf::FileDescriptorSet schema;
  if (!schema.ParseFromIstream(&file)) throw std::runtime_error("Can't read " WIRE_SCHEMA);
  const auto add = [&](const Descriptor* type, auto& add) -> void {
    // Cuts off the package and its dot: "wire.chat" has 9 characters, so "wire.chat.A.B" is cut at
    // 10 and filed as "A.B". Each file needs a package for this, and of two equal names in
    // different packages the later one stays.
    types[type->full_name().substr(type->file()->package().size() + 1)] = type;
    for (int i = 0; i < type->nested_type_count(); ++i) add(type->nested_type(i), add);
  };
  for (const auto& part : schema.file()) {
    // The pool must already hold what a file imports, so the schema has to list imports first.
    const auto* file = pool.BuildFile(part);
    for (int i = 0; i < file->message_type_count(); ++i) add(file->message_type(i), add);
  }
}

std::unique_ptr<Message> StockPeer::RandomMessage(const RecordType& type) {
  std::unique_ptr<Message> message(factory.GetPrototype(types.at(std::string(type.name)))->New());
  // Content goes down to three levels of messages below this one.
  Fill(*message, 3);
  return message;
}

// Numbers of every length, zero among them.
int64_t StockPeer::RandomNumber() { return int64_t(random()) >> Random(64); }

void StockPeer::Fill(Message& message, int depth) {
  for (int i = 0; i < message.GetDescriptor()->field_count(); ++i) {
    const FieldDescriptor& field = *message.GetDescriptor()->field(i);
    // A list gets 0 to 3 values, a single field none or one.
    for (int64_t count = Random(field.is_repeated() ? 4 : 2); count > 0; --count) AddValue(message, field, depth);
  }
}

void StockPeer::AddValue(Message& message, const FieldDescriptor& field, int depth) {
  const Reflection& access = *message.GetReflection();
  const auto put = [&](auto set, auto add, auto value) {
    field.is_repeated() ? (access.*add)(&message, &field, value) : (access.*set)(&message, &field, value);
  };
  switch (field.cpp_type()) {
    case FieldDescriptor::CPPTYPE_INT32:
      return put(&Reflection::SetInt32, &Reflection::AddInt32, int32_t(RandomNumber()));
    case FieldDescriptor::CPPTYPE_INT64: return put(&Reflection::SetInt64, &Reflection::AddInt64, RandomNumber());
    case FieldDescriptor::CPPTYPE_UINT64:
      return put(&Reflection::SetUInt64, &Reflection::AddUInt64, uint64_t(RandomNumber()));
    case FieldDescriptor::CPPTYPE_BOOL: return put(&Reflection::SetBool, &Reflection::AddBool, Random(2) == 1);
    // Quarters from 0 to 2, which a float holds exactly.
    case FieldDescriptor::CPPTYPE_FLOAT: return put(&Reflection::SetFloat, &Reflection::AddFloat, float(Random(9)) / 4);
    case FieldDescriptor::CPPTYPE_STRING:
      return put(&Reflection::SetString, &Reflection::AddString,
                 std::string(size_t(Random(3) * Random(20)), char('a' + Random(26))));
    case FieldDescriptor::CPPTYPE_ENUM:
      // Chosen by index, as the numbers of an enum may have gaps.
      return put(&Reflection::SetEnumValue, &Reflection::AddEnumValue,
                 field.enum_type()->value(int(Random(field.enum_type()->value_count())))->number());
    case FieldDescriptor::CPPTYPE_MESSAGE:
      // At depth 0 the field stays absent, which ends types that contain themselves.
      if (depth > 0)
        Fill(field.is_repeated() ? *access.AddMessage(&message, &field) : *access.MutableMessage(&message, &field),
             depth - 1);
      return;
    default: throw std::runtime_error(field.full_name());
  }
}

void StockPeer::ClearDefaults(Message& message) {
  if (message.GetDescriptor()->file()->package() == "wire.chat") return;
  const Reflection& access = *message.GetReflection();
  const Message& empty = *factory.GetPrototype(message.GetDescriptor());
  std::vector<const FieldDescriptor*> fields;
  // Lists only fields that are present, and into a vector of its own, so the loop can clear them.
  access.ListFields(message, &fields);
  for (const auto* field : fields) {
    // A nested message stays present even when nothing is left in it.
    if (field->cpp_type() == FieldDescriptor::CPPTYPE_MESSAGE) {
      if (!field->is_repeated()) ClearDefaults(*access.MutableMessage(&message, field));
      for (int i = 0; field->is_repeated() && i < access.FieldSize(message, field); ++i)
        ClearDefaults(*access.MutableRepeatedMessage(&message, field, i));
    } else if (!field->is_repeated() && field->type() != FieldDescriptor::TYPE_BYTES) {
      // As text, one comparison serves every remaining type; -1 stands for a field that is no
      // list. Lists of plain values are left alone, since their defaults hold a place.
      std::string value, absent;
      google::protobuf::TextFormat::PrintFieldValueToString(message, field, -1, &value);
      google::protobuf::TextFormat::PrintFieldValueToString(empty, field, -1, &absent);
      if (value == absent) access.ClearField(&message, field);
    }
  }
}

}  // namespace Communication
