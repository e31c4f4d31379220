#pragma once

#include <memory>
#include <utility>

#include "core/HandlerList.h"

namespace core {

namespace detail {
void ReportFailedHandler(const char* eventName);  // the exception being handled
[[noreturn]] void ThrowEndlessDispatch(int depth);
}  // namespace detail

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
    if (const auto list = handlers) list->Clear();
  }

  // Throws when it runs inside 20 dispatches of the same event.
  void Dispatch(Args... args) const {
    const auto list = handlers;
    if (!list) return;
    if (list->Depth() >= MaxDispatchDepth) detail::ThrowEndlessDispatch(MaxDispatchDepth);
    list->Call([name = name] { detail::ReportFailedHandler(name); }, args...);
  }

 private:
  friend class QvDelegateSafeSubscriber;
  using Handlers = HandlerList<Args...>;

  QvDelegate& Add(typename Handlers::Handler handler) {
    if (!handlers) handlers = std::make_shared<Handlers>();
    handlers->Add(std::move(handler));
    return *this;
  }

  QvDelegate& Remove(const typename Handlers::Handler& handler) {
    if (const auto list = handlers) list->Remove(handler);
    return *this;
  }

  std::shared_ptr<Handlers> handlers;  // made at the first subscription
  const char* name;
};

}  // namespace core
