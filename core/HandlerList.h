#pragma once

#include <algorithm>
#include <concepts>
#include <span>
#include <type_traits>
#include <utility>
#include <variant>
#include <vector>

#include "base/Callback.h"

namespace core {

// The subscribers of one event; each takes the event's arguments or nothing. Events hold it in a shared pointer, and so
// does a running dispatch, because a handler may destroy the event.
//
// A dispatch goes over the handlers that were there when it began. Removed handlers are destroyed only after the lists
// are in order again: what they hold may come back to the event.
template <class... Args>
class HandlerList {
 public:
  using Plain = base::Callback<void()>;
  using Handler =
      std::conditional_t<sizeof...(Args) == 0, std::variant<Plain>, std::variant<Plain, base::Callback<void(Args...)>>>;

  void Add(Handler handler) {
    if (std::find(handlers.begin(), handlers.end(), handler) == handlers.end())
      Modifiable().push_back(std::move(handler));
  }

  void Remove(const Handler& handler) {
    const auto found = std::find(handlers.begin(), handlers.end(), handler);
    if (found == handlers.end()) return;
    const auto index = found - handlers.begin();
    auto& list = Modifiable();
    const Handler removed = std::move(list[index]);
    list.erase(list.begin() + index);
  }

  // Also takes it out of the dispatches under way: its target is going.
  void RemoveDying(const Handler& handler) {
    Remove(handler);
    std::vector<Handler> removed;
    for (auto& list : replaced)
      for (auto& each : list)
        if (each == handler) removed.push_back(std::exchange(each, Handler()));
  }

  void Clear() {
    if (isIterated) replaced.emplace_back();
    std::vector<Handler> removed;
    (isIterated ? replaced.back() : removed).swap(handlers);
    isIterated = false;
  }

  // Dispatches under way, one within the other.
  int Depth() const { return depth; }

  // What a handler throws goes to `report`, inside the catch block, and the next one runs.
  template <class Report>
  void Call(Report report, Args&... args) {
    ++depth;
    isIterated = true;
    for (const Handler& handler : std::span<const Handler>(handlers)) {
      try {
        Invoke(handler, args...);
      } catch (...) {
        report();
      }
    }
    if (--depth > 0) return;
    isIterated = false;
    const auto removed = std::exchange(replaced, {});
  }

 private:
  std::vector<Handler>& Modifiable() {
    if (isIterated) {
      replaced.push_back(std::move(handlers));  // its elements stay where they are
      handlers = replaced.back();
      isIterated = false;
    }
    return handlers;
  }

  static void Invoke(const Handler& handler, Args&... args) {
    if (const auto* plain = std::get_if<Plain>(&handler)) {
      if (*plain) (*plain)();
    } else if constexpr (sizeof...(Args) > 0) {
      if (const auto& withArgs = std::get<base::Callback<void(Args...)>>(handler)) withArgs(args...);
    }
  }

  std::vector<Handler> handlers;
  std::vector<std::vector<Handler>> replaced;  // lists that were changed while a dispatch went over them
  int depth = 0;
  bool isIterated = false;  // by a dispatch, so that changes go to a copy
};

}  // namespace core
