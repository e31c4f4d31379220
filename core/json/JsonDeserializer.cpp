/*
 * Reads JSON into values whose types are known only through metadata. ReadValue picks the way by
 * type and token, and the methods below it call it again for elements, entries and members; each
 * value is left with the reader on its last token. The flag populates travels along and decides
 * whether existing content is filled further or replaced. Type hints are queued when their names
 * turn up among the members and are used up, in the same order, by the marked members that follow.
 */
#include "core/json/JsonDeserializer.h"

#include "base/BoxedValue.h"
#include "core/json/JsonConversion.h"
#include "core/json/JsonData.h"
#include "core/json/JsonException.h"
#include "core/json/JsonSerializer.h"

namespace core {
namespace {

using base::Type;
using base::TypeKind;

// Indexed by the token's number in ReadScalar, so the order must follow JsonToken.
constexpr std::string_view TokenNames[] = {"None", "ObjectStart", "PropertyName", "ObjectEnd", "ArrayStart", "ArrayEnd",
                                           "Int",  "Long",        "Double",       "String",    "Boolean",    "Null"};

// Whether reading into a value of this kind may keep some of what it holds.
bool CanBeFilled(TypeKind kind) {
  return kind == TypeKind::Object || kind == TypeKind::Map || kind == TypeKind::Optional || kind == TypeKind::Pointer;
}

// To be called within a catch block, whose exception goes along as the cause. Nested members each
// add a layer, so the outermost message names the outermost field.
[[noreturn]] void FailOnField(std::string_view name) {
  throw JsonException("Failed parsing on field " + std::string(name), base::Exception::Current());
}

// A new object in an empty pointer or optional.
void* Emplace(const TypeMetadata& pointer, void* value) {
  const Type& type = *pointer.type;
  const Type& target = *pointer.element->type;
  // Types that can build their content in place do so. The others need an object created by the
  // target type and handed over through reset.
  if (type.emplace) return type.emplace(value);
  if (!type.reset || !target.create) throw JsonException("Can't make an instance of type " + TypeName(target));
  type.reset(value, target.create(), target);
  return type.target(value);
}

}  // namespace

void JsonDeserializer::Read(const Type& type, void* value, bool populates) {
  reader.Read();
  ReadValue(cache.Get(type), value, populates);
}

void JsonDeserializer::ReadValue(const TypeMetadata& type, void* value, bool populates) {
  // Comes before the test for null, because JsonData takes null as well and moves the reader
  // itself.
  if (type.isDynamic) {
    *static_cast<JsonData*>(value) = JsonData::Read(reader);
    return;
  }
  // Comes before ReadTarget, so that null empties a pointer instead of making a new object in it.
  if (reader.Token() == JsonToken::Null) return ReadNull(type, value);
  if (type.type->target) return ReadTarget(type, value, populates);

  if (reader.Token() == JsonToken::ObjectStart) return ReadObject(type, value, populates);
  if (reader.Token() == JsonToken::ArrayStart) return ReadArray(type, value);
  ReadScalar(type, value);
}

void JsonDeserializer::ReadNewValue(const TypeMetadata& type, void* value) {
  // Without this, members that the text doesn't name would keep what an earlier value left there,
  // as when a key occurs twice in a map.
  if (type.type->kind == TypeKind::Object && type.type->renew) type.type->renew(value);
  ReadValue(type, value, false);
}

void JsonDeserializer::ReadNull(const TypeMetadata& metadata, void* value) {
  const Type& type = *metadata.type;
  // Null gives such types their renewed state, for instance an empty text. For the rest it is an
  // error, so a missing number isn't silently taken for some value.
  const bool canBeNothing = type.clear || type.kind == TypeKind::Text || type.kind == TypeKind::Object;
  if (!canBeNothing || !type.renew) throw JsonException("Can't assign null to an instance of type " + TypeName(type));
  type.renew(value);
}

void JsonDeserializer::ReadScalar(const TypeMetadata& type, void* value) {
  const JsonScalar& scalar = reader.Value();
  if (!type.importers.empty()) {
    // Importers are keyed by the alternative the scalar holds. One registered for texts isn't
    // asked about a number, which goes on to Convert.
    const auto importer = type.importers.find(scalar.index());
    if (importer != type.importers.end()) return importer->second(scalar, value);
  }
  if (Convert(scalar, *type.type, value)) return;
  throw JsonException("Can't assign value '" + ScalarText(scalar) + "' (type " +
                      std::string(TokenNames[size_t(reader.Token())]) + ") to type " + TypeName(*type.type));
}

void JsonDeserializer::ReadTarget(const TypeMetadata& pointer, void* value, bool populates) {
  // When not populating, a new object is made even if the pointer holds one, so others who share
  // the old one don't see it change.
  void* target = populates ? pointer.type->target(value) : nullptr;
  if (!target) return ReadValue(*pointer.element, Emplace(pointer, value), false);

  // The object may be of a derived type. Its metadata is used then, so that its own members are
  // found, and actual gets target's address to adjust it to that type.
  const Type* actual = pointer.type->actual ? pointer.type->actual(value, &target) : pointer.element->type;
  ReadValue(actual == pointer.element->type ? *pointer.element : cache.Get(*actual), target, true);
}

void JsonDeserializer::ReadArray(const TypeMetadata& metadata, void* value) {
  const Type& type = *metadata.type;
  const bool isSet = type.kind == TypeKind::Set;
  if (!isSet && !type.append) throw JsonException("Type " + TypeName(type) + " can't act as an array");

  // Lists and sets are replaced even when populating, unlike maps. The check above comes first, so
  // a refused type loses nothing.
  type.clear(value);
  while (reader.Read() && reader.Token() != JsonToken::ArrayEnd) {
    if (!isSet) {
      ReadValue(*metadata.element, type.append(value), false);
      continue;
    }
    // An element is read completely before it goes in, because a set places it by its value. Lists
    // read straight into the appended element.
    const base::BoxedValue element(*metadata.element->type);
    ReadValue(*metadata.element, element.Address(), false);
    type.insert(value, element.Address());
  }
}

void JsonDeserializer::ReadObject(const TypeMetadata& type, void* object, bool populates) {
  if (type.type->kind == TypeKind::Map) return ReadEntries(type, object, populates);
  if (type.type->kind != TypeKind::Object)
    throw JsonException("Type " + TypeName(*type.type) + " can't act as an object");

  size_t next = 0;  // texts mostly name the members in their order
  while (reader.Read() && reader.Token() != JsonToken::ObjectEnd) {
    const std::string_view name = reader.Text();
    // With members a, b and c, a text naming a and then c expects b at 1, finds c at 2 through the
    // table and goes on at 3. There the size check sends a further name to the table too.
    if (next >= type.members.size() || type.members[next].name != name) {
      const auto position = type.positions.find(name);
      if (position == type.positions.end()) {
        ReadUnknownMember(type);
        continue;
      }
      next = position->second;
    }
    const PropertyMetadata& member = type.members[next++];
    reader.Read();
    try {
      ReadMember(member, object, populates);
    } catch (...) {
      FailOnField(member.name);
    }
  }
}

void JsonDeserializer::ReadEntries(const TypeMetadata& map, void* value, bool populates) {
  const base::BoxedValue key(*map.key->type);
  // When populating, entries that the text doesn't name stay.
  if (!populates) map.type->clear(value);
  while (reader.Read() && reader.Token() != JsonToken::ObjectEnd) {
    // Copied, as the name is still needed for the message after the reader has moved on.
    const std::string name(reader.Text());
    if (!ParseKey(name, *map.key->type, key.Address()))
      throw JsonException("Can't get key " + name + " as a key in dictionary.");

    void* const entry = map.type->insert(value, key.Address());
    reader.Read();
    try {
      populates ? ReadValue(*map.element, entry, true) : ReadNewValue(*map.element, entry);
    } catch (...) {
      FailOnField(name);
    }
  }
}

void JsonDeserializer::ReadMember(const PropertyMetadata& member, void* object, bool populates) {
  // Fields are read in place. Other members are read into a box and then handed to their setter.
  if (member.isField) return ReadMemberValue(member, member.member.Address(object), populates);

  const base::BoxedValue value(*member.type->type);
  // The box must start from the old value where part of it may stay: with a = 1 and b = 2, the
  // text {"a":5} would otherwise lose b. For other kinds the getter isn't called.
  if (populates && CanBeFilled(member.type->type->kind)) member.member.Get(object, value.Address());
  ReadMemberValue(member, value.Address(), populates);
  // Without a setter the value has still been read, which brings the reader past it.
  if (member.member.member->set) member.member.Set(object, value.Address());
}

void JsonDeserializer::ReadMemberValue(const PropertyMetadata& member, void* value, bool populates) {
  const Type& type = *member.type->type;
  // Hints go by order, not by name: the front one belongs to the next marked member whose type can
  // be reset to another object.
  const bool takesHint = readsTypeHints && member.hasTypeHint && !typeHints.empty() && type.reset;
  if (!takesHint) return populates ? ReadValue(*member.type, value, true) : ReadNewValue(*member.type, value);

  const Type& hinted = *typeHints.front();
  // Taken off before the test for null, so that a null member uses up its hint and the next marked
  // member doesn't get it.
  typeHints.pop_front();
  if (reader.Token() == JsonToken::Null) return ReadNull(*member.type, value);
  if (!hinted.Is(type.element()) || !hinted.create)
    throw JsonException("Can't assign type " + hinted.name + " to type " + TypeName(type));

  const std::shared_ptr<void> object = hinted.create();
  type.reset(value, object, hinted);
  // Uses the object's own address and the hinted type's metadata, since a pointer to a base may
  // hold another address. The object is new, so there is nothing to populate.
  ReadValue(cache.Get(hinted), object.get(), false);
}

void JsonDeserializer::ReadUnknownMember(const TypeMetadata& type) {
  // A described member with such a name was found earlier and wins. When hints aren't read, the
  // name is treated as unknown like others.
  if (readsTypeHints && reader.Text().starts_with(TypeHintPrefix)) return ReadTypeHint();
  if (!reader.SkipNonMembers())
    throw JsonException("The type " + TypeName(*type.type) + " doesn't have the property '" +
                        std::string(reader.Text()) + "'");
  // Goes to the value and past it, so that the next Read in ReadObject finds a name or the end.
  reader.Read();
  reader.Skip();
}

void JsonDeserializer::ReadTypeHint() {
  reader.Read();
  const std::string name = ScalarText(reader.Value());
  const Type* hinted = base::FindType(name);
  if (!hinted) throw base::Exception("Failed to find type: " + name);
  typeHints.push_back(hinted);
}

}  // namespace core
