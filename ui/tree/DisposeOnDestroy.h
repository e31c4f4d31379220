#pragma once

#include <memory>
#include <vector>

#include "base/Event.h"
#include "core/QvDelegateSafeSubscriber.h"
#include "core/QvTimer.h"
#include "ui/events/EventDispatcher.h"

namespace ui {

// What an object of the UI has started and must not outlive: its subscriptions on others, timers, tasks, animations.
// Objects make it themselves, see EntityObject::SafeSubscribe and AutoDispose.
class DisposeOnDestroy {
 public:
  DisposeOnDestroy() = default;
  DisposeOnDestroy(const DisposeOnDestroy&) = delete;
  DisposeOnDestroy& operator=(const DisposeOnDestroy&) = delete;
  ~DisposeOnDestroy();  // ends all of it; what fails doesn't keep the others

  // Anything with a Dispose().
  template <class T>
  void Add(std::shared_ptr<T> disposable) {
    constexpr bool IsAnimation = requires { disposable->OnFinish(); };
    if (IsAnimation) DropFinishedAnimations();
    toDispose.push_back({std::move(disposable), [](void* object) { static_cast<T*>(object)->Dispose(); }, IsAnimation});
  }
  void Add(std::shared_ptr<core::ITimer> timer);

  // `life` is that of the event's owner, which may end first.
  template <class Handler>
  void Subscribe(std::weak_ptr<const void> life, const EventProperty& event, Handler handler) {
    event += handler;
    Add(std::make_shared<Subscription<EventProperty, Handler>>(std::move(life), event, std::move(handler)));
  }
  template <class... Args>
  void Subscribe(std::weak_ptr<const void> life, base::Event<Args...>& event, base::Callback<void(Args...)> handler) {
    event += handler;
    Add(std::make_shared<Subscription<base::Event<Args...>&, base::Callback<void(Args...)>>>(std::move(life), event,
                                                                                             std::move(handler)));
  }
  template <class... Args, class Handler>
  void Subscribe(core::QvDelegate<Args...>& event, Handler handler) {
    subscriptions.SafeSubscribe(event, std::move(handler));
  }

 private:
  struct Disposable {
    std::shared_ptr<void> object;
    void (*dispose)(void*);
    bool isAnimation;
  };
  template <class Event, class Handler>
  struct Subscription {
    Subscription(std::weak_ptr<const void> life, Event event, Handler handler)
        : life(std::move(life)), event(event), handler(std::move(handler)) {}
    void Dispose() {
      if (const auto alive = life.lock()) event -= handler;
    }
    std::weak_ptr<const void> life;
    Event event;
    Handler handler;
  };

  void DropFinishedAnimations();

  std::vector<Disposable> toDispose;
  std::vector<std::shared_ptr<core::ITimer>> timers;  // those that are over go at the next start
  core::QvDelegateSafeSubscriber subscriptions;
};

}  // namespace ui
