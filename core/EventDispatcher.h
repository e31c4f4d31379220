#pragma once

#include <memory>
#include <vector>

#include "base/Callback.h"
#include "core/HandlerList.h"

namespace core {

class EventDispatcher;

// One kind of event. Each object is a kind of its own:
//
//   inline constexpr EventType LoginDone{"GW login done"};
class EventType {
 public:
  constexpr explicit EventType(const char* eventName = "") : eventName(eventName) {}
  EventType(const EventType&) = delete;
  EventType& operator=(const EventType&) = delete;

  const char* EventName() const { return eventName; }

 private:
  const char* eventName;
};

// What a handler may look at. Kinds of events that tell more derive from it, and their handlers use base::Cast.
class EventArgs {
 public:
  explicit EventArgs(EventDispatcher& originalTarget, bool bubbles = true, bool cancelable = true)
      : bubbles(bubbles), cancelable(cancelable), originalTarget(&originalTarget) {}
  virtual ~EventArgs() = default;

  EventDispatcher* OriginalTarget() const { return originalTarget; }
  EventDispatcher* CurrentTarget() const { return currentTarget; }  // the one whose handlers are running
  bool Bubbles() const { return bubbles; }
  bool Cancelable() const { return cancelable; }

  // Keeps a cancelable event from the parents; the other handlers of this dispatcher still run.
  void Consume() { consumed = consumed || cancelable; }
  bool Consumed() const { return consumed; }

  // The dispatchers from the original target to the current one that are a T.
  template <class T>
  std::vector<T*> GetAllInPropagationChain() const;

 private:
  friend class EventDispatcher;
  bool consumed = false;
  bool bubbles;
  bool cancelable;
  EventDispatcher* originalTarget;
  EventDispatcher* currentTarget = nullptr;
};

// For events that report an outcome.
class EventArgsWithStatus : public EventArgs {
 public:
  EventArgsWithStatus(EventDispatcher& target, bool isStatusOK, int status = 0, bool bubbles = true,
                      bool cancelable = true)
      : EventArgs(target, bubbles, cancelable), isStatusOK(isStatusOK), status(status) {}

  bool IsStatusOK() const { return isStatusOK; }
  int Status() const { return status; }

 private:
  bool isStatusOK;
  int status;
};

// An object that raises several kinds of events.
//
//   class LoginManager : public EventDispatcher { ... Dispatch(LoginDone); };
//   manager.Subscribe(LoginDone, {this, &Screen::OnLogin});  // takes the EventArgs, or nothing
//
// Handlers are guarded, and a dispatch goes over those that were there when it began, as with QvDelegate: an object
// that may be deleted meanwhile subscribes through a SafeSubscriber. Main thread only.
class EventDispatcher {
 public:
  using GenericEventListener = base::Callback<void(EventArgs&)>;
  using Handler = base::Callback<void()>;

  EventDispatcher() = default;
  EventDispatcher(const EventDispatcher&) = delete;
  EventDispatcher& operator=(const EventDispatcher&) = delete;
  virtual ~EventDispatcher();

  void Subscribe(const EventType& type, GenericEventListener handler) { Add(type, std::move(handler)); }
  void Subscribe(const EventType& type, Handler handler) { Add(type, std::move(handler)); }
  void Unsubscribe(const EventType& type, const GenericEventListener& handler) { Remove(type, handler); }
  void Unsubscribe(const EventType& type, const Handler& handler) { Remove(type, handler); }

  void Dispatch(const EventType& type);
  void Dispatch(const EventType& type, EventArgs& args);

  // Where bubbling events go next.
  virtual EventDispatcher* ParentEventDispatcher() const { return nullptr; }

  void ClearEventDispatcher();  // drops all subscriptions

 private:
  friend class SafeSubscriber;
  using Handlers = HandlerList<EventArgs&>;
  struct Subscribed {
    const EventType* type;
    std::shared_ptr<Handlers> handlers;
  };

  std::shared_ptr<Handlers> HandlersOf(const EventType& type) const;  // null where there are none
  std::shared_ptr<Handlers> Add(const EventType& type, Handlers::Handler handler);
  void Remove(const EventType& type, const Handlers::Handler& handler);

  std::vector<Subscribed> subscribed;      // few kinds have subscribers, so they are searched one by one
  std::shared_ptr<EventDispatcher*> self;  // tells a running dispatch whether this still lives
};

template <class T>
std::vector<T*> EventArgs::GetAllInPropagationChain() const {
  std::vector<T*> found;
  for (auto* each = originalTarget; each; each = each == currentTarget ? nullptr : each->ParentEventDispatcher())
    if (auto* match = dynamic_cast<T*>(each)) found.push_back(match);
  return found;
}

}  // namespace core
