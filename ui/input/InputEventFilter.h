#pragma once

#include "ui/events/InputEnums.h"

namespace ui {

// Turns what fingers, mouse and keys did into events of the tree, once a frame.
class InputEventFilter {
 public:
  virtual ~InputEventFilter() = default;
  virtual void EnqueueKeyboardEvent(KeyboardInputEventType, KeyboardFlags, KeyCode, char32_t) {}
  virtual void Process() {}
};

}  // namespace ui
