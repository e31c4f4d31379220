/*
 * Writes states as JSON, value by value through the stream interface or a whole collected match
 * through ToJson. ToJson walks the node tree: inner nodes become records, and leaves let their
 * state visit its fields. openObjects counts open records and decides whether a name is written,
 * so BeginRecord and EndRecord have to be paired.
 */
#include "football/match/JsonSerializationStreamWriter.h"

namespace football {

// A value that stands alone has no name.
void JsonSerializationStreamWriter::SetNameOfFieldThatWillBeWrittenNext(std::string_view name) {
  if (openObjects > 0) writer.WritePropertyName(name);
}

void JsonSerializationStreamWriter::WriteDouble(double value) {
  if (std::isnan(value))
    writer.Write("NaN");  // JSON has none, and it is what people look for
  else
    writer.Write(value);
}

void JsonSerializationStreamWriter::WriteVector2(Vector2 value) { WriteComponents({{"x", value.x}, {"y", value.y}}); }

void JsonSerializationStreamWriter::WriteVector3(Vector3 value) {
  WriteComponents({{"x", value.x}, {"y", value.y}, {"z", value.z}});
}

void JsonSerializationStreamWriter::WriteVector4(Vector4 value) {
  WriteComponents({{"x", value.x}, {"y", value.y}, {"z", value.z}, {"w", value.w}});
}

void JsonSerializationStreamWriter::WriteComponents(
    std::initializer_list<std::pair<std::string_view, float>> components) {
  // Bypasses BeginRecord: the names below go straight to the writer and don't depend on
  // openObjects.
  writer.WriteObjectStart();
  for (const auto& [name, value] : components) {
    writer.WritePropertyName(name);
    WriteSingle(value);
  }
  writer.WriteObjectEnd();
}

void JsonSerializationStreamWriter::WritePresence(bool present) {
  // A present value writes itself next, so nothing is needed here. For an absent one, null
  // completes the name already written.
  if (!present) writer.Write(nullptr);
}

void JsonSerializationStreamWriter::WriteObject(const SerializableObject* object) {
  if (!object) return writer.Write(nullptr);
  // Registered before the fields are visited, so a cycle ends in a reference. Numbers start at 0
  // and belong to this writer.
  const auto [entry, isNew] = numbers.emplace(object, int32_t(numbers.size()));
  BeginRecord();
  writer.WritePropertyName("Ref_id");
  // "!0" marks the one place where object 0 is written out; later mentions are "#0" with no
  // fields.
  writer.Write((isNew ? "!" : "#") + std::to_string(entry->second));
  if (isNew) {
    writer.WritePropertyName("ClassType");
    writer.Write(object->ClassName());
    StateFields fields(*this);
    const_cast<SerializableObject*>(object)->VisitFields(fields);  // writing changes nothing
  }
  EndRecord();
}

void JsonSerializationStreamWriter::BeginRecord() {
  writer.WriteObjectStart();
  ++openObjects;
}

void JsonSerializationStreamWriter::EndRecord() {
  writer.WriteObjectEnd();
  --openObjects;
}

namespace {

void WriteNode(const FEStateCollector::Node& node, const FEStateCollector::CollectedData& match,
               JsonSerializationStreamWriter& writer) {
  // An index of 0 or more marks a leaf, whose children are not looked at; a negative one marks an
  // inner node.
  if (node.state >= 0) {
    StateFields fields(writer);
    match.states[size_t(node.state)]->VisitFields(fields);
    return;
  }
  writer.BeginRecord();
  for (const FEStateCollector::Node& child : node.children) {
    // The record opened above makes openObjects positive, so the title is written. The root gets
    // no name.
    writer.SetNameOfFieldThatWillBeWrittenNext(child.title);
    WriteNode(child, match, writer);
  }
  writer.EndRecord();
}

}  // namespace

std::string ToJson(const FEStateCollector::CollectedData& match) {
  std::string text;
  JsonSerializationStreamWriter writer(text);
  WriteNode(match.root, match, writer);
  return text;
}

}  // namespace football
