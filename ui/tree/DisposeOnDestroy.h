#pragma once

#include <memory>
#include <optional>
#include <vector>

#include "core/QvDelegateSafeSubscriber.h"
#include "core/QvTimer.h"
#include "ui/events/EventDispatcher.h"
#include "ui/tree/Component.h"

namespace ui {

// Ends what its control started, when the control is destroyed: subscriptions, timers, tasks, animations. Controls make
// it themselves, see Control::AutoDispose and SafeSubscribe.
class DisposeOnDestroy : public Addon {
 public:
  static void Describe(base::Description<DisposeOnDestroy>& type);

  // Anything with a Dispose(). What comes after the end is disposed at once.
  template <class T>
  void Add(std::shared_ptr<T> disposable) {
    if (!disposable) return;
    Add({disposable, [](void* object) { static_cast<T*>(object)->Dispose(); }});
  }
  bool Remove(const void* disposable);  // without disposing it; false when it isn't here
  void Add(std::shared_ptr<core::ITimer> timer);

  template <class Handler>
  void Subscribe(IEventDispatcher& target, const EventType& type, Handler handler);
  template <class... Args, class Handler>
  void Subscribe(core::QvDelegate<Args...>& event, Handler handler) {
    subscriptions->SafeSubscribe(event, std::move(handler));
  }

 protected:
  void OnDestroy() override;

 private:
  struct Disposable {
    std::shared_ptr<void> object;
    void (*dispose)(void*);
    void DisposeSafely() const;
  };
  void Add(Disposable disposable);

  std::vector<Disposable> toDispose;
  std::vector<std::shared_ptr<core::ITimer>> timers;  // those that are over go at the next start
  std::optional<core::QvDelegateSafeSubscriber> subscriptions{std::in_place};
};

// A subscription on another object, which may end first.
template <class Handler>
struct EventUnsubscriber {
  std::weak_ptr<const void> life;
  IEventDispatcher* target;
  const EventType* type;
  Handler handler;

  void Dispose() {
    if (const auto alive = life.lock()) target->Unsubscribe(*type, handler);
  }
};

template <class Handler>
void DisposeOnDestroy::Subscribe(IEventDispatcher& target, const EventType& type, Handler handler) {
  target.Subscribe(type, handler);
  const auto& object = dynamic_cast<const EntityObject&>(target);
  Add(std::make_shared<EventUnsubscriber<Handler>>(object.weak_from_this(), &target, &type, std::move(handler)));
}

}  // namespace ui
