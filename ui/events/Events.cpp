/*
 * Defines the event constants and maps those that skins may name onto them. An event type is
 * compared by address, so a subscription and a dispatch meet only when both use the same one of
 * these objects; a second object with the same name would be another event. The flag after the
 * name decides whether a dispatch climbs to the parents. Being constinit, they are ready before
 * any dynamic initialisation, so static objects elsewhere may refer to them.
 */
#include "ui/events/Events.h"

namespace ui {

constinit const EventTypeOf<MouseButtonEventContext> MouseEvents::Click("Click", true);
constinit const EventTypeOf<MouseButtonEventContext> MouseEvents::ClickAnyState("ClickAnyState", true);
constinit const EventTypeOf<MouseButtonEventContext> MouseEvents::Press("Press", true);
constinit const EventTypeOf<MouseButtonEventContext> MouseEvents::Release("Release", true);
constinit const EventTypeOf<MouseMoveEventContext> MouseEvents::Move("Move", true);
constinit const EventTypeOf<MouseMoveEventContext> MouseEvents::Enter("Enter", true);
constinit const EventTypeOf<MouseMoveEventContext> MouseEvents::Exit("Exit", true);
constinit const EventType MouseEvents::ShowTooltip("ShowTooltip", true);
constinit const EventTypeOf<MouseButtonEventContext> MouseEvents::LongPress("LongPress", true);
constinit const EventTypeOf<MouseMoveEventContext> MouseEvents::Scroll("Scroll", true);

constinit const EventTypeOf<KeyboardEventContext> KeyboardEvents::Down("Down", true);
constinit const EventTypeOf<KeyboardEventContext> KeyboardEvents::Up("Up", true);
constinit const EventTypeOf<KeyboardEventContext> KeyboardEvents::Press("Press", true);

// The first three stay on the control they are dispatched to; Drop climbs, so a container can
// handle a drop on one of its children.
constinit const EventTypeOf<DragEventContext> DragEvents::DragStarted("DragStarted", false);
constinit const EventTypeOf<DragEventContext> DragEvents::DragEnded("DragEnded", false);
constinit const EventTypeOf<DragEventContext> DragEvents::Drag("Drag", false);
constinit const EventTypeOf<DragEventContext> DragEvents::Drop("Drop", true);

// These do not climb: to hear of a child's focus or state, a handler must be subscribed to that
// child.
constinit const EventType ControlEvents::Focused("Focused", false);
constinit const EventType ControlEvents::UnFocused("UnFocused", false);
constinit const EventType ControlEvents::StateChanged("StateChanged", false);
constinit const EventTypeOf<MessageContext> ControlEvents::CustomEvent("CustomEvent", false);

constinit const EventTypeOf<GlobalEventContext> GlobalEvents::GlobalEvent("GlobalEvent", true);
constinit const EventTypeOf<MessageContext> GlobalEvents::MessageEvent("MessageEvent", true);

constinit const EventType ScrollEvents::ProgressChanged("ProgressChanged", false);
constinit const EventTypeOf<SelectionChangedContext> SelectionEvents::SelectionChanged("SelectionChanged", false);

// The result refers to a constant and stays valid. A number cast to the enum that has no
// enumerator, such as 4, matches no case and ends in the exception.
const EventType& GetEvent(ExposedEventType type) {
  switch (type) {
    case ExposedEventType::Click: return MouseEvents::Click;
    case ExposedEventType::Press: return MouseEvents::Press;
    case ExposedEventType::Release: return MouseEvents::Release;
    case ExposedEventType::SelectionChanged: return SelectionEvents::SelectionChanged;
  }
  throw base::ArgumentOutOfRangeException("type");
}

}  // namespace ui
