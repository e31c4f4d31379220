/*
 * Finds members and methods of described objects by name, and reads, writes or calls them at
 * addresses adjusted for the base that declares them. VisitMembers walks from a type up through
 * its bases; Find and the listing methods filter what it hands out, and Get and Set work on what
 * Find returns. Set passes values through ConvertToIfPossible, which shares Converted with
 * ImplicitConversion: described conversions come first, then the upcast of a pointer. Call
 * converts nothing.
 */
#include "core/reflection/ReflectionHelper.h"

#include <algorithm>

namespace core {
namespace {

using base::FoundMember;
using base::Type;
using base::Value;

// Calls `visit(member)` for the members of the type and of its bases, the nearest first.
template <class Visit>
void VisitMembers(const Type& start, const Type* end, Visit visit) {
  // The distance from the start of the object to the part that declares the member. With base
  // offsets of 16 and then 8, the members of the three levels get 0, 16 and 24.
  ptrdiff_t offset = 0;
  // `end` is compared by address and its own members aren't visited. Null, or a type that isn't
  // among the bases, lets the walk go on to the root.
  for (const Type* type = &start; type && type != end; type = type->base ? &type->base() : nullptr) {
    for (const base::Member& member : type->members) visit(FoundMember{&member, offset});
    offset += type->baseOffset;
  }
}

// A pointer to an object as one to its base. None where it is no such object.
Value Upcast(const Value& value, const Type& target) {
  if (!target.reset || !value.GetType().actual) return {};
  void* object = nullptr;
  const Type* const actual = value.GetType().actual(value.Address(), &object);
  if (!actual || !actual->Is(target.element())) return {};
  // The aliasing constructor points at the object while owning a heap copy of the value, so the
  // result doesn't depend on how long the caller's value lives.
  const std::shared_ptr<void> shared(std::make_shared<Value>(value), object);  // the value holds the object
  return Value::Make(target, [&](void* made) { target.reset(made, shared, *actual); });
}

// None where there is no such conversion.
Value Converted(const Value& value, const Type& target) {
  for (const Type::Conversion& conversion : value.GetType().conversions)
    if (conversion.to().id == target.id)
      return Value::Make(target, [&](void* made) { conversion.convert(value.Address(), made); });
  return Upcast(value, target);
}

}  // namespace

MissingFieldException::MissingFieldException(const Type& type, std::string_view member)
    : Exception("MissingFieldException", "Field '" + type.name + "." + std::string(member) + "' not found.", {}) {}

MissingMethodException::MissingMethodException(const Type& type, std::string_view method)
    : Exception("MissingMethodException", "Method '" + type.name + "." + std::string(method) + "' not found.", {}) {}

FoundMember ReflectionHelper::Find(const Type& type, std::string_view name, Kind kind, BindingFlags flags) {
  FoundMember found;
  VisitMembers(type, nullptr, [&](const FoundMember& each) {
    if (each.member->name != name || !Admits(flags, *each.member)) return;
    const bool isProperty = each.member->IsProperty();
    if (kind != Kind::Any && isProperty != (kind == Kind::Property)) return;
    // The first match is the nearest and is kept, except that a property replaces a field even
    // from further up: with a field X in the type and a property X in its base, Kind::Any gives
    // the property.
    if (!found || (isProperty && !found.member->IsProperty())) found = each;
  });
  return found;
}

Value ReflectionHelper::Get(Object object, std::string_view name, Kind kind, BindingFlags flags) {
  const FoundMember member = Find(object.type, name, kind, flags);
  if (!member) throw MissingFieldException(object.type, name);
  return Value::Of(member, object.address);
}

void ReflectionHelper::Set(Object object, std::string_view name, Kind kind, const Value& value, BindingFlags flags) {
  const FoundMember member = Find(object.type, name, kind, flags);
  if (!member) throw MissingFieldException(object.type, name);
  if (!member.member->set) throw base::ArgumentException("Set Method not found for '" + std::string(name) + "'");
  // ConvertToIfPossible gives the value back unchanged when nothing fits, so the type must be
  // compared before a bare address goes to the setter. `fitting` also keeps a converted value
  // alive during that call.
  const Value fitting = ConvertToIfPossible(value, member.member->type());
  if (fitting.GetType().id != member.member->type().id) throw base::InvalidCastException();
  member.Set(object.address, fitting.Address());
}

Value ReflectionHelper::Call(Object object, std::string_view name, const std::vector<Value>& parameters) {
  const auto takesThese = [&](const base::Method& method) {
    return method.name == name &&
           std::equal(parameters.begin(), parameters.end(), method.parameters.begin(), method.parameters.end(),
                      [](const Value& value, base::TypeGetter type) { return value.GetType().id == type().id; });
  };
  char* address = static_cast<char*>(object.address);
  for (const Type* type = &object.type; type; type = type->base ? &type->base() : nullptr) {
    for (const base::Method& method : type->methods)
      if (takesThese(method)) return method.call(address, parameters.data());
    // Keeps the address in step with the type, because a method is called on the part of the
    // object that belongs to its class.
    address += type->baseOffset;
  }
  throw MissingMethodException(object.type, name);
}

// Takes the first registered instance that has a `create`, as InstantiateGeneric calls that
// without testing it.
const Type& ReflectionHelper::FindGeneric(std::string_view definition, const Type& argument) {
  for (const Type* type : base::AllTypes())
    if (type->genericDefinition == definition && type->genericArgument().id == argument.id && type->create)
      return *type;
  throw base::ArgumentException("No " + std::string(definition) + " is registered for " + argument.name);
}

FoundMember ReflectionHelper::GetFieldRecursive(const Type& type, std::string_view name, BindingFlags flags) {
  return Find(type, name, Kind::Field, flags);
}

std::vector<FoundMember> ReflectionHelper::GetAllFields(const Type& type, BindingFlags flags) {
  std::vector<FoundMember> fields;
  VisitMembers(type, nullptr, [&](const FoundMember& each) {
    if (!each.member->IsProperty() && Admits(flags, *each.member)) fields.push_back(each);
  });
  return fields;
}

std::vector<FoundMember> ReflectionHelper::GetSpecificProperties(const Type& fromDerivedType, const Type* toBaseType,
                                                                 bool addNonPublic) {
  std::vector<FoundMember> properties;
  const BindingFlags flags = addNonPublic ? BindingFlags::All : BindingFlags::Public;
  VisitMembers(fromDerivedType, toBaseType, [&](const FoundMember& each) {
    if (each.member->IsProperty() && Admits(flags, *each.member)) properties.push_back(each);
  });
  return properties;
}

// Stricter than ConvertToIfPossible: an integer becomes a float here only if its type describes
// that conversion.
Value ReflectionHelper::ImplicitConversion(const Value& value, const Type& typeToConvertInto) {
  if (!value) throw base::ArgumentNullException("value");
  if (value.GetType().id == typeToConvertInto.id) return value;
  if (Value converted = Converted(value, typeToConvertInto)) return converted;
  throw base::InvalidOperationException("No conversion from " + value.GetType().name + " to " + typeToConvertInto.name);
}

Value ReflectionHelper::ConvertToIfPossible(const Value& value, const Type& toType) {
  if (!value || value.GetType().id == toType.id) return value;
  const Type& from = value.GetType();
  // Integers of two bytes or more go to float directly, before any described conversion is looked
  // for; smaller ones depend on Converted. Large numbers are rounded: 16777217 becomes 16777216.
  if (toType.id == typeid(float) && from.kind == base::TypeKind::Integer && from.size > 1)
    return float(from.toReal(value.Address()));
  const Value converted = Converted(value, toType);
  return converted ? converted : value;
}

}  // namespace core
