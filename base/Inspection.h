#pragma once

#include <functional>
#include <string>
#include <vector>

#include "base/Type.h"

// What editors of described objects share, whatever they are drawn with.
namespace base {

using ValueVisitor = std::function<bool(void* value)>;  // whether it has changed the value

// Hands over a member's value: a field itself, and of a property a copy, which is set again when it was changed. Says
// whether the object has changed.
bool VisitMember(const FoundMember& found, void* object, const ValueVisitor& visitor);

// "True", "12", "0.5", the name of an enumeration's value; of all but plain values the name of their type.
std::string TextOf(const Type& type, const void* value);

// What an enumeration can be, from the lowest value to the highest.
std::vector<Type::Name> ChoicesOf(const Type& enumeration);
int32_t ChoiceIndex(const std::vector<Type::Name>& choices, int64_t value);  // -1: none of them
std::vector<std::string> NamesOf(const std::vector<Type::Name>& choices);

}  // namespace base
