#pragma once

#include <algorithm>
#include <iterator>
#include <utility>
#include <vector>

#include "base/Callback.h"

namespace ui {

template <class T>
struct TreeFilter {
  base::Callback<bool(const T&, const T&)> childOrder = nullptr;  // whether the first comes first; none: by index
  base::Callback<bool(const T&)> shouldSkip = nullptr;            // leaves an item out, but not what is below it
  base::Callback<bool(const T&)> shouldSkipSubtree = nullptr;     // leaves out what is below an item, but not the item
};

// The items of a tree, each as the walk comes to it:
//
//   for (Control& control : ChildrenPreOrder(panel)) control.Invalidate();
//
// T has ChildCount() and GetChild(index). A walk can be gone through once; the tree must not change meanwhile. A walk
// in pre-order tells ordered items their place among their siblings.
template <class T>
class TreeWalk {
 public:
  enum class Order { Level, Pre };

  TreeWalk(T& root, Order order, bool skipRoot, TreeFilter<T> filter)
      : order(order), root(skipRoot ? &root : nullptr), filter(std::move(filter)), pending(TakeSpare()) {
    pending.push_back(&root);
  }
  TreeWalk(const TreeWalk&) = delete;
  TreeWalk& operator=(const TreeWalk&) = delete;
  ~TreeWalk() {
    pending.clear();
    Spare().push_back(std::move(pending));
  }

  class Iterator {
   public:
    explicit Iterator(TreeWalk& walk) : walk(walk), current(walk.Next()) {}
    T& operator*() const { return *current; }
    Iterator& operator++() {
      current = walk.Next();
      return *this;
    }
    bool operator==(std::default_sentinel_t) const { return !current; }

   private:
    TreeWalk& walk;
    T* current;
  };
  Iterator begin() { return Iterator(*this); }
  std::default_sentinel_t end() { return {}; }

 private:
  T* Next() {
    while (next < pending.size()) {
      T* item = order == Order::Pre ? pending.back() : pending[next++];
      if (order == Order::Pre) pending.pop_back();
      const bool isSkippedRoot = item == root;
      if (isSkippedRoot || !filter.shouldSkipSubtree || !filter.shouldSkipSubtree(*item)) AddChildren(*item);
      if (!isSkippedRoot && !(filter.shouldSkip && filter.shouldSkip(*item))) return item;
    }
    return nullptr;
  }

  void AddChildren(T& item) {
    const auto first = ptrdiff_t(pending.size());
    for (int i = 0; i < item.ChildCount(); ++i) pending.push_back(item.GetChild(i));
    const auto added = pending.begin() + first;
    if (filter.childOrder)
      std::sort(added, pending.end(), [this](const T* a, const T* b) { return filter.childOrder(*a, *b); });
    if (order == Order::Level) return;
    if constexpr (requires { item.SetSiblingOrder(0); })
      for (auto child = added; child != pending.end(); ++child) (*child)->SetSiblingOrder(int(child - added));
    std::reverse(added, pending.end());
  }

  static std::vector<std::vector<T*>>& Spare() {
    static std::vector<std::vector<T*>> spare;  // lists that keep their memory for the next walk
    return spare;
  }
  static std::vector<T*> TakeSpare() {
    if (Spare().empty()) return {};
    auto taken = std::move(Spare().back());
    Spare().pop_back();
    return taken;
  }

  const Order order;
  T* const root;  // when it is to be left out
  const TreeFilter<T> filter;
  std::vector<T*> pending;  // a queue in level order, a stack in pre-order
  size_t next = 0;
};

template <class T>
TreeWalk<T> ItemLevelOrder(T& root, TreeFilter<T> filter = {}) {
  return {root, TreeWalk<T>::Order::Level, false, std::move(filter)};
}
template <class T>
TreeWalk<T> ItemPreOrder(T& root, TreeFilter<T> filter = {}) {
  return {root, TreeWalk<T>::Order::Pre, false, std::move(filter)};
}
// Without the root itself.
template <class T>
TreeWalk<T> ChildrenLevelOrder(T& root, TreeFilter<T> filter = {}) {
  return {root, TreeWalk<T>::Order::Level, true, std::move(filter)};
}
template <class T>
TreeWalk<T> ChildrenPreOrder(T& root, TreeFilter<T> filter = {}) {
  return {root, TreeWalk<T>::Order::Pre, true, std::move(filter)};
}

}  // namespace ui
