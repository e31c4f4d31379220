#pragma once

#include <memory>

#include "base/Exception.h"

// Access that throws where a plain one would be undefined. Guards around handlers, timers and screens catch these
// errors and let the game go on, so use them wherever an absence comes from data or from another room.
namespace base {

template <class Pointer>
decltype(auto) Deref(const Pointer& pointer) {
  if (!pointer) throw NullReferenceException();
  return *pointer;
}

template <class Container>
decltype(auto) At(Container&& container, int64_t index) {
  if (index < 0 || index >= int64_t(std::size(container))) throw IndexOutOfRangeException();
  return container[size_t(index)];
}

// The value of a map's key.
template <class Map, class Key>
decltype(auto) Get(Map&& map, const Key& key) {
  const auto found = map.find(key);
  if (found == map.end()) throw KeyNotFoundException();
  return (found->second);
}

template <class Target, class Source>
std::shared_ptr<Target> Cast(const std::shared_ptr<Source>& source) {
  auto target = std::dynamic_pointer_cast<Target>(source);
  if (source && !target) throw InvalidCastException();
  return target;
}

template <class Target, class Source>
Target* Cast(Source* source) {
  auto* target = dynamic_cast<Target*>(source);
  if (source && !target) throw InvalidCastException();
  return target;
}

}  // namespace base
