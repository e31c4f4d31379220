#include "core/QvDelegateSafeSubscriber.h"

namespace core {

QvDelegateSafeSubscriber::~QvDelegateSafeSubscriber() { UndoAll(Reason::OwnerDies); }

void QvDelegateSafeSubscriber::UnsubscribeAll() { UndoAll(Reason::Unsubscribe); }

void QvDelegateSafeSubscriber::UndoAll(Reason reason) {
  for (auto& undo : std::exchange(subscriptions, {}))
    if (undo(reason) && reason == Reason::Unsubscribe) subscriptions.push_back(std::move(undo));
}

}  // namespace core
