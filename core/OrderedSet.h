#pragma once

#include <algorithm>
#include <unordered_set>
#include <vector>

#include "base/Exception.h"

namespace core {

// A set that keeps the order in which its members came. Must not change while somebody walks over it.
template <class T>
class OrderedSet {
 public:
  using value_type = T;
  using const_iterator = typename std::vector<T>::const_iterator;

  OrderedSet() = default;
  OrderedSet(std::initializer_list<T> items) {
    for (const T& item : items) Add(item);
  }

  // False where it is there already.
  bool Add(const T& item) {
    if (!set.insert(item).second) return false;
    list.push_back(item);
    return true;
  }

  bool Remove(const T& item) {
    if (set.erase(item) == 0) return false;
    list.erase(std::find(list.begin(), list.end(), item));
    return true;
  }

  bool Contains(const T& item) const { return set.contains(item); }
  int Count() const { return int(list.size()); }
  void Clear() {
    list.clear();
    set.clear();
  }

  const std::vector<T>& List() const { return list; }
  const_iterator begin() const { return list.begin(); }
  const_iterator end() const { return list.end(); }

  template <class Less>
  void Sort(Less less) {
    std::sort(list.begin(), list.end(), less);
  }

  // Those between the two places move up by one.
  void MoveElement(int from, int to) {
    if (from < 0 || from >= Count() || to < 0 || to >= Count()) throw base::ArgumentOutOfRangeException("index");
    const auto first = list.begin();
    if (from < to)
      std::rotate(first + from, first + from + 1, first + to + 1);
    else
      std::rotate(first + to, first + from, first + from + 1);
  }

 private:
  std::vector<T> list;
  std::unordered_set<T> set;
};

}  // namespace core
