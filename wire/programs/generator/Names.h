#pragma once

#include <google/protobuf/descriptor.h>

#include <string>

// How what stands in the schema is written in C++.
namespace generator {

std::string LowerCase(std::string text);

// "Wallet" of "Wallet.proto".
std::string Theme(const google::protobuf::FileDescriptor& file);
bool HoldsTypes(const google::protobuf::FileDescriptor& file);
bool IsDescribed(const google::protobuf::FileDescriptor& file);  // asks for descriptions, see Options.proto

// The serializer whose model a file belongs to, named by the last part of its package: wire.chat has a ChatSerializer.
std::string Serializer(const google::protobuf::FileDescriptor& file);

// "TrainingXp.TrainingXpType", the name by which types are known and sorted.
std::string WireName(const google::protobuf::Descriptor& message);
std::string WireName(const google::protobuf::EnumDescriptor& type);

// Nested types are defined outside, so that they need no order among the messages: "TrainingXp_TrainingXpType".
std::string CppName(const google::protobuf::Descriptor& message);
std::string CppName(const google::protobuf::EnumDescriptor& type);

std::string MemberName(const google::protobuf::EnumValueDescriptor& member);

// "  int32_t amount = 1;  // what the schema says of it"
std::string FieldDeclaration(const google::protobuf::FieldDescriptor& field);

// A field's number and wire type as one number, which is what stands in front of it; lists of numbers may come packed.
std::string WireHeader(const google::protobuf::FieldDescriptor& field);
std::string PackedWireHeader(const google::protobuf::FieldDescriptor& field);

// Whether it holds one number or one member of an enumeration, with a default that isn't sent.
bool IsSingleNumber(const google::protobuf::FieldDescriptor& field);

// ", 1" where a field has a default that needs naming, for calls that write it.
std::string AbsentArgument(const google::protobuf::FieldDescriptor& field);

// The part of the user's state that a field tells, or that a message is, see Options.proto. Empty for most.
std::string ToldPart(const google::protobuf::FieldDescriptor& field);
std::string ToldPart(const google::protobuf::Descriptor& message);

// The schema's comment above a type, as C++ lines.
std::string Comment(const google::protobuf::Descriptor& message);
std::string Comment(const google::protobuf::EnumDescriptor& type);

}  // namespace generator
