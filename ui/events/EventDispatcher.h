#pragma once

#include <memory>
#include <vector>

#include "base/Callback.h"
#include "core/QvDelegate.h"
#include "ui/events/EventType.h"

// Events that concern one control and may concern those around it. A dispatch runs the handlers of the control where it
// happened; an event that propagates then climbs from parent to parent, until a handler consumes it.
//
//   button->Click() += {this, &Shop::OnBuy};               // void OnBuy() or void OnBuy(EventArgument&)
//   panel->Subscribe(MouseEvents::Scroll, {this, &Panel::OnScroll});
//
//   void Panel::OnScroll(EventArgument& argument) {
//     MoveBy(MouseEvents::Scroll.GetContext(argument).delta);
//     argument.Consume();
//   }
//
// A handler that throws is reported, and the others still run. Handlers may destroy whatever they like, their own
// control included. Argument and context end with the dispatch.
namespace ui {

class IEventDispatcher;

class EventArgument {
 public:
  EventArgument(IEventDispatcher& target, EventContext* context)
      : currentTarget(&target), originalTarget(&target), context(context) {}

  IEventDispatcher* CurrentTarget() const { return currentTarget; }    // whose handlers are running
  IEventDispatcher* OriginalTarget() const { return originalTarget; }  // where it happened
  // The same as an object of class T; none where they are of another one.
  template <class T>
  T* CurrentTarget() const {
    return dynamic_cast<T*>(currentTarget);
  }
  template <class T>
  T* OriginalTarget() const {
    return dynamic_cast<T*>(originalTarget);
  }
  std::vector<IEventDispatcher*> AllTargets() const;  // from the original target up to the current one

  EventContext* Context() const { return context; }
  void Consume() { isConsumed = true; }  // the other handlers of this target still run
  bool IsConsumed() const { return isConsumed; }

 private:
  friend class EventDispatcher;
  IEventDispatcher* currentTarget;
  IEventDispatcher* originalTarget;
  EventContext* context;
  bool isConsumed = false;
};

class IEventDispatcher {
 public:
  using Handler = base::Callback<void(EventArgument&)>;
  using PlainHandler = base::Callback<void()>;

  virtual ~IEventDispatcher() = default;

  // Subscribing a handler again changes nothing.
  virtual void Subscribe(const EventType& type, Handler handler) = 0;
  virtual void Subscribe(const EventType& type, PlainHandler handler) = 0;
  virtual void Unsubscribe(const EventType& type, const Handler& handler) = 0;
  virtual void Unsubscribe(const EventType& type, const PlainHandler& handler) = 0;

  virtual void Dispatch(const EventType& type, EventContext* context = nullptr) = 0;
  void Dispatch(const EventType& type, EventContext& context) { Dispatch(type, &context); }
  // An event that is on its way up.
  virtual void Continue(const EventType& type, EventArgument& argument) = 0;
  virtual IEventDispatcher* ParentDispatcher() const = 0;
};

// The handlers of one object. With an owner, handlers see that as the target, and events climb to its parent.
class EventDispatcher : public IEventDispatcher {
 public:
  explicit EventDispatcher(IEventDispatcher* owner = nullptr) : owner(owner) {}

  void Subscribe(const EventType& type, Handler handler) override;
  void Subscribe(const EventType& type, PlainHandler handler) override;
  void Unsubscribe(const EventType& type, const Handler& handler) override;
  void Unsubscribe(const EventType& type, const PlainHandler& handler) override;

  using IEventDispatcher::Dispatch;
  void Dispatch(const EventType& type, EventContext* context = nullptr) override;
  void Continue(const EventType& type, EventArgument& argument) override;

  IEventDispatcher* ParentDispatcher() const override { return parent; }
  void SetParent(IEventDispatcher* value) { parent = value; }

  void Clear();  // without handlers, owner and parent nothing happens here any more

 private:
  struct Subscriptions {
    explicit Subscriptions(const EventType& type) : type(&type), handlers(type.Name()) {}
    const EventType* type;
    core::QvDelegate<EventArgument&> handlers;
  };
  Subscriptions* Find(const EventType& type) const;
  Subscriptions& FindOrMake(const EventType& type);

  std::vector<std::unique_ptr<Subscriptions>> subscriptions;
  IEventDispatcher* owner;
  IEventDispatcher* parent = nullptr;
};

// One event of one object, to subscribe to.
class EventProperty {
 public:
  EventProperty(IEventDispatcher& target, const EventType& type) : target(&target), type(&type) {}

  IEventDispatcher& Target() const { return *target; }
  const EventType& Type() const { return *type; }

  const EventProperty& operator+=(IEventDispatcher::Handler handler) const;
  const EventProperty& operator+=(IEventDispatcher::PlainHandler handler) const;
  const EventProperty& operator-=(const IEventDispatcher::Handler& handler) const;
  const EventProperty& operator-=(const IEventDispatcher::PlainHandler& handler) const;

 private:
  IEventDispatcher* target;
  const EventType* type;
};

template <class Context>
Context& EventTypeOf<Context>::GetContext(const EventArgument& argument) const {
  return CastContext<Context>(argument.Context());
}

}  // namespace ui
