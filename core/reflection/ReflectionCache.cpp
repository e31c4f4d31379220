/*
 * Answers questions about the registered types. The list queries scan base::AllTypes anew on each
 * call and return pointers to the descriptions, in list order; those for types share TypesWhere,
 * which copies what meets a condition. TypeDefinition splits a full name into namespace and name
 * without looking up a type.
 */
#include "core/reflection/ReflectionCache.h"

#include <algorithm>

#include "core/QvLog.h"
#include "core/reflection/TypeExtensions.h"

namespace core {
namespace {

template <class Condition>
std::vector<const base::Type*> TypesWhere(Condition condition) {
  std::vector<const base::Type*> found;
  std::copy_if(base::AllTypes().begin(), base::AllTypes().end(), std::back_inserter(found),
               [&](const base::Type* type) { return condition(*type); });
  return found;
}

// The type's own mark is enough. With `inherit` the search climbs until a base has the mark or
// there is no further base.
bool HasMark(const base::Type& type, std::string_view mark, bool inherit) {
  if (type.HasMark(mark)) return true;
  return inherit && type.base && HasMark(type.base(), mark, true);
}

}  // namespace

const base::Type* ReflectionCache::GetType(std::string_view fullClassName, bool showError) {
  const base::Type* type = base::FindType(fullClassName);
  if (!type && showError) QvLog::FatalError("Type not found: " + std::string(fullClassName));
  return type;
}

std::vector<const base::Type*> ReflectionCache::GetTypesDerivedFrom(const base::Type& parentType,
                                                                    bool includeAbstract) {
  return TypesWhere([&](const base::Type& type) {
    return type.id != parentType.id && type.Is(parentType) && (includeAbstract || type.create);
  });
}

std::vector<const base::Type*> ReflectionCache::GetTypesDerivedFromGeneric(std::string_view definition,
                                                                           bool includeAbstract) {
  return TypesWhere([&](const base::Type& type) {
    // Unlike GetTypesDerivedFrom, this doesn't leave out the class that `definition` names, since
    // the test begins with the type itself and not with its base.
    return (includeAbstract || type.create) && TypeExtensions::IsSubclassOfGenericType(type, definition);
  });
}

std::vector<const base::Type*> ReflectionCache::GetTypesWithAttribute(std::string_view mark, bool inherit) {
  return TypesWhere([&](const base::Type& type) { return HasMark(type, mark, inherit); });
}

std::vector<const base::Method*> ReflectionCache::GetMethodsWithAttribute(std::string_view mark) {
  std::vector<const base::Method*> found;
  for (const base::Type* type : base::AllTypes())
    for (const base::Method& method : type->methods)
      if (std::find(method.marks.begin(), method.marks.end(), mark) != method.marks.end()) found.push_back(&method);
  return found;
}

TypeDefinition::TypeDefinition(std::string name, std::string typeNamespace)
    : name(std::move(name)), typeNamespace(std::move(typeNamespace)) {}

TypeDefinition::TypeDefinition(std::string_view fullName) {
  const size_t point = fullName.rfind('.');
  // Without a point, rfind gives npos, and npos + 1 wraps to 0. "Game.Ui.Popup" has its last point
  // at 7, so the name is "Popup" and the namespace "Game.Ui".
  name = fullName.substr(point + 1);  // all of it where there is no point
  if (point != fullName.npos) typeNamespace = fullName.substr(0, point);
}

}  // namespace core
