#pragma once

#include <algorithm>
#include <memory>
#include <mutex>
#include <vector>

namespace core {

// A list that any thread may change. Readers get a copy, which never changes and is made anew only after a change.
template <class T>
class ConcurrentList {
 public:
  void Add(T item) {
    Change([&](auto& list) { list.push_back(std::move(item)); });
  }
  bool Remove(const T& item) {
    return Change([&](auto& list) {
      const auto found = std::find(list.begin(), list.end(), item);
      if (found == list.end()) return false;
      list.erase(found);
      return true;
    });
  }
  template <class Predicate>
  int RemoveAll(Predicate predicate) {
    return Change([&](auto& list) { return int(std::erase_if(list, predicate)); });
  }
  void Clear() {
    Change([](auto& list) { list.clear(); });
  }

  std::shared_ptr<const std::vector<T>> ReadOnly() const {
    const std::lock_guard guard(lock);
    if (!listReadOnly) listReadOnly = std::make_shared<const std::vector<T>>(list);
    return listReadOnly;
  }

 private:
  template <class Function>
  auto Change(Function change) {
    const std::lock_guard guard(lock);
    listReadOnly = nullptr;
    return change(list);
  }

  mutable std::mutex lock;
  std::vector<T> list;
  mutable std::shared_ptr<const std::vector<T>> listReadOnly;
};

}  // namespace core
