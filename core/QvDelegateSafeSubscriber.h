#pragma once

#include "core/QvDelegate.h"

namespace core {

// Remembers what its owner subscribes, and takes it all back at once, at the latest with its own end.
// Events may go before it does.
class QvDelegateSafeSubscriber {
 public:
  QvDelegateSafeSubscriber() = default;
  QvDelegateSafeSubscriber(const QvDelegateSafeSubscriber&) = delete;
  QvDelegateSafeSubscriber& operator=(const QvDelegateSafeSubscriber&) = delete;

  // The owner is going: unlike UnsubscribeAll, this also stops dispatches under way from calling it.
  ~QvDelegateSafeSubscriber();

  template <class... Args>
  void SafeSubscribe(QvDelegate<Args...>& event, std::type_identity_t<base::Callback<void(Args...)>> handler) {
    Record(event, std::move(handler));
  }
  template <class... Args>
  requires(sizeof...(Args) > 0) void SafeSubscribe(QvDelegate<Args...>& event, base::Callback<void()> handler) {
    Record(event, std::move(handler));
  }

  void UnsubscribeAll();

 protected:
  template <class List>
  void Remember(const std::shared_ptr<List>& handlers, typename List::Handler handler) {
    subscriptions.push_back([list = std::weak_ptr(handlers), handler = std::move(handler)](Reason reason) {
      const auto alive = list.lock();
      if (!alive) return false;
      reason == Reason::OwnerDies ? alive->RemoveDying(handler) : alive->Remove(handler);
      return alive->Depth() > 0;
    });
  }

 private:
  enum class Reason { Unsubscribe, OwnerDies };

  template <class... Args>
  void Record(QvDelegate<Args...>& event, typename HandlerList<Args...>::Handler handler) {
    event.Add(handler);
    Remember(event.handlers, std::move(handler));
  }
  void UndoAll(Reason reason);

  std::vector<base::Callback<bool(Reason)>> subscriptions;  // whether a dispatch under way may still call the handler
};

}  // namespace core
