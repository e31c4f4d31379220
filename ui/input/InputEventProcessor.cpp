#include "ui/input/InputEventProcessor.h"

#include "ui/tree/Control.h"

namespace ui {

Control* InputEventProcessor::FocusedControl() const { return focusedControl.lock().get(); }

void InputEventProcessor::SetFocusedControl(Control* value) {
  const auto previous = focusedControl.lock();
  if (previous.get() == value) return;
  focusedControl = Weak(value);
  if (previous && !previous->IsDestroyed()) {
    previous->RemoveState(VState::Focused);
    previous->Dispatch(ControlEvents::UnFocused);
  }
  if (!value) return;
  value->AddState(VState::Focused);
  value->Dispatch(ControlEvents::Focused);
}

}  // namespace ui
