#pragma once

#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "base/Describe.h"

namespace core {

// The types that the rooms of the game have registered (base::RegisterTypes), by name, base and mark.
class ReflectionCache {
 public:
  static std::span<const base::Type* const> AllTypes() { return base::AllTypes(); }

  // Null where there is none; `showError` reports that as a fatal error.
  static const base::Type* GetType(std::string_view fullClassName, bool showError);

  // In the order of their registration, without the parent itself. Abstract types are those that can't be created.
  static std::vector<const base::Type*> GetTypesDerivedFrom(const base::Type& parentType, bool includeAbstract);
  template <class T>
  static std::vector<const base::Type*> GetTypesDerivedFrom(bool includeAbstract) {
    return GetTypesDerivedFrom(base::TypeOf<T>(), includeAbstract);
  }

  // Those of a template, and what derives from them.
  static std::vector<const base::Type*> GetTypesDerivedFromGeneric(std::string_view definition, bool includeAbstract);

  // With `inherit`, a base's mark counts as well.
  static std::vector<const base::Type*> GetTypesWithAttribute(std::string_view mark, bool inherit);
  static std::vector<const base::Method*> GetMethodsWithAttribute(std::string_view mark);
};

// A type's name, which it may go by before there is such a type.
struct TypeDefinition {
  std::string name;
  std::string typeNamespace;  // what stands before the last point

  TypeDefinition() = default;
  TypeDefinition(std::string name, std::string typeNamespace);
  TypeDefinition(std::string_view fullName);
  TypeDefinition(const base::Type& type) : TypeDefinition(std::string_view(type.name)) {}

  std::string FullName() const { return typeNamespace.empty() ? name : typeNamespace + "." + name; }
  bool IsNull() const { return name.empty(); }

  friend bool operator==(const TypeDefinition&, const TypeDefinition&) = default;
};

}  // namespace core
