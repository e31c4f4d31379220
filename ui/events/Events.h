#pragma once

#include <string>

#include "ui/events/EventDispatcher.h"
#include "ui/events/InputEnums.h"
#include "ui/layout/UiVector.h"

// The framework's events and what they carry. Positions are global, in the pixels of the application.
namespace ui {

class Control;

struct MouseEventContext : EventContext {
  UiVector2 position;
  KeyboardFlags keyFlags = KeyboardFlags::None;
};

struct MouseButtonEventContext : MouseEventContext {
  MouseButton button = MouseButton::None;
  bool isDown = false;
  int pressCount = 1;  // 2 for the second press of a double one, and so on
};

struct MouseMoveEventContext : MouseEventContext {
  UiVector2 delta;  // since the last pointer event; of scroll events, how far the wheel turned
  Control* draggedControl = nullptr;
};

struct DragEventContext : MouseMoveEventContext {
  UiVector2 dragStartPosition;     // of the pointer
  UiVector3 controlStartPosition;  // of the dragged control
  MouseButton pressedButton = MouseButton::None;
  Control* dropTargetControl = nullptr;  // under the pointer

  UiVector2 TotalDelta() const { return position - dragStartPosition; }
  UiVector3 ControlNewPosition() const { return controlStartPosition + TotalDelta(); }
};

struct KeyboardEventContext : EventContext {
  char32_t character = 0;
  KeyboardInputEventType eventType = KeyboardInputEventType::Down;
  KeyboardFlags keyFlags = KeyboardFlags::None;
  KeyCode keyCode = KeyCode::None;
};

struct GlobalEventContext : EventContext {
  std::string id;
};

struct SelectionChangedContext : EventContext {
  SelectionChangedContext(int oldIndex, int newIndex) : oldIndex(oldIndex), newIndex(newIndex) {}
  int oldIndex, newIndex;
};

// A message's own data, whatever its class.
struct MessageContext : EventContext {
  template <class T>
  explicit MessageContext(const T& data) : data(&data), type(&base::TypeOf<T>()) {}

  // None when the data is no T.
  template <class T>
  const T* As() const {
    const char* address = static_cast<const char*>(data);
    for (const base::Type* at = type; at; at = at->base ? &at->base() : nullptr) {
      if (at->id == typeid(T)) return reinterpret_cast<const T*>(address);
      address += at->baseOffset;
    }
    return nullptr;
  }

 private:
  const void* data;
  const base::Type* type;
};

struct MouseEvents {
  static const EventTypeOf<MouseButtonEventContext> Click;          // the left button, on an enabled control
  static const EventTypeOf<MouseButtonEventContext> ClickAnyState;  // also on a disabled one
  static const EventTypeOf<MouseButtonEventContext> Press;
  static const EventTypeOf<MouseButtonEventContext> Release;  // on the control that was pressed
  static const EventTypeOf<MouseMoveEventContext> Move;
  static const EventTypeOf<MouseMoveEventContext> Enter;
  static const EventTypeOf<MouseMoveEventContext> Exit;
  static const EventType ShowTooltip;  // the pointer has rested
  static const EventTypeOf<MouseButtonEventContext> LongPress;
  static const EventTypeOf<MouseMoveEventContext> Scroll;
};

// On the focused control, or on the application when none is focused.
struct KeyboardEvents {
  static const EventTypeOf<KeyboardEventContext> Down;
  static const EventTypeOf<KeyboardEventContext> Up;
  static const EventTypeOf<KeyboardEventContext> Press;
};

// On the dragged control; Drop on the one under the pointer.
struct DragEvents {
  static const EventTypeOf<DragEventContext> DragStarted;
  static const EventTypeOf<DragEventContext> DragEnded;
  static const EventTypeOf<DragEventContext> Drag;
  static const EventTypeOf<DragEventContext> Drop;
};

struct ControlEvents {
  static const EventType Focused;
  static const EventType UnFocused;
  static const EventType StateChanged;
  static const EventTypeOf<MessageContext> CustomEvent;  // an editing command, by its name
};

struct GlobalEvents {
  static const EventTypeOf<GlobalEventContext> GlobalEvent;  // on the application: starts the animations of that id
  static const EventTypeOf<MessageContext> MessageEvent;
};

struct ScrollEvents {
  static const EventType ProgressChanged;
};

// Of lists and other controls with a selection.
struct SelectionEvents {
  static const EventTypeOf<SelectionChangedContext> SelectionChanged;
};

// The events that skins may name.
enum class ExposedEventType : int32_t { Click, Press, Release, SelectionChanged };
constexpr auto EnumNames(ExposedEventType) {
  using enum ExposedEventType;
  return std::to_array<base::EnumName<ExposedEventType>>(
      {{Click, "Click"}, {Press, "Press"}, {Release, "Release"}, {SelectionChanged, "SelectionChanged"}});
}
const EventType& GetEvent(ExposedEventType type);

}  // namespace ui
