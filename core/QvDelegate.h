#pragma once

#include <algorithm>
#include <memory>
#include <span>
#include <type_traits>
#include <utility>
#include <variant>
#include <vector>

#include "base/Callback.h"

namespace core {

// An event. Whoever subscribed is called at each dispatch, in the order of subscription.
//
//   QvDelegate<> Closed{"Closed"};
//   QvDelegate<int64_t> ScoreChanged;                  // handlers take the score, or nothing
//
//   popup.Closed += {this, &Shop::OnClosed};           // subscribing it twice changes nothing
//   popup.Closed -= {this, &Shop::OnClosed};
//   popup.Closed.Dispatch();
//
// Each handler runs in a guard: an error is reported under the event's name, and the others still run. A dispatch
// calls the handlers that were there when it began, whatever they subscribe, unsubscribe or clear meanwhile; a handler
// may even destroy the event. Therefore an object that may be deleted while an event it listens to is dispatched
// subscribes through a SafeSubscriber, whose end also stops the calls under way.
//
// All on one thread, as a rule the main one.
template <class... Args>
class QvDelegate {
 public:
  using PlainHandler = base::Callback<void()>;
  using Handler = base::Callback<void(Args...)>;

  static constexpr int MaxDispatchDepth = 20;  // an event that raises itself again and again is stopped here

  // The name must outlive the event: a literal.
  constexpr explicit QvDelegate(const char* name = "QvDelegate") : name(name) {}
  QvDelegate(const QvDelegate&) = delete;
  QvDelegate& operator=(const QvDelegate&) = delete;
  ~QvDelegate() { Clear(); }

  void Subscribe(Handler handler) { Add(std::move(handler)); }
  void Unsubscribe(const Handler& handler) { Remove(handler); }
  QvDelegate& operator+=(Handler handler) { return Add(std::move(handler)); }
  QvDelegate& operator-=(const Handler& handler) { return Remove(handler); }

  // Handlers that don't care for the arguments.
  void Subscribe(PlainHandler handler) requires(sizeof...(Args) > 0) { Add(std::move(handler)); }
  void Unsubscribe(const PlainHandler& handler) requires(sizeof...(Args) > 0) { Remove(handler); }
  QvDelegate& operator+=(PlainHandler handler) requires(sizeof...(Args) > 0) { return Add(std::move(handler)); }
  QvDelegate& operator-=(const PlainHandler& handler) requires(sizeof...(Args) > 0) { return Remove(handler); }

  void Clear() {
    if (const auto list = subscribers) list->Clear();
  }

  // Throws when it runs inside 20 dispatches of the same event.
  void Dispatch(Args... args) const {
    if (const auto list = subscribers) list->Call(name, args...);
  }

 private:
  friend class QvDelegateSafeSubscriber;
  using AnyHandler = std::conditional_t<sizeof...(Args) == 0, std::variant<PlainHandler>,
                                        std::variant<PlainHandler, base::Callback<void(Args...)>>>;
  struct Subscribers;

  QvDelegate& Add(AnyHandler handler) {
    if (!subscribers) subscribers = std::make_shared<Subscribers>();
    subscribers->Add(std::move(handler));
    return *this;
  }

  QvDelegate& Remove(const AnyHandler& handler) {
    if (const auto list = subscribers) list->Remove(handler);
    return *this;
  }

  std::shared_ptr<Subscribers> subscribers;  // made at the first subscription; a running dispatch holds it
  const char* name;
};

namespace detail {
void ReportFailedHandler(const char* eventName);  // the exception being handled
[[noreturn]] void ThrowEndlessDispatch(int depth);
}  // namespace detail

// Handlers are destroyed only after the lists are in order again: what they hold may come back to the event.
template <class... Args>
struct QvDelegate<Args...>::Subscribers {
  std::vector<AnyHandler> handlers;
  std::vector<std::vector<AnyHandler>> replaced;  // lists that were changed while a dispatch went over them
  int invocationDepth = 0;
  bool isIterated = false;

  std::vector<AnyHandler>& Modifiable() {
    if (isIterated) {
      replaced.push_back(std::move(handlers));  // its elements stay where they are
      handlers = replaced.back();
      isIterated = false;
    }
    return handlers;
  }

  void Add(AnyHandler handler) {
    if (std::find(handlers.begin(), handlers.end(), handler) == handlers.end())
      Modifiable().push_back(std::move(handler));
  }

  void Remove(const AnyHandler& handler) {
    const auto found = std::find(handlers.begin(), handlers.end(), handler);
    if (found == handlers.end()) return;
    const auto index = found - handlers.begin();
    auto& list = Modifiable();
    const AnyHandler removed = std::move(list[index]);
    list.erase(list.begin() + index);
  }

  // Also takes it out of the dispatches under way.
  void RemoveDying(const AnyHandler& handler) {
    Remove(handler);
    std::vector<AnyHandler> removed;
    for (auto& list : replaced)
      for (auto& each : list)
        if (each == handler) removed.push_back(std::exchange(each, AnyHandler()));
  }

  void Clear() {
    if (isIterated) replaced.emplace_back();
    std::vector<AnyHandler> removed;
    (isIterated ? replaced.back() : removed).swap(handlers);
    isIterated = false;
  }

  void Call(const char* eventName, Args&... args) {
    if (invocationDepth >= MaxDispatchDepth) detail::ThrowEndlessDispatch(MaxDispatchDepth);
    ++invocationDepth;
    isIterated = true;
    for (const AnyHandler& handler : std::span<const AnyHandler>(handlers)) {
      try {
        Invoke(handler, args...);
      } catch (...) {
        detail::ReportFailedHandler(eventName);
      }
    }
    if (--invocationDepth > 0) return;
    isIterated = false;
    const auto removed = std::exchange(replaced, {});
  }

  static void Invoke(const AnyHandler& handler, Args&... args) {
    if (const auto* plain = std::get_if<PlainHandler>(&handler)) {
      if (*plain) (*plain)();
    } else if constexpr (sizeof...(Args) > 0) {
      if (const auto& withArgs = std::get<base::Callback<void(Args...)>>(handler)) withArgs(args...);
    }
  }
};

}  // namespace core
