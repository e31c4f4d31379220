#pragma once

#include <memory>
#include <mutex>
#include <vector>

#include "base/Callback.h"
#include "base/Exception.h"

namespace core {

// Keeps objects that are dear to make for their next use. From any thread.
//
//   Pool<std::unique_ptr<AudioSource>> sources(MakeSource, 3, StopSource);
//   auto source = sources.Fetch();
//   sources.Release(std::move(source));
template <class Item>
class Pool {
 public:
  using Handler = base::Callback<void(Item&)>;

  explicit Pool(base::Callback<Item()> factoryFunction, int initialCapacity = 0, Handler onRelease = nullptr,
                Handler onFetch = nullptr)
      : factoryFunction(std::move(factoryFunction)), onRelease(std::move(onRelease)), onFetch(std::move(onFetch)) {
    if (!this->factoryFunction) throw base::ArgumentNullException("factoryFunction");
    FillWithItems(initialCapacity);
  }

  // The item that came back last, or a new one.
  Item Fetch() {
    Item item = TakeCached();
    if (!item) item = factoryFunction();
    if (onFetch) onFetch(item);
    return item;
  }

  void Release(Item itemToStore) {
    if (!itemToStore) throw base::ArgumentNullException("itemToStore");
    if (onRelease) onRelease(itemToStore);
    const std::lock_guard guard(lock);
    cachedItems.push_back(std::move(itemToStore));
  }

  void FillWithItems(int count) {
    for (; count > 0; --count) {
      Item item = factoryFunction();
      const std::lock_guard guard(lock);
      cachedItems.push_back(std::move(item));
    }
  }

  int Count() const {
    const std::lock_guard guard(lock);
    return int(cachedItems.size());
  }

 private:
  Item TakeCached() {
    const std::lock_guard guard(lock);
    if (cachedItems.empty()) return nullptr;
    Item item = std::move(cachedItems.back());
    cachedItems.pop_back();
    return item;
  }

  const base::Callback<Item()> factoryFunction;
  const Handler onRelease, onFetch;
  mutable std::mutex lock;  // never held while a callback runs
  std::vector<Item> cachedItems;
};

// One pool for each type, shared by the whole game. Containers come back empty; other objects keep the values that
// their last user left.
class Factory {
 public:
  template <class T>
  static std::unique_ptr<T> Fetch() {
    return PoolOf<T>().Fetch();
  }

  template <class T>
  static void Release(std::unique_ptr<T> object) {
    if (!object) throw base::ArgumentNullException("obj");
    if constexpr (requires { object->clear(); }) object->clear();
    PoolOf<T>().Release(std::move(object));
  }

 private:
  template <class T>
  static Pool<std::unique_ptr<T>>& PoolOf() {
    static auto& pool = *new Pool<std::unique_ptr<T>>([] { return std::make_unique<T>(); });
    return pool;
  }
};

}  // namespace core
