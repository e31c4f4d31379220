/*
 * Walks a value by its type's description and passes it to the writer token by token. WriteValue
 * is the hub: it picks the form for a type, and the functions for pointers, containers and objects
 * come back to it for what they hold. Objects go through WriteMember, which may leave a member out
 * or put a type hint before it. The depth handed down counts JSON levels.
 */
#include "core/json/JsonSerializer.h"

#include "base/BoxedValue.h"
#include "core/json/JsonConversion.h"
#include "core/json/JsonData.h"
#include "core/json/JsonException.h"
#include "core/json/JsonWriter.h"

namespace core {

using base::Type;
using base::TypeKind;

namespace {

// Empty means a JsonData of type None or a null target. A type without a target function is never
// empty here, so a marked string is written even when it has no characters.
bool IsOmitted(const PropertyMetadata& property, const void* value) {
  const Type& type = *property.type->type;
  const bool isEmpty = property.type->isDynamic ? static_cast<const JsonData*>(value)->Type() == JsonType::None
                                                : type.target && !type.target(value);
  return isEmpty && property.member.member->HasMark(OmittedWhenEmpty);
}

}  // namespace

void JsonSerializer::WriteValue(const TypeMetadata& metadata, const void* value, int depth) {
  const Type& type = *metadata.type;
  // Objects that point back to themselves end here instead of recursing without bound.
  if (depth > MaxDepth)
    throw JsonException("Max allowed object depth reached while trying to export from type " + TypeName(type));
  // Comes before all other forms, so an exporter replaces even the built-in ones and receives a
  // pointer as it is, null or not.
  if (metadata.exporter) return metadata.exporter(value, writer);
  if (metadata.isDynamic) {
    const auto& data = *static_cast<const JsonData*>(value);
    // Inside a container something must be written, as the name or the place in the array is
    // already taken.
    if (depth > 0 && data.Type() == JsonType::None) return writer.Write(nullptr);
    return data.ToJson(writer);
  }

  switch (type.kind) {
    case TypeKind::Boolean: return writer.Write(type.toInteger(value) != 0);
    case TypeKind::Integer:
    case TypeKind::Enumeration:
      // The cast selects the writer's unsigned form, so a number with its top bit set isn't
      // printed as negative.
      if (type.isUnsigned) return writer.Write(uint64_t(type.toInteger(value)));
      return writer.Write(type.toInteger(value));
    case TypeKind::Real: return writer.Write(type.toReal(value));
    case TypeKind::Text: return writer.Write(*static_cast<const std::string*>(value));
    case TypeKind::Optional:
    case TypeKind::Pointer: return WriteTarget(metadata, value, depth);
    case TypeKind::List: return WriteList(metadata, value, depth);
    case TypeKind::Set:
    case TypeKind::Map: return WriteVisited(metadata, value, depth);
    case TypeKind::Object: return WriteObject(metadata, value, depth);
    case TypeKind::Opaque: throw JsonException("No JSON form is known for type " + TypeName(type));
  }
}

void JsonSerializer::WriteTarget(const TypeMetadata& pointer, const void* value, int depth) {
  const Type& type = *pointer.type;
  void* target = type.target(value);
  if (!target) return writer.Write(nullptr);

  // The run-time type decides, so that members which only a derived class describes are written
  // too. The target goes in by address, so the call can set it to match that type.
  const Type* actual = type.actual ? type.actual(value, &target) : pointer.element->type;
  // The depth stays the same, because a pointer adds no level to the JSON.
  WriteValue(actual == pointer.element->type ? *pointer.element : cache.Get(*actual), target, depth);
}

void JsonSerializer::WriteList(const TypeMetadata& list, const void* value, int depth) {
  void* const elements = const_cast<void*>(value);  // read only
  writer.WriteArrayStart();
  for (size_t i = 0; i < list.type->count(value); ++i) WriteValue(*list.element, list.type->at(elements, i), depth + 1);
  writer.WriteArrayEnd();
}

void JsonSerializer::WriteVisited(const TypeMetadata& container, const void* value, int depth) {
  // The visitors are lambdas without captures, so all that they need travels through the context
  // pointer. This lives on the stack and is valid only during the visit.
  struct Visit {
    JsonSerializer& self;
    const TypeMetadata& container;
    int depth;
  } visit{*this, container, depth + 1};

  if (container.type->kind == TypeKind::Set) {
    writer.WriteArrayStart();
    container.type->visit(value, &visit, [](void* context, const void* element, const void*) {
      const auto& [self, set, depth] = *static_cast<Visit*>(context);
      self.WriteValue(*set.element, element, depth);
    });
    return writer.WriteArrayEnd();
  }

  writer.WriteObjectStart();
  container.type->visit(value, &visit, [](void* context, const void* key, const void* element) {
    const auto& [self, map, depth] = *static_cast<Visit*>(context);
    // A JSON name must be a string, so keys go through KeyText and not through WriteValue; an
    // exporter in the key's metadata isn't used.
    self.writer.WritePropertyName(KeyText(*map.key->type, key));
    self.WriteValue(*map.element, element, depth);
  });
  writer.WriteObjectEnd();
}

void JsonSerializer::WriteObject(const TypeMetadata& type, const void* object, int depth) {
  writer.WriteObjectStart();
  for (const PropertyMetadata& property : type.members) {
    if (!property.isWritten) continue;
    if (property.isField) {
      WriteMember(property, property.member.Address(const_cast<void*>(object)), depth + 1);
      continue;
    }
    // A field is read where it lies, but a property's getter needs somewhere to put its result.
    // The box provides that storage until the member is written.
    const base::BoxedValue value(*property.type->type);
    property.member.Get(object, value.Address());
    WriteMember(property, value.Address(), depth + 1);
  }
  writer.WriteObjectEnd();
}

void JsonSerializer::WriteMember(const PropertyMetadata& property, const void* value, int depth) {
  // Must come before any name is written: the writer refuses to close an object whose last name
  // has no value.
  if (IsOmitted(property, value)) return;
  const Type& type = *property.type->type;
  void* target = nullptr;
  // The hint goes first, so that a reader knows the type before it meets the value: a member Shape
  // that holds a Circle gives "__TypeOf__Shape":"Circle","Shape":{...}. When no actual type is
  // returned, there is no hint.
  if (writesTypeHints && property.hasTypeHint && type.actual)
    if (const Type* actual = type.actual(value, &target)) {
      writer.WritePropertyName(std::string(TypeHintPrefix).append(property.name));
      writer.Write(actual->name);
    }
  writer.WritePropertyName(property.name);
  WriteValue(*property.type, value, depth);
}

}  // namespace core
