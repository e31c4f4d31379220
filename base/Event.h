#pragma once

#include <algorithm>
#include <memory>
#include <vector>

#include "base/Callback.h"

namespace base {

// Tells subscribers that something happened, without a guard: what a handler throws goes to whoever raised the event,
// and the handlers after it are skipped. For those that many parts of the game share, see core/QvDelegate.h.
//
//   control.SizeChanged += Callback<void()>(this, &Panel::Arrange);
//   SizeChanged();
//
// It calls the handlers that were there at the start, but none that was taken away meanwhile: its object may be gone.
// Whoever raises an event keeps the event's owner alive.
template <class... Args>
class Event {
 public:
  using Handler = Callback<void(Args...)>;

  Event& operator+=(Handler handler) {
    auto changed = handlers ? std::make_shared<Handlers>(*handlers) : std::make_shared<Handlers>();
    changed->push_back(std::move(handler));
    handlers = std::move(changed);
    return *this;
  }

  Event& operator-=(const Handler& handler) {
    if (!Contains(handler)) return *this;
    auto changed = std::make_shared<Handlers>(*handlers);
    changed->erase(std::find(changed->begin(), changed->end(), handler));
    handlers = std::move(changed);
    return *this;
  }

  void operator()(Args... args) const {
    ForEach([&](const Handler& handler) { handler(args...); });
  }

  // For those who guard each call: what a raise would call goes to `call` instead.
  template <class Call>
  void ForEach(Call call) const {
    if (!handlers) return;
    const auto present = handlers;
    for (const Handler& handler : *present)
      if (handlers == present || Contains(handler)) call(handler);
  }

  bool IsEmpty() const { return !handlers || handlers->empty(); }
  void Clear() { handlers = nullptr; }

 private:
  using Handlers = std::vector<Handler>;

  bool Contains(const Handler& handler) const {
    return handlers && std::find(handlers->begin(), handlers->end(), handler) != handlers->end();
  }

  std::shared_ptr<const Handlers> handlers;  // replaced, never edited, so that a running raise keeps its list
};

}  // namespace base
