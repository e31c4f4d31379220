#pragma once

#include <atomic>
#include <memory>
#include <mutex>
#include <typeindex>

#include "base/Callback.h"
#include "base/Exception.h"

namespace core {

namespace detail {
// The registry's factory without arguments for a class, a base::Callback<std::shared_ptr<T>()>; null where it has none.
const void* FindFactory(std::type_index type, std::type_index signature);
[[noreturn]] void ThrowNoFactory(std::type_index type, std::type_index signature);
}  // namespace detail

// All singletons that have been made.
class Singletons {
 public:
  // Lets go of them, the newest first, when a game ends and another may begin in this process.
  static void Clear();

  static void Add(base::Callback<void()> clear);

 private:
  template <class T, class Interface>
  friend class GenericSingleton;
  static void WarnOfClearing();
};

// The one object of its class, made on first use by whichever thread comes first.
//
//   class ConnectionController : public GenericSingleton<ConnectionController> { ... };
//   ConnectionController::Instance().Connect();
//
// Where the registry has a factory without arguments for the class, that makes the object: this is how the game puts
// classes of its own behind those of the library. With an interface, callers see only that; a factory for the interface
// goes before one for the class.
template <class T, class Interface = T>
class GenericSingleton {
 public:
  static Interface& Instance() {
    State& state = Shared();
    if (Interface* made = state.instance.load(std::memory_order_acquire)) return *made;

    const std::scoped_lock lock(state.lock);
    if (Interface* made = state.instance.load(std::memory_order_relaxed)) return *made;
    state.owner = Make();
    if (!state.owner) throw base::NullReferenceException();
    state.instance.store(state.owner.get(), std::memory_order_release);
    Singletons::Add(&Forget);
    return *state.owner;
  }

  // The next use makes a new one. Nobody may use the old one any more.
  static void ClearInstance() {
    if (!Shared().instance) return;
    if constexpr (std::is_same_v<T, Interface>) Singletons::WarnOfClearing();
    Forget();
  }

 private:
  struct State {
    std::recursive_mutex lock;  // the object's constructor may look for it
    std::atomic<Interface*> instance = nullptr;
    std::shared_ptr<Interface> owner;
  };

  static State& Shared() {
    static State& state = *new State;  // not destroyed with the process: others may still use it then
    return state;
  }

  static std::shared_ptr<Interface> Make() {
    if (const auto* factory = FindFactory<Interface>()) return (*factory)();
    if (const auto* factory = FindFactory<T>()) return (*factory)();
    if constexpr (std::is_default_constructible_v<T>)
      return std::make_shared<T>();
    else
      detail::ThrowNoFactory(typeid(T), typeid(T * ()));
  }

  template <class Made>
  static const base::Callback<std::shared_ptr<Made>()>* FindFactory() {
    return static_cast<const base::Callback<std::shared_ptr<Made>()>*>(
        detail::FindFactory(typeid(Made), typeid(Made * ())));
  }

  static void Forget() {
    State& state = Shared();
    std::shared_ptr<Interface> old;
    const std::scoped_lock lock(state.lock);
    state.instance = nullptr;
    old.swap(state.owner);
  }
};

}  // namespace core
