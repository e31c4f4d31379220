#pragma once

#include <algorithm>
#include <concepts>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "base/Exception.h"

namespace core {

// A map that keeps the order in which its keys came. For the few dozen entries that it is used for, searching one by
// one is faster than hashing.
template <class Key, class Value>
class OrderedDictionary {
 public:
  using value_type = std::pair<Key, Value>;
  using const_iterator = typename std::vector<value_type>::const_iterator;

  void Add(Key key, Value value) {
    if (Find(key)) throw base::Exception("Key already exists: " + TextOf(key));
    entries.emplace_back(std::move(key), std::move(value));
  }

  bool Remove(const Key& key) {
    return std::erase_if(entries, [&](const auto& entry) { return entry.first == key; }) > 0;
  }

  bool ContainsKey(const Key& key) const { return Find(key) != nullptr; }

  // Null where the key is absent.
  const Value* Find(const Key& key) const {
    const auto found = std::find_if(begin(), end(), [&](const auto& entry) { return entry.first == key; });
    return found == end() ? nullptr : &found->second;
  }
  Value* Find(const Key& key) { return const_cast<Value*>(std::as_const(*this).Find(key)); }

  int Count() const { return int(entries.size()); }
  void Clear() { entries.clear(); }

  // Pairs of key and value.
  const_iterator begin() const { return entries.begin(); }
  const_iterator end() const { return entries.end(); }

 private:
  static std::string TextOf(const Key& key) {
    if constexpr (std::convertible_to<Key, std::string_view>) return std::string(key);
    return {};
  }

  std::vector<value_type> entries;
};

}  // namespace core
