#pragma once

#include "core/EventDispatcher.h"
#include "core/QvDelegateSafeSubscriber.h"

namespace core {

// The same for subscriptions on event dispatchers and on single events.
class SafeSubscriber : public QvDelegateSafeSubscriber {
 public:
  using QvDelegateSafeSubscriber::SafeSubscribe;

  void SafeSubscribe(EventDispatcher& dispatcher, const EventType& type,
                     EventDispatcher::GenericEventListener handler) {
    Remember(dispatcher.Add(type, handler), handler);
  }
  void SafeSubscribe(EventDispatcher& dispatcher, const EventType& type, EventDispatcher::Handler handler) {
    Remember(dispatcher.Add(type, handler), handler);
  }
};

}  // namespace core
