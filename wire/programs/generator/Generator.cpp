/*
 * Turns the descriptors of a protobuf schema into C++ source text, returned by file name and not
 * written to disk. Each schema file becomes a header and a source; after that, the whole schema
 * becomes Models.cpp, with the type tables and their keys, and Parts.cpp. The functions that build
 * a file's text borrow a printer from Printed and pass it on to those that print single types.
 * Nothing is kept between these steps, so the generated files fit together only because they take
 * their names from the same functions, such as CppName and Theme.
 */
#include "wire/programs/generator/Generator.h"

#include <google/protobuf/io/printer.h>
#include <google/protobuf/io/zero_copy_stream_impl_lite.h>

#include <algorithm>
#include <set>
#include <stdexcept>

#include "wire/programs/generator/Names.h"

namespace generator {
namespace {

using namespace google::protobuf;

template <class Print>
std::string Printed(Print&& print) {
  std::string text;
  {
    // The stream hands out more of the string than is used, and the printer gives the rest back
    // when it is destroyed. So both have to end before the text is returned, or it could carry
    // surplus characters.
    io::StringOutputStream stream(&text);
    io::Printer printer(&stream, '$');
    print(printer);
  }
  return text;
}

// All messages of a file, the nested ones before those that hold them.
std::vector<const Descriptor*> Messages(const FileDescriptor& file) {
  std::vector<const Descriptor*> messages;
  // The lambda is given itself as an argument, as it can't name itself within its own definition.
  // With A holding B and B holding C, the result is C, B, A.
  const auto add = [&](const Descriptor* message, auto& add) -> void {
    for (int i = 0; i < message->nested_type_count(); ++i) add(message->nested_type(i), add);
    messages.push_back(message);
  };
  for (int i = 0; i < file.message_type_count(); ++i) add(file.message_type(i), add);
  return messages;
}

// Those declared directly in the file come first, then those within messages of whatever depth, as
// Messages also lists the nested ones.
std::vector<const EnumDescriptor*> Enums(const FileDescriptor& file) {
  std::vector<const EnumDescriptor*> enums;
  for (int i = 0; i < file.enum_type_count(); ++i) enums.push_back(file.enum_type(i));
  for (const auto* message : Messages(file))
    for (int i = 0; i < message->enum_type_count(); ++i) enums.push_back(message->enum_type(i));
  return enums;
}

// Besides the enumeration this prints its MemberOrFirst, which the codec depends on: Writer
// refuses a value that it changes, and EnumInfo gets the initial value of a new record from it.
void DeclareEnum(io::Printer& out, const EnumDescriptor& type) {
  std::vector<int> numbers;
  out.Print("$comment$enum class $name$ : int32_t {\n", "comment", Comment(type), "name", CppName(type));
  for (int i = 0; i < type.value_count(); ++i) {
    numbers.push_back(type.value(i)->number());
    out.Print("  $name$ = $number$,\n", "name", MemberName(*type.value(i)), "number", std::to_string(numbers.back()));
  }
  out.Print("};\nconstexpr $name$ MemberOrFirst($name$ value) {\n", "name", CppName(type));

  // The fallback is the member declared first, not the one with the lowest number, so it is taken
  // from the descriptor and not from the sorted numbers. With members numbered 3, 1, 2 in this
  // order, 7 becomes the member with 3.
  const auto first = CppName(type) + "::" + MemberName(*type.value(0));
  std::sort(numbers.begin(), numbers.end());
  // For 1, 2, 3 the difference 3 - 1 equals 3 - 1, and two comparisons are enough. For 0, 1, 5 it
  // is 5 and not 2, so a switch has to list the numbers.
  if (numbers.back() - numbers.front() == int(numbers.size()) - 1) {
    out.Print("  return int32_t(value) >= $low$ && int32_t(value) <= $high$ ? value : $first$;\n}\n", "low",
              std::to_string(numbers.front()), "high", std::to_string(numbers.back()), "first", first);
  } else {
    out.Print("  switch (int32_t(value)) {\n    ");
    for (int number : numbers) out.Print("case $number$: ", "number", std::to_string(number));
    out.Print("return value;\n    default: return $first$;\n  }\n}\n", "first", first);
  }
  out.Print(
      "std::span<const base::EnumName<$name$>> EnumNames($name$);\n"
      "const RecordType& InfoOf($name$);\n\n",
      "name", CppName(type));
}

// Nested types are printed as types of the namespace, so Outer::Inner works only through the
// aliases made here. Of what the struct declares, Info is defined in Models.cpp and the rest in
// the source of the theme.
void DeclareMessage(io::Printer& out, const Descriptor& message) {
  out.Print("$comment$struct $name$ final : RecordOf<$name$> {\n", "comment", Comment(message), "name",
            CppName(message));
  for (int i = 0; i < message.nested_type_count(); ++i)
    out.Print("  using $name$ = $type$;\n", "name", message.nested_type(i)->name(), "type",
              CppName(*message.nested_type(i)));
  for (int i = 0; i < message.enum_type_count(); ++i)
    out.Print("  using $name$ = $type$;\n", "name", message.enum_type(i)->name(), "type",
              CppName(*message.enum_type(i)));
  if (message.nested_type_count() + message.enum_type_count() > 0) out.Print("\n");

  for (int i = 0; i < message.field_count(); ++i) out.Print("$field$\n", "field", FieldDeclaration(*message.field(i)));
  if (message.field_count() > 0) out.Print("\n");

  out.Print(
      "  static const RecordType Info;\n"
      "  Writer Write(Writer out) const;\n"
      "  void Read(Reader in);\n"
      "  bool operator==(const $name$& other) const;\n"
      "};\n\n",
      "name", CppName(message));
}

// The set gives each theme one line, in sorted order, so the output doesn't change when fields
// merely change places.
void IncludeThemes(io::Printer& out, const std::set<std::string>& themes) {
  for (const auto& theme : themes) out.Print("#include \"wire/messages/$theme$.h\"\n", "theme", theme);
}

// Other themes are only included for their enumerations, so that a new field there concerns nobody who doesn't use it.
std::string Header(const FileDescriptor& file) {
  std::set<std::string> themes;
  std::set<std::string> foreignMessages;
  for (const auto* message : Messages(file))
    for (int i = 0; i < message->field_count(); ++i) {
      const auto& field = *message->field(i);
      if (field.enum_type() && field.enum_type()->file() != &file) themes.insert(Theme(*field.enum_type()->file()));
      // The name alone is enough for a pointer to a message. Source includes the full header,
      // where the content is needed.
      if (field.message_type() && field.message_type()->file() != &file)
        foreignMessages.insert(CppName(*field.message_type()));
    }

  return Printed([&](io::Printer& out) {
    out.Print("// Generated from $file$.\n#pragma once\n\n#include \"wire/Record.h\"\n", "file", file.name());
    IncludeThemes(out, themes);

    out.Print("\nnamespace Communication {\n\n");
    for (const auto& name : foreignMessages) out.Print("struct $name$;\n", "name", name);
    if (!foreignMessages.empty()) out.Print("\n");
    for (const auto* type : Enums(file)) DeclareEnum(out, *type);
    // All names stand before the first struct, as a field may point to a message further down or
    // to its own type.
    for (const auto* message : Messages(file)) out.Print("struct $name$;\n", "name", CppName(*message));
    out.Print("\n");
    for (const auto* message : Messages(file)) DeclareMessage(out, *message);
    if (IsDescribed(file)) {
      for (const auto* message : Messages(file))
        out.Print("void Describe(base::Description<$name$>& type);\n", "name", CppName(*message));
      out.Print("\n");
    }
    out.Print("}  // namespace Communication\n");
  });
}

// The parameter of EnumNames stays without a name, as it only selects the overload for the type.
// The table keeps the order of declaration.
void DefineEnum(io::Printer& out, const EnumDescriptor& type) {
  out.Print(
      "std::span<const base::EnumName<$name$>> EnumNames($name$) {\n"
      "  static constexpr base::EnumName<$name$> names[] = {\n",
      "name", CppName(type));
  for (int i = 0; i < type.value_count(); ++i)
    out.Print("      {$type$::$name$, \"$name$\"},\n", "type", CppName(type), "name", MemberName(*type.value(i)));
  out.Print(
      "  };\n"
      "  return names;\n"
      "}\n\n");
}

// Fields usually come in the order of their numbers, so each case looks whether the next one follows.
void DefineRead(io::Printer& out, const std::string& name, const std::vector<const FieldDescriptor*>& fields) {
  out.Print(
      "void $name$::Read(Reader in) {\n"
      "  while (const uint32_t header = in.Header()) {\n"
      "    switch (header) {\n",
      "name", name);

  std::string numbers;
  // With fields 1 and 2, the case of 1 reads its value, asks whether the header of 2 follows, and
  // if so falls through into the next case without another turn of the loop. This gains something
  // only if `fields` ascends by number; in another order the data is still read, through the loop.
  for (size_t i = 0; i < fields.size(); ++i) {
    out.Print("      case $header$:\n        in.Field($header$, $name$);\n", "header", WireHeader(*fields[i]), "name",
              fields[i]->name());
    if (i + 1 < fields.size())
      out.Print("        if (!in.Follows($next$)) break;\n        [[fallthrough]];\n", "next",
                WireHeader(*fields[i + 1]));
    else
      out.Print("        break;\n");
    numbers += (i > 0 ? ", " : "") + std::to_string(fields[i]->number());
  }
  // Repeated numbers may also arrive packed into one block, which has a different header for the
  // same field. These cases stand behind the chain, so they don't interrupt its falling through.
  for (const auto* field : fields)
    if (field->is_packable())
      out.Print("      case $header$: in.Field($header$, $name$); break;\n", "header", PackedWireHeader(*field), "name",
                field->name());
  // The switch compares field number and wire type at once, so a known number with an unexpected
  // wire type gets to the default too. Unknown is therefore told which numbers are known.
  out.Print(
      "      default: in.Unknown(header, {$numbers$}, unknownFields);\n"
      "    }\n"
      "  }\n"
      "}\n",
      "numbers", numbers);
}

// The instantiation of Create printed here is the counterpart of the extern template that
// DefineType puts into Models.cpp. One without the other would fail to link or defeat the split.
void DefineMessage(io::Printer& out, const Descriptor& message) {
  std::vector<const FieldDescriptor*> fields;
  for (int i = 0; i < message.field_count(); ++i) fields.push_back(message.field(i));
  // Highest number first, as Writer fills its buffer from the end: of fields 1 and 2 it has to
  // write 2 before 1 for a reader to meet 1 first. The unknown fields are written before both and
  // so end up last.
  std::sort(fields.begin(), fields.end(), [](auto* a, auto* b) { return a->number() > b->number(); });
  const auto name = CppName(message);

  out.Print(
      "template std::shared_ptr<Record> Create<$name$>();\n\n"
      "Writer $name$::Write(Writer out) const {\n"
      "  out.Verbatim(unknownFields);\n",
      "name", name);
  for (auto field = fields.begin(); field != fields.end();) {
    // Finds the run of single numbers that starts here, for which one MakeRoom is enough. Fields 5
    // and 4 as numbers, 3 as a text and 2 as a number give MakeRoom(2), 5, 4, then 3 alone, then
    // MakeRoom(1), 2. For the text, `end` equals `field`, so the loop has to print once before it
    // compares.
    const auto end = std::find_if_not(field, fields.end(), [](auto* field) { return IsSingleNumber(*field); });
    if (field != end) out.Print("  out.MakeRoom($numbers$);\n", "numbers", std::to_string(end - field));
    do {
      // The absent value follows the name directly, so AbsentArgument has to bring its own comma,
      // or be empty.
      out.Print("  out.Field($number$, $name$$absent$);\n", "number", std::to_string((*field)->number()), "name",
                (*field)->name(), "absent", AbsentArgument(**field));
    } while (++field < end);
  }

  // Ascending from here on, as the chain of cases in DefineRead needs it.
  std::reverse(fields.begin(), fields.end());
  out.Print("  return out;\n}\n\n");
  DefineRead(out, name, fields);

  out.Print("bool $name$::operator==(const $name$& other) const {\n  return ", "name", name);
  for (const auto* field : fields) out.Print("Same($name$, other.$name$) && ", "name", field->name());
  // This last comparison has no && behind it, so a message without fields still gets a complete
  // expression.
  out.Print("Same(unknownFields, other.unknownFields);\n}\n\n");
}

// All calls form one chain that starts with Name, so the semicolon comes only after the last
// field. The fields keep the order of the schema, unlike in DefineMessage.
void DefineDescription(io::Printer& out, const Descriptor& message) {
  out.Print("void Describe(base::Description<$name$>& type) {\n  type.Name(\"$name$\")", "name", CppName(message));
  for (int i = 0; i < message.field_count(); ++i)
    out.Print("\n      .Field<&$message$::$name$>(\"$name$\")", "message", CppName(message), "name",
              message.field(i)->name());
  out.Print(";\n}\n\n");
}

std::string Source(const FileDescriptor& file) {
  // Write and == of a message go on into the messages it holds, so their full types are needed
  // here, not just the declarations that Header prints.
  std::set<std::string> themes;
  for (int i = 0; i < file.dependency_count(); ++i)
    if (HoldsTypes(*file.dependency(i))) themes.insert(Theme(*file.dependency(i)));

  return Printed([&](io::Printer& out) {
    out.Print(
        "// Generated from $file$.\n"
        "#include \"wire/messages/$theme$.h\"\n\n"
        "$description$"
        "#include \"wire/codec/Types.h\"\n",
        "file", file.name(), "theme", Theme(file), "description",
        IsDescribed(file) ? "#include \"base/Describe.h\"\n" : "");
    IncludeThemes(out, themes);
    out.Print("\nnamespace Communication {\n\n");
    for (const auto* type : Enums(file)) DefineEnum(out, *type);
    for (const auto* message : Messages(file)) DefineMessage(out, *message);
    if (IsDescribed(file))
      for (const auto* message : Messages(file)) DefineDescription(out, *message);
    out.Print("}  // namespace Communication\n");
  });
}

// The generated code refers to a type by cppName, while wireName goes into its RecordType and
// decides its key.
struct TypeEntry {
  std::string cppName;
  std::string wireName;
  bool isEnum;
};
using Model = std::map<std::string, TypeEntry>;  // by names in lower case, which is the order of the keys

std::map<std::string, Model> CollectModels(const std::vector<const FileDescriptor*>& schema) {
  std::map<std::string, Model> models;
  const auto add = [&](const FileDescriptor* file, const TypeEntry& entry) {
    // emplace keeps an existing entry and reports false. So Item and item in one model stop the
    // generation, as they would need the same place in the order; in the models of two serializers
    // they may both exist.
    if (!models[Serializer(*file)].emplace(LowerCase(entry.wireName), entry).second)
      throw std::runtime_error("Two types are named " + entry.wireName);
  };
  for (const auto* file : schema) {
    for (const auto* type : Enums(*file)) add(file, {CppName(*type), WireName(*type), true});
    for (const auto* message : Messages(*file)) add(file, {CppName(*message), WireName(*message), false});
  }
  return models;
}

// Both texts use the same variables, so one call prints either. An enumeration has no struct to
// hold its info, which is why that lives inside InfoOf. Both are initialized at compile time, so
// no code can see them before they are filled.
void DefineType(io::Printer& out, const TypeEntry& type, int key) {
  constexpr auto EnumText =
      "const RecordType& InfoOf($name$) {\n"
      "  static constexpr RecordType info = EnumInfo<$name$>(\"$wireName$\", $key$);\n"
      "  return info;\n"
      "}\n";
  constexpr auto MessageText =
      "extern template std::shared_ptr<Record> Create<$name$>();\n"
      "constinit const RecordType $name$::Info = MessageInfo<$name$>(\"$wireName$\", $key$);\n";
  out.Print(type.isEnum ? EnumText : MessageText, "name", type.cppName, "wireName", type.wireName, "key",
            std::to_string(key));
}

// A new type moves the keys of those behind it. So all keys stand here, and no other theme is compiled for it.
std::string ModelsSource(const std::vector<const FileDescriptor*>& schema) {
  return Printed([&](io::Printer& out) {
    out.Print("// Generated from the schema.\n#include \"wire/Serializer.h\"\n#include \"wire/codec/Types.h\"\n");
    for (const auto* file : schema) out.Print("#include \"wire/messages/$theme$.h\"\n", "theme", Theme(*file));
    out.Print("\nnamespace Communication {\n");
    for (const auto& [serializer, model] : CollectModels(schema)) {
      out.Print("\n");
      // Each serializer counts from 0. Apple and Pear get 0 and 1; with Banana added, Pear moves
      // to 2. The array below is filled from the same map, so a type's key is also its index
      // there, and both loops have to keep the same order.
      int key = 0;
      for (const auto& [name, type] : model) DefineType(out, type, key++);
      out.Print(
          "\nstatic std::span<const RecordType* const> $serializer$Types() {\n"
          "  static const RecordType* const types[] = {\n",
          "serializer", serializer);
      for (const auto& [name, type] : model)
        out.Print(type.isEnum ? "      &InfoOf($name${}),\n" : "      &$name$::Info,\n", "name", type.cppName);
      out.Print(
          "  };\n"
          "  return types;\n"
          "}\n\n"
          "$serializer$::$serializer$() : TypeModel($serializer$Types()) {}\n",
          "serializer", serializer);
    }
    out.Print("\n}  // namespace Communication\n");
  });
}

// Prints the test for one message type and, within it, a line for each part that the message or
// its fields tell of.
void CollectParts(io::Printer& out, const Descriptor& message) {
  std::string parts;
  const auto add = [&parts](const std::string& condition, const std::string& part) {
    if (!part.empty()) parts += "    " + condition + "parts.push_back(Part::" + part + ");\n";
  };
  add("", ToldPart(message));
  for (int i = 0; i < message.field_count(); ++i) {
    const auto& field = *message.field(i);
    const auto name = "message->" + field.name();
    const bool isNumber = IsSingleNumber(field);  // which is there, whatever its value
    // A repeated field counts once it has an element, another one once it converts to true. Fields
    // for which ToldPart is empty are dropped in `add`, whatever their condition.
    add(isNumber ? "" : field.is_repeated() ? "if (!" + name + ".empty()) " : "if (" + name + ") ", ToldPart(field));
  }
  // Without parts there is nothing to test for, so the message doesn't appear in the output at
  // all.
  if (parts.empty()) return;
  // If no part has a condition, the printed body doesn't mention `message`, hence the
  // maybe_unused.
  out.Print("  if ([[maybe_unused]] const auto* message = As<$name$>(record)) {\n$parts$  }\n", "name",
            CppName(message), "parts", parts);
}

std::string PartsSource(const std::vector<const FileDescriptor*>& schema) {
  return Printed([&](io::Printer& out) {
    out.Print("// Generated from the schema.\n#include \"wire/Parts.h\"\n");
    for (const auto* file : schema) out.Print("#include \"wire/messages/$theme$.h\"\n", "theme", Theme(*file));
    out.Print(
        "\nnamespace Communication {\n\n"
        "template <class Message>\n"
        "static const Message* As(const Record& record) {\n"
        "  return Message::Is(record) ? static_cast<const Message*>(&record) : nullptr;\n"
        "}\n\n"
        "std::vector<Part> PartsToldBy(const Record& record) {\n"
        "  std::vector<Part> parts;\n");
    // The tests follow each other without else, and a record that matches none of them gives an
    // empty list.
    for (const auto* file : schema)
      for (const auto* message : Messages(*file)) CollectParts(out, *message);
    out.Print("  return parts;\n}\n\n}  // namespace Communication\n");
  });
}

}  // namespace

// The themes of the files have to differ, also from Models and Parts: the names are keys of the
// map, and a later text replaces an earlier one without notice.
std::map<std::string, std::string> Generate(const std::vector<const FileDescriptor*>& schema) {
  std::map<std::string, std::string> files;
  for (const auto* file : schema) {
    files[Theme(*file) + ".h"] = Header(*file);
    files[Theme(*file) + ".cpp"] = Source(*file);
  }
  files["Models.cpp"] = ModelsSource(schema);
  files["Parts.cpp"] = PartsSource(schema);
  return files;
}

}  // namespace generator
