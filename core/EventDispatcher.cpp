/*
 * Keeps one shared HandlerList per kind of event, found by the address of its EventType and
 * created at the first subscription. A dispatch calls the handlers of this dispatcher and then
 * climbs to the parent with the same args, so what a handler does to them at one level decides
 * whether the levels above are reached.
 */
#include "core/EventDispatcher.h"

#include "core/QvLog.h"
#include "platform/Console.h"

namespace core {
namespace {

template <class Handler>
bool IsNull(const Handler& handler) {
  // A variant equals another only when both hold the same alternative, so each kind of empty
  // callback is compared in turn.
  return handler == Handler(EventDispatcher::Handler()) || handler == Handler(EventDispatcher::GenericEventListener());
}

}  // namespace

EventDispatcher::~EventDispatcher() {
  // Dispatches still on the stack hold a copy of this pointer and learn from the null that the
  // object is gone.
  if (self) *self = nullptr;
  ClearEventDispatcher();
}

std::shared_ptr<EventDispatcher::Handlers> EventDispatcher::HandlersOf(const EventType& type) const {
  for (const auto& each : subscribed)
    if (each.type == &type) return each.handlers;
  return nullptr;
}

std::shared_ptr<EventDispatcher::Handlers> EventDispatcher::Add(const EventType& type, Handlers::Handler handler) {
  if (IsNull(handler)) {
    platform::WriteToConsole(platform::ConsoleEntry::Warning, "Subscribing with irregular (null) arguments.");
    return nullptr;
  }
  auto handlers = HandlersOf(type);
  if (!handlers) {
    handlers = std::make_shared<Handlers>();
    subscribed.push_back({&type, handlers});
  }
  handlers->Add(std::move(handler));
  return handlers;
}

void EventDispatcher::Remove(const EventType& type, const Handlers::Handler& handler) {
  if (IsNull(handler))
    return platform::WriteToConsole(platform::ConsoleEntry::Info, "Unsubscribing with irregular (null) arguments.");
  if (const auto handlers = HandlersOf(type)) handlers->Remove(handler);
}

void EventDispatcher::ClearEventDispatcher() {
  // The member is emptied before the loop, so a handler whose destruction comes back here can't
  // change the vector being walked.
  for (const auto& each : std::exchange(subscribed, {})) each.handlers->Clear();
}

void EventDispatcher::Dispatch(const EventType& type) {
  EventArgs args(*this);
  Dispatch(type, args);
}

void EventDispatcher::Dispatch(const EventType& type, EventArgs& args) {
  if (!self) self = std::make_shared<EventDispatcher*>(this);
  const auto alive = self;

  args.currentTarget = this;
  if (const auto handlers = HandlersOf(type)) {
    const auto report = [] {
      QvLog::FatalError("Exception caught while executing an EventDispatcher handler", base::Exception::Current());
    };
    handlers->Call(report, args);
  }
  // The flag is tested first: a handler may have deleted this dispatcher, and the virtual call
  // below would then use a dead object.
  if (!*alive || !args.Bubbles() || args.Consumed()) return;
  if (auto* parent = ParentEventDispatcher()) parent->Dispatch(type, args);
}

}  // namespace core
