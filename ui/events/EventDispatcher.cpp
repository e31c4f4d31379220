/*
 * Delivers events to the handlers subscribed for their type, then on to the parents. Dispatch
 * makes one argument for the whole journey and Continue passes it from level to level, until the
 * type, a consumed argument or the last parent ends it. An owner, where set, stands in for the
 * dispatcher as target and supplies the next parent. EventProperty only forwards its operators to
 * its target.
 */
#include "ui/events/EventDispatcher.h"

#include <algorithm>

#include "core/QvDelegateSafeSubscriber.h"

namespace ui {
namespace {

// Also ends calls of a dispatch under way: what the handler belongs to may be going.
template <class Handler>
void TakeAway(core::QvDelegate<EventArgument&>& event, const Handler& handler) {
  core::QvDelegateSafeSubscriber owner;
  owner.SafeSubscribe(event, handler);  // the same subscription, which now ends with its owner
}

}  // namespace

// Runs from the original target up to and including the current one, so during a dispatch the list
// grows with each level.
std::vector<IEventDispatcher*> EventArgument::AllTargets() const {
  std::vector<IEventDispatcher*> targets;
  for (IEventDispatcher* target = originalTarget; target; target = target->ParentDispatcher()) {
    targets.push_back(target);
    if (target == currentTarget) break;
  }
  return targets;
}

EventDispatcher::Subscriptions* EventDispatcher::Find(const EventType& type) const {
  for (const auto& each : subscriptions)
    if (each->type == &type) return each.get();
  return nullptr;
}

EventDispatcher::Subscriptions& EventDispatcher::FindOrMake(const EventType& type) {
  if (auto* found = Find(type)) return *found;
  // Held by pointer, so that a list being dispatched keeps its place when a handler subscribes to
  // a new type and the vector grows.
  subscriptions.push_back(std::make_unique<Subscriptions>(type));
  return *subscriptions.back();
}

void EventDispatcher::Subscribe(const EventType& type, Handler handler) {
  FindOrMake(type).handlers.Subscribe(std::move(handler));
}

void EventDispatcher::Subscribe(const EventType& type, PlainHandler handler) {
  FindOrMake(type).handlers.Subscribe(std::move(handler));
}

void EventDispatcher::Unsubscribe(const EventType& type, const Handler& handler) {
  // A type nobody subscribed to has no list, and none is made for it here.
  if (auto* found = Find(type)) TakeAway(found->handlers, handler);
}

void EventDispatcher::Unsubscribe(const EventType& type, const PlainHandler& handler) {
  if (auto* found = Find(type)) TakeAway(found->handlers, handler);
}

void EventDispatcher::Dispatch(const EventType& type, EventContext* context) {
  EventArgument argument(owner ? *owner : *this, context);
  Continue(type, argument);
}

void EventDispatcher::Continue(const EventType& type, EventArgument& argument) {
  argument.currentTarget = owner ? owner : this;
  // Read first: handlers may move or destroy the object, and the event goes where it was going.
  IEventDispatcher* next = owner ? owner->ParentDispatcher() : parent;
  if (auto* found = Find(type)) found->handlers.Dispatch(argument);
  // Uses only the parameters and the local, since the object may be gone by now. Consumption is
  // looked at after this level's dispatch, so it keeps the event from the parents.
  if (type.ShouldPropagate() && next && !argument.IsConsumed()) next->Continue(type, argument);
}

// Cutting the links as well means that a later Dispatch ends here instead of reaching a former
// parent.
void EventDispatcher::Clear() {
  subscriptions.clear();
  owner = nullptr;
  parent = nullptr;
}

const EventProperty& EventProperty::operator+=(IEventDispatcher::Handler handler) const {
  target->Subscribe(*type, std::move(handler));
  return *this;
}

const EventProperty& EventProperty::operator+=(IEventDispatcher::PlainHandler handler) const {
  target->Subscribe(*type, std::move(handler));
  return *this;
}

const EventProperty& EventProperty::operator-=(const IEventDispatcher::Handler& handler) const {
  target->Unsubscribe(*type, handler);
  return *this;
}

const EventProperty& EventProperty::operator-=(const IEventDispatcher::PlainHandler& handler) const {
  target->Unsubscribe(*type, handler);
  return *this;
}

}  // namespace ui
