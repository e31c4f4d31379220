#pragma once

#include <algorithm>
#include <iterator>
#include <string>
#include <utility>
#include <vector>

#include "base/Exception.h"
#include "core/helpers/RandomUtil.h"
#include "core/helpers/StringFormat.h"

// What the standard algorithms don't offer for lists and maps. Elements that aren't there read as default values.
namespace core {

template <class List>
auto GetSafe(const List& list, int64_t index, typename List::value_type defaultValue = {}) {
  return index >= 0 && index < int64_t(std::size(list)) ? list[size_t(index)] : defaultValue;
}

template <class List>
auto LastSafe(const List& list) {
  return GetSafe(list, int64_t(std::size(list)) - 1);
}

template <class List>
auto RemoveLastSafe(List& list) {
  typename List::value_type last{};
  if (list.empty()) return last;
  last = std::move(list.back());
  list.pop_back();
  return last;
}

// Removes the first element that matches.
template <class List, class Predicate>
bool FindAndRemove(List& list, Predicate predicate) {
  const auto found = std::find_if(list.begin(), list.end(), predicate);
  if (found == list.end()) return false;
  list.erase(found);
  return true;
}

// The first element that matches, or a default value.
template <class Sequence, class Predicate>
auto Find(const Sequence& sequence, Predicate predicate) {
  const auto found = std::find_if(std::begin(sequence), std::end(sequence), predicate);
  return found == std::end(sequence) ? std::remove_cvref_t<decltype(*found)>() : *found;
}

// -1 where there is none.
template <class List, class Item>
int32_t IndexOf(const List& list, const Item& item) {
  const auto found = std::find(std::begin(list), std::end(list), item);
  return found == std::end(list) ? -1 : int32_t(std::distance(std::begin(list), found));
}

template <class List>
auto GetRandom(const List& list) {
  return GetSafe(list, RandomUtil::GetRandomInt(0, int32_t(std::size(list))));
}

// Every order is equally likely. Where elements may not remain in their places, none of them does.
template <class List>
void Shuffle(List& list, bool possiblyRemainSame) {
  const int32_t count = int32_t(std::size(list)), step = possiblyRemainSame ? 0 : 1;
  for (int32_t i = 0; i + step < count; ++i)
    std::swap(list[size_t(i)], list[size_t(RandomUtil::GetRandomInt(i + step, count))]);
}

// So many elements from different places of the list, in any order.
template <class Element>
std::vector<Element> GetRandomUnique(std::vector<Element> list, int32_t count) {
  if (count > int32_t(list.size())) throw base::Exception("Not enough unique elements");
  Shuffle(list, true);
  list.erase(list.begin() + std::max(count, 0), list.end());
  return list;
}

// "1, 2", or with their positions "[0] = 1;\n[1] = 2;\n".
template <class List>
std::string ToStringPretty(const List& list, bool prefixIndexes = false) {
  std::string text;
  int32_t index = 0;
  for (const auto& element : list) {
    if (prefixIndexes)
      text += "[" + std::to_string(index) + "] = ";
    else if (index > 0)
      text += ", ";
    ++index;
    text += FormatArgument(element).Text();
    if (prefixIndexes) text += ";\n";
  }
  return text;
}

// The texts without the white space around them; those that hold nothing else are left out.
inline std::vector<std::string> Trim(const std::vector<std::string>& texts) {
  std::vector<std::string> trimmed;
  for (const std::string& text : texts)
    if (const std::string_view rest = base::Trim(text); !rest.empty()) trimmed.emplace_back(rest);
  return trimmed;
}

// Each two elements that follow each other.
template <class Element>
std::vector<std::pair<Element, Element>> Pair(const std::vector<Element>& list) {
  if (list.size() % 2 != 0) throw base::Exception("Enumerable count is cannot be devided by 2!");
  std::vector<std::pair<Element, Element>> pairs;
  for (size_t i = 0; i < list.size(); i += 2) pairs.emplace_back(list[i], list[i + 1]);
  return pairs;
}

// The value of a map's key, or a default one.
template <class Map, class Key>
typename Map::mapped_type GetValue(const Map& map, const Key& key) {
  const auto found = map.find(key);
  return found == map.end() ? typename Map::mapped_type() : found->second;
}

}  // namespace core
