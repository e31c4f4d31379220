#pragma once

#include <algorithm>
#include <cstring>
#include <map>
#include <typeindex>

#include "base/Exception.h"
#include "base/Type.h"

namespace core {

// Plain bytes, and how many of them values take.
struct MemUtil {
  static void Copy(const void* source, void* destination, size_t length) { std::memmove(destination, source, length); }
  static void ReverseCopy(const void* source, void* destination, size_t length) {
    const auto* bytes = static_cast<const std::byte*>(source);
    std::reverse_copy(bytes, bytes + length, static_cast<std::byte*>(destination));
  }
  static void Neutralize(void* memory, size_t length) { std::memset(memory, 0, length); }

  struct Sizes {
    size_t real = 0;
    size_t marshalled = 0;  // as other languages take it: a flag has four bytes there
  };
  // Of instances of templates only those that somebody has entered; throws for all others.
  inline static std::map<std::type_index, size_t> genericTypeSize;
  static Sizes SizeOf(const base::Type& type) {
    if (type.kind == base::TypeKind::Boolean) return {1, 4};
    if (type.genericDefinition.empty()) return {type.size, type.size};
    const auto known = genericTypeSize.find(type.id);
    if (known == genericTypeSize.end())
      throw base::InvalidOperationException("The sizes of generic types have to be assigned by hand: " +
                                            base::ShortName(type.id));
    return {known->second, known->second};
  }
};

}  // namespace core
