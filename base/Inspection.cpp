/*
 * Lets editors read, change and print values through their type descriptions. VisitMember passes a
 * visitor the address of a value, and TextOf turns such a value into text. ChoicesOf gives the
 * sorted list on which ChoiceIndex and NamesOf work, so an index fits both.
 */
#include "base/Inspection.h"

#include <algorithm>

#include "base/BoxedValue.h"
#include "base/Text.h"

namespace base {

bool VisitMember(const FoundMember& found, void* object, const ValueVisitor& visitor) {
  const Member& member = *found.member;
  if (!member.IsProperty()) return visitor(found.Address(object));
  if (!member.type().construct || !member.get) return false;
  const BoxedValue value(member.type());
  found.Get(object, value.Address());
  // A property without a setter is still shown, but a change to its copy is dropped and reported
  // as none.
  if (!visitor(value.Address()) || !member.set) return false;
  found.Set(object, value.Address());
  return true;
}

std::vector<Type::Name> ChoicesOf(const Type& enumeration) {
  std::vector<Type::Name> choices = enumeration.names;
  // Stable, so of two names for one value the first declared stays first, and ChoiceIndex finds
  // that one.
  std::ranges::stable_sort(choices, {}, &Type::Name::value);
  return choices;
}

int32_t ChoiceIndex(const std::vector<Type::Name>& choices, int64_t value) {
  const auto found = std::ranges::find(choices, value, &Type::Name::value);
  return found == choices.end() ? -1 : int32_t(found - choices.begin());
}

std::vector<std::string> NamesOf(const std::vector<Type::Name>& choices) {
  std::vector<std::string> names;
  for (const Type::Name& choice : choices) names.emplace_back(choice.name);
  return names;
}

std::string TextOf(const Type& type, const void* value) {
  switch (type.kind) {
    case TypeKind::Text: return *static_cast<const std::string*>(value);
    case TypeKind::Boolean: return *static_cast<const bool*>(value) ? "True" : "False";
    case TypeKind::Integer: return std::to_string(type.toInteger(value));
    case TypeKind::Real:
      // A float is not widened first: 0.1f as a double is 0.100000001490116.
      return type.id == typeid(float) ? ToText(*static_cast<const float*>(value)) : ToText(type.toReal(value));
    case TypeKind::Enumeration: {
      const int64_t number = type.toInteger(value);
      for (const auto& each : type.names)
        if (each.value == number) return std::string(each.name);
      return std::to_string(number);
    }
    default: return type.name;
  }
}

}  // namespace base
