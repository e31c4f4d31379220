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
  enum class Reason { Unsubscribe, OwnerDies };
  using Undo = base::Callback<bool(Reason)>;  // whether a dispatch under way may still call the handler

  void Record(Undo undo) { subscriptions.push_back(std::move(undo)); }

 private:
  template <class... Args>
  void Record(QvDelegate<Args...>& event, typename QvDelegate<Args...>::AnyHandler handler) {
    event.Add(handler);
    Record([list = std::weak_ptr(event.subscribers), handler = std::move(handler)](Reason reason) {
      const auto alive = list.lock();
      if (!alive) return false;
      reason == Reason::OwnerDies ? alive->RemoveDying(handler) : alive->Remove(handler);
      return alive->invocationDepth > 0;
    });
  }
  void UndoAll(Reason reason);

  std::vector<Undo> subscriptions;
};

}  // namespace core
