#pragma once

#include "base/Exception.h"

namespace ui {

class EventArgument;

// The data of an event. The one who dispatches it owns it; handlers copy what they need later.
struct EventContext {
  virtual ~EventContext() = default;
};

// One kind of event, known by its address: a constant of a catalogue such as MouseEvents.
class EventType {
 public:
  // Names are for reports. Events that propagate climb to the parents.
  constexpr EventType(const char* name, bool shouldPropagate) : name(name), shouldPropagate(shouldPropagate) {}
  EventType(const EventType&) = delete;
  EventType& operator=(const EventType&) = delete;

  constexpr const char* Name() const { return name; }
  constexpr bool ShouldPropagate() const { return shouldPropagate; }
  friend bool operator==(const EventType& a, const EventType& b) { return &a == &b; }

 private:
  const char* name;
  bool shouldPropagate;
};

// Of events that carry a context of one class.
template <class Context>
class EventTypeOf : public EventType {
 public:
  using EventType::EventType;
  Context& GetContext(const EventArgument& argument) const;  // throws where it is absent or of another class
};

template <class Context>
Context& CastContext(EventContext* context) {
  if (!context) throw base::NullReferenceException();
  if (auto* found = dynamic_cast<Context*>(context)) return *found;
  throw base::InvalidCastException();
}

}  // namespace ui
