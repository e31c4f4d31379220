/*
 * Builds JsonData trees in a single expression. The type is set before anything is added, so an
 * empty list too gives an object or an array.
 */
#pragma once

#include <initializer_list>

#include "core/json/JsonData.h"

namespace core {

// Send(JsonObject({{"id", 7}, {"tags", JsonArray(tags)}}).ToJson());
inline JsonData JsonObject(std::initializer_list<std::pair<const char*, JsonData>> members) {
  JsonData object;
  object.SetJsonType(JsonType::Object);
  for (const auto& [name, value] : members) object.Set(name, value);
  return object;
}

// A braced list has no type to deduce, so the default argument takes over for it; containers are
// deduced as usual.
template <class Values = std::initializer_list<JsonData>>
JsonData JsonArray(const Values& values = {}) {
  JsonData array;
  array.SetJsonType(JsonType::Array);
  for (const auto& value : values) array.Add(value);
  return array;
}

}  // namespace core
