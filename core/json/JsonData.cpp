/*
 * Keeps a JSON value in a variant whose index is its JsonType, and reads, changes and writes it
 * recursively. Objects and arrays sit behind shared pointers, so a change made through one copy
 * shows in the others. The container methods go through AsObject and AsArray: the non-const ones
 * turn a value that is nothing yet into the container asked for, the const ones throw instead.
 * Read expects the reader on the first token of a value and leaves it on the last.
 */
#include "core/json/JsonData.h"

#include <unordered_map>

#include "base/Checked.h"
#include "base/Text.h"
#include "core/json/JsonReader.h"
#include "core/json/JsonWriter.h"

namespace core {

// The members stand in the order in which they came, and positions finds them by name. For each i,
// positions[members[i].first] is i, so a change to one needs the matching change to the other.
struct JsonData::Object {
  std::vector<Member> members;
  std::unordered_map<std::string, size_t> positions;

  void Erase(size_t position) {
    // The name is taken from the member, so this must happen before the member itself goes.
    positions.erase(members[position].first);
    members.erase(members.begin() + ptrdiff_t(position));
    // Those behind move up by one: when the first of a, b and c goes, b changes from 1 to 0 and c
    // from 2 to 1. Removal therefore takes time in proportion to the members behind.
    for (size_t i = position; i < members.size(); ++i) --positions[members[i].first];
  }
};

namespace {

template <class Held, class Value>
const Held& Get(const Value& value, const char* kind) {
  if (const auto* held = std::get_if<Held>(&value)) return *held;
  throw base::InvalidOperationException(std::string("JsonData instance doesn't hold ") + kind);
}

JsonData ReadScalar(const JsonReader& reader) {
  switch (reader.Token()) {
    case JsonToken::Boolean: return std::get<bool>(reader.Value());
    case JsonToken::Int: return std::get<int32_t>(reader.Value());
    case JsonToken::Long:
      if (const auto* number = std::get_if<int64_t>(&reader.Value())) return *number;
      throw base::InvalidCastException();  // only unsigned numbers hold it
    case JsonToken::Double: return std::get<double>(reader.Value());
    case JsonToken::String: return reader.Text();
    // Null becomes a value that is nothing yet, which Write turns back into null inside a
    // container.
    default: return {};
  }
}

}  // namespace

JsonData JsonData::Read(JsonReader& reader) {
  JsonData data;
  if (reader.Token() == JsonToken::ArrayStart) {
    // Set before any element arrives, so that [] stays an empty array instead of a value that is
    // nothing yet.
    data.SetJsonType(JsonType::Array);
    while (reader.Read() && reader.Token() != JsonToken::ArrayEnd) data.Add(Read(reader));
    return data;
  }
  if (reader.Token() != JsonToken::ObjectStart) return ReadScalar(reader);

  data.SetJsonType(JsonType::Object);
  while (reader.Read() && reader.Token() != JsonToken::ObjectEnd) {
    // Copied, because the reader moves on to the value before the name is used. A repeated name
    // replaces the value but keeps its first place: {"a":1,"b":2,"a":3} gives a = 3, then b = 2.
    const std::string name(reader.Text());
    reader.Read();
    data.Set(name, Read(reader));
  }
  return data;
}

bool JsonData::GetBoolean() const { return Get<bool>(value, "a boolean"); }
double JsonData::GetDouble() const { return Get<double>(value, "a double"); }
int32_t JsonData::GetInt() const { return Get<int32_t>(value, "an int"); }
int64_t JsonData::GetLong() const { return Get<int64_t>(value, "a long"); }
const std::string& JsonData::GetString() const { return Get<std::string>(value, "a string"); }

// Containers are made anew, so copies that shared the old one keep it and no longer follow this
// value.
void JsonData::SetJsonType(JsonType type) {
  switch (type) {
    case JsonType::None: value = {}; break;
    case JsonType::Object: value = std::make_shared<Object>(); break;
    case JsonType::Array: value = std::make_shared<Array>(); break;
    case JsonType::String: value = std::string(); break;
    case JsonType::Int: value = int32_t(0); break;
    case JsonType::Long: value = int64_t(0); break;
    case JsonType::Double: value = 0.0; break;
    case JsonType::Boolean: value = false; break;
  }
}

JsonData::Object& JsonData::AsObject() {
  // Copies taken while the value was nothing don't share the container made here.
  if (Type() == JsonType::None) SetJsonType(JsonType::Object);
  // The const overload does the check and throws. Casting const away is allowed, since the Object
  // was not created as const.
  return const_cast<Object&>(std::as_const(*this).AsObject());
}

const JsonData::Object& JsonData::AsObject() const {
  if (const auto* object = std::get_if<std::shared_ptr<Object>>(&value)) return **object;
  throw base::InvalidOperationException("Instance of JsonData is not a dictionary");
}

JsonData::Array& JsonData::AsArray() {
  if (Type() == JsonType::None) SetJsonType(JsonType::Array);
  return const_cast<Array&>(std::as_const(*this).AsArray());
}

const JsonData::Array& JsonData::AsArray() const {
  if (const auto* array = std::get_if<std::shared_ptr<Array>>(&value)) return **array;
  throw base::InvalidOperationException("Instance of JsonData is not a list");
}

size_t JsonData::Count() const {
  if (IsObject()) return AsObject().members.size();
  if (IsArray()) return AsArray().size();
  throw base::InvalidOperationException("The JsonData instance has to be initialized first");
}

const JsonData& JsonData::operator[](int position) const {
  if (IsObject()) return base::At(AsObject().members, position).second;
  return base::At(AsArray(), position);
}

void JsonData::RemoveAt(int position) {
  (void)(*this)[position];  // throws where there is none
  // Neither way of erasing checks the position, so both rely on the access above.
  if (IsObject())
    AsObject().Erase(size_t(position));
  else
    AsArray().erase(AsArray().begin() + position);
}

// Empties the shared container itself, so copies are emptied too. A value that is nothing yet
// becomes an empty array.
void JsonData::Clear() {
  if (IsObject())
    AsObject() = {};
  else
    AsArray().clear();
}

// Asking makes no object: on a value that is nothing yet this throws, whereas Remove turns it into
// an empty object and returns false.
bool JsonData::ContainsKey(std::string_view name) const { return AsObject().positions.contains(std::string(name)); }

const JsonData& JsonData::operator[](std::string_view name) const {
  const Object& object = AsObject();
  return object.members[base::Get(object.positions, std::string(name))].second;
}

void JsonData::Set(std::string_view name, JsonData member) {
  Object& object = AsObject();
  // The position offered is the one a new member gets at the end. For an existing name try_emplace
  // ignores it and returns the stored entry.
  const auto [position, isNew] = object.positions.try_emplace(std::string(name), object.members.size());
  if (isNew)
    object.members.emplace_back(name, std::move(member));
  else
    object.members[position->second].second = std::move(member);
}

bool JsonData::Remove(std::string_view name) {
  Object& object = AsObject();
  const auto position = object.positions.find(std::string(name));
  if (position == object.positions.end()) return false;
  object.Erase(position->second);
  return true;
}

const std::vector<JsonData::Member>& JsonData::Members() const { return AsObject().members; }

void JsonData::Add(JsonData element) { AsArray().push_back(std::move(element)); }

void JsonData::Insert(int position, JsonData element) {
  Array& array = AsArray();
  // The position may equal the size, which appends: an array of two takes 0 to 2.
  if (position < 0 || size_t(position) > array.size()) throw base::ArgumentOutOfRangeException("index");
  array.insert(array.begin() + position, std::move(element));
}

void JsonData::Set(int position, JsonData element) {
  // In an object only the value is replaced. The name stays, so positions needs no change.
  if (IsObject())
    base::At(AsObject().members, position).second = std::move(element);
  else
    base::At(AsArray(), position) = std::move(element);
}

const std::vector<JsonData>& JsonData::Elements() const { return AsArray(); }

std::string JsonData::ToJson() const {
  JsonWriter writer;
  ToJson(writer);
  return writer.ToString();
}

void JsonData::ToJson(JsonWriter& writer) const {
  // Must be caught here, as Write would give null. Nested values go straight to Write, so a member
  // that is nothing yet comes out as {"a":null} and not as a name without a value.
  if (Type() == JsonType::None) return;
  // The writer may be the caller's, so its validation is off for this value only and then set back
  // to what it was.
  const bool validated = writer.Validate();
  writer.SetValidate(false);
  Write(writer);
  writer.SetValidate(validated);
}

void JsonData::Write(JsonWriter& writer) const {
  switch (Type()) {
    case JsonType::None: writer.Write(nullptr); break;
    case JsonType::String: writer.Write(GetString()); break;
    case JsonType::Int: writer.Write(GetInt()); break;
    case JsonType::Long: writer.Write(GetLong()); break;
    case JsonType::Double: writer.Write(GetDouble()); break;
    case JsonType::Boolean: writer.Write(GetBoolean()); break;
    case JsonType::Array:
      writer.WriteArrayStart();
      for (const JsonData& element : Elements()) element.Write(writer);
      writer.WriteArrayEnd();
      break;
    case JsonType::Object:
      writer.WriteObjectStart();
      for (const auto& [name, member] : Members()) {
        writer.WritePropertyName(name);
        member.Write(writer);
      }
      writer.WriteObjectEnd();
      break;
  }
}

std::string JsonData::ToString() const {
  switch (Type()) {
    case JsonType::Object: return "JsonData object";
    case JsonType::Array: return "JsonData array";
    case JsonType::String: return GetString();
    case JsonType::Int: return std::to_string(GetInt());
    case JsonType::Long: return std::to_string(GetLong());
    case JsonType::Double: return base::ToText(GetDouble());
    case JsonType::Boolean: return GetBoolean() ? "True" : "False";
    default: return "Uninitialized JsonData";
  }
}

bool operator==(const JsonData& a, const JsonData& b) {
  // The int is widened, so Int 2 equals Long 2. Doubles get no such treatment: Int 2 and Double
  // 2.0 differ.
  if (a.IsInt() && b.IsLong()) return a.GetInt() == b.GetLong();
  if (a.IsLong() && b.IsInt()) return b == a;
  // Different alternatives are unequal, and shared pointers compare by address. Two values that
  // are nothing yet are equal.
  return a.value == b.value;
}

}  // namespace core
