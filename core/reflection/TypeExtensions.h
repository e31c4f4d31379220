#pragma once

#include <algorithm>
#include <string>
#include <string_view>
#include <vector>

#include "base/Type.h"

namespace core {

// Questions to described types, and lists of one type as lists of another.
struct TypeExtensions {
  static bool IsSameType(const base::Type& child, const base::Type& baseClass) { return child.Is(baseClass); }

  // Whether the type or one of its bases is an instance of the template, or the class itself where it is none.
  static bool IsSubclassOfGenericType(const base::Type& child, std::string_view genericType) {
    for (const base::Type* step = &child; step; step = step->base ? &step->base() : nullptr)
      if ((step->genericDefinition.empty() ? step->name : step->genericDefinition) == genericType) return true;
    return false;
  }

  // "Player", "Property_1_Player"
  static std::string GetFullGenericName(const base::Type& type) {
    if (type.genericDefinition.empty()) return type.name.empty() ? base::ShortName(type.id) : type.name;
    return std::string(type.genericDefinition) + "_1_" + GetFullGenericName(type.genericArgument());
  }

  template <class List, class Convert>
  static auto CastEx(const List& list, Convert convert) {
    std::vector<decltype(convert(*std::begin(list)))> converted;
    converted.reserve(std::size(list));
    for (const auto& element : list) converted.push_back(convert(element));
    return converted;
  }

  // Whether both are equally long, and each pair compares well.
  template <class List, class Array, class Compare>
  static bool IsLike(const List& list, const Array& array, Compare compare) {
    return std::ranges::equal(list, array, compare);
  }
};

}  // namespace core
