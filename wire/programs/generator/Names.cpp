/*
 * Turns the descriptors of a schema into pieces of C++ text: type names, member declarations, wire
 * headers and comments. The helpers in the unnamed namespace settle a field's C++ type and its
 * default, and most functions about fields build on them. An empty text from DefaultValue is their
 * shared sign that a field isn't a number, a bool or an enumeration, so a change there also
 * changes headers and declarations. What the messages can't express ends in a runtime_error that
 * names the field or member.
 */
#include "wire/programs/generator/Names.h"

#include <google/protobuf/descriptor.pb.h>

#include <algorithm>
#include <stdexcept>

namespace generator {
namespace {

using namespace google::protobuf;

// Numbers of the options in Options.proto.
constexpr int ExplicitPresence = 50000;
// Set on files, as ExplicitPresence is, while Tells is read from fields and IsPart from messages.
// Those two carry text instead of a flag.
constexpr int Described = 50001;
constexpr int Tells = 50002;
constexpr int IsPart = 50003;

// The options are looked up by number among the unknown fields, so they are found only while their
// extensions aren't compiled into the program. A file without the option counts as false, as does
// one that sets it to false.
bool HasOption(const FileDescriptor& file, int number) {
  const auto& options = file.options().unknown_fields();
  for (int i = 0; i < options.field_count(); ++i)
    if (options.field(i).number() == number) return options.field(i).varint() != 0;
  return false;
}

template <class Options>
std::string TextOption(const Options& options, int number) {
  const auto& fields = options.unknown_fields();
  for (int i = 0; i < fields.field_count(); ++i)
    if (fields.field(i).number() == number) return fields.field(i).length_delimited();
  return "";
}

bool HasExplicitPresence(const FileDescriptor& file) { return HasOption(file, ExplicitPresence); }

// Goes outwards to the outermost type first, so C within B within A gives "A.B.C" with a dot and
// "A_B_C" with an underscore.
template <class Type>
std::string NameWithin(const Type& type, const std::string& separator) {
  return type.containing_type() ? NameWithin(*type.containing_type(), separator) + separator + type.name()
                                : type.name();
}

// A type's name as the field's message sees it, which may have a field of that very name.
template <class Type>
std::string NameSeenBy(const FieldDescriptor& field, const Type& type) {
  // In a class, a member hides a type of the same name, so the type then needs its namespace in
  // front.
  const auto name = CppName(type);
  return field.containing_type()->FindFieldByName(name) ? "Communication::" + name : name;
}

// Gives the type of one element; FieldDeclaration puts the vector around it for lists. Types
// without a case, such as uint32 or double, stop the generator here.
std::string ValueType(const FieldDescriptor& field) {
  switch (field.type()) {
    case FieldDescriptor::TYPE_INT32: return "int32_t";
    case FieldDescriptor::TYPE_INT64: return "int64_t";
    case FieldDescriptor::TYPE_UINT64: return "uint64_t";
    case FieldDescriptor::TYPE_BOOL: return "bool";
    case FieldDescriptor::TYPE_FLOAT: return "float";
    case FieldDescriptor::TYPE_STRING: return "std::string";
    // A single field can be without bytes, which the optional keeps apart from empty bytes. An
    // element of a list is there anyway.
    case FieldDescriptor::TYPE_BYTES: return field.is_repeated() ? "Bytes" : "std::optional<Bytes>";
    case FieldDescriptor::TYPE_ENUM: return NameSeenBy(field, *field.enum_type());
    case FieldDescriptor::TYPE_MESSAGE: return "std::shared_ptr<" + NameSeenBy(field, *field.message_type()) + ">";
    default: throw std::runtime_error(field.full_name() + ": messages have no " + field.type_name());
  }
}

// The default of a number or enumeration, nothing for the rest.
std::string DefaultValue(const FieldDescriptor& field) {
  switch (field.cpp_type()) {
    case FieldDescriptor::CPPTYPE_INT32: return std::to_string(field.default_value_int32());
    case FieldDescriptor::CPPTYPE_ENUM:
      return NameSeenBy(field, *field.enum_type()) + "::" + MemberName(*field.default_value_enum());
    // Fixed texts are enough here, since CheckDefault refuses a declared default for these types.
    case FieldDescriptor::CPPTYPE_INT64:
    case FieldDescriptor::CPPTYPE_UINT64:
    case FieldDescriptor::CPPTYPE_FLOAT: return "0";
    case FieldDescriptor::CPPTYPE_BOOL: return "false";
    default: return "";
  }
}

// What codecs and callers assume of defaults; more would need the generator to know more.
void CheckDefault(const FieldDescriptor& field) {
  const bool mayDeclare =
      field.cpp_type() == FieldDescriptor::CPPTYPE_INT32 || field.cpp_type() == FieldDescriptor::CPPTYPE_ENUM;
  if (field.has_default_value() && !mayDeclare)
    throw std::runtime_error(field.full_name() + ": only int32 and enumerations have declared defaults");
}

// Puts the slashes before each line, and an empty line becomes a bare "//". No space is added, as
// protoc keeps the one that follows the slashes in the schema.
std::string CommentLines(const SourceLocation& location) {
  std::string text = location.leading_comments;
  std::string lines;
  for (size_t start = 0; start < text.size();) {
    // The last line may lack its line break; find then gives npos, which min turns into the end of
    // the text.
    const size_t end = std::min(text.find('\n', start), text.size());
    lines += "//" + text.substr(start, end - start) + "\n";
    start = end + 1;
  }
  return lines;
}

template <class Type>
std::string CommentOf(const Type& type) {
  SourceLocation location;
  return type.GetSourceLocation(&location) ? CommentLines(location) : "";
}

std::string TrailingComment(const FieldDescriptor& field) {
  SourceLocation location;
  if (!field.GetSourceLocation(&location) || location.trailing_comments.empty()) return "";
  std::string text = location.trailing_comments;
  // If the text is nothing but line breaks, npos + 1 is 0 and all of it goes. The line breaks left
  // inside become spaces, as the comment has to stay on the field's line.
  text.erase(text.find_last_not_of('\n') + 1);
  std::replace(text.begin(), text.end(), '\n', ' ');
  return "  //" + text;
}

}  // namespace

std::string LowerCase(std::string text) {
  for (char& letter : text)
    if (letter >= 'A' && letter <= 'Z') letter = char(letter - 'A' + 'a');
  return text;
}

std::string Theme(const FileDescriptor& file) {
  // Without a folder, rfind gives npos and npos + 1 is 0, so the whole name is kept.
  const auto name = file.name().substr(file.name().rfind('/') + 1);
  return name.substr(0, name.find('.'));
}

bool HoldsTypes(const FileDescriptor& file) { return file.message_type_count() + file.enum_type_count() > 0; }

bool IsDescribed(const FileDescriptor& file) { return HasOption(file, Described); }

std::string Serializer(const FileDescriptor& file) {
  const size_t last = file.package().find('.');
  if (last == std::string::npos) return "Serializer";
  auto name = file.package().substr(last + 1);
  // Counts on a small letter from a to z at the start.
  name[0] = char(name[0] - 'a' + 'A');
  return name + "Serializer";
}

std::string WireName(const Descriptor& message) { return NameWithin(message, "."); }
std::string WireName(const EnumDescriptor& type) { return NameWithin(type, "."); }
std::string CppName(const Descriptor& message) { return NameWithin(message, "_"); }
std::string CppName(const EnumDescriptor& type) { return NameWithin(type, "_"); }

// Takes the type's name off the front, since the enumeration's own scope says it already:
// Color_Red of Color becomes Red.
std::string MemberName(const EnumValueDescriptor& member) {
  const auto prefix = member.type()->name() + "_";
  if (!member.name().starts_with(prefix))
    throw std::runtime_error(member.full_name() + ": its name has to begin with " + prefix);
  return member.name().substr(prefix.size());
}

// Defaults are checked here, so a field has to pass through this function for a refused one to be
// noticed.
std::string FieldDeclaration(const FieldDescriptor& field) {
  CheckDefault(field);
  const auto type = ValueType(field);
  const auto value = DefaultValue(field);
  const auto end = field.name() + ";" + TrailingComment(field);

  if (field.is_repeated()) return "  std::vector<" + type + "> " + end;
  // A null pointer already tells that a message is absent, so it needs no Specified, whatever the
  // file asks for.
  if (field.cpp_type() == FieldDescriptor::CPPTYPE_MESSAGE) return "  " + type + " " + end;
  if (HasExplicitPresence(*field.file()))
    return "  Specified<" + type + (value.empty() ? "" : ", " + value) + "> " + end;
  return "  " + type + " " + field.name() + (value.empty() ? "" : " = " + value) + ";" + TrailingComment(field);
}

// The wire type fills the low three bits: 2 for what has a length in front, 5 for the four bytes
// of a float, 0 for varints. A string with number 2 gives 2 * 8 + 2 = 18, a float with number 3
// gives 29.
std::string WireHeader(const FieldDescriptor& field) {
  const int wireType = DefaultValue(field).empty() ? 2 : field.cpp_type() == FieldDescriptor::CPPTYPE_FLOAT ? 5 : 0;
  return std::to_string(field.number() << 3 | wireType);
}

std::string PackedWireHeader(const FieldDescriptor& field) { return std::to_string(field.number() << 3 | 2); }

bool IsSingleNumber(const FieldDescriptor& field) {
  return !field.is_repeated() && !DefaultValue(field).empty() && !HasExplicitPresence(*field.file());
}

// An enumeration is named even without a declared default, an int32 only with one. With a default
// of 1 it gives ", 1"; for a plain int32 or a bool it gives nothing.
std::string AbsentArgument(const FieldDescriptor& field) {
  const bool needsNaming = field.has_default_value() || field.cpp_type() == FieldDescriptor::CPPTYPE_ENUM;
  return IsSingleNumber(field) && needsNaming ? ", " + DefaultValue(field) : "";
}

std::string ToldPart(const FieldDescriptor& field) { return TextOption(field.options(), Tells); }
std::string ToldPart(const Descriptor& message) { return TextOption(message.options(), IsPart); }

std::string Comment(const Descriptor& message) { return CommentOf(message); }
std::string Comment(const EnumDescriptor& type) { return CommentOf(type); }

}  // namespace generator
