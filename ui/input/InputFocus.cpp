#include "ui/input/FocusRegionAddon.h"
#include "ui/tree/Application.h"
#include "ui/tree/ControlUtil.h"

// The keyboard's way through an application: who has the focus, and what keys and typed texts do.
namespace ui {

void InputEventProcessor::ProcessNewText(const std::string& text) {
  if (auto* focusedText = dynamic_cast<ITextInputControl*>(FocusedControl())) focusedText->SetText(text);
}

void InputEventProcessor::ProcessCustomEvent(const std::string& commandName) {
  MessageContext context(commandName);
  application.Dispatch(ControlEvents::CustomEvent, context);
}

void InputEventProcessor::EnqueueKeyboardEvent(KeyboardInputEventType type, KeyboardFlags flags, KeyCode code,
                                               char32_t character) {
  KeyboardEventContext context;
  context.eventType = type;
  context.keyFlags = flags;
  context.keyCode = code;
  context.character = character;
  keyboardEvents.push_back(context);
}

void InputEventProcessor::ProcessKeyboard() {
  const auto typeOf = [](KeyboardInputEventType type) -> const EventType& {
    switch (type) {
      case KeyboardInputEventType::Down: return KeyboardEvents::Down;
      case KeyboardInputEventType::Up: return KeyboardEvents::Up;
      case KeyboardInputEventType::Press: return KeyboardEvents::Press;
    }
    throw base::ArgumentOutOfRangeException("type");
  };
  if (keyboardEvents.empty()) return;
  for (KeyboardEventContext& context : std::exchange(keyboardEvents, {})) {
    Control* target = FocusedControl();
    const auto* region = FocusRegion();
    if (!target && region) target = region->Control();  // a popup in which nothing can have the focus
    (target ? target : &application)->Dispatch(typeOf(context.eventType), &context);
  }
}

Control* InputEventProcessor::FocusedControl() const {
  const auto control = focusedControl.lock();
  if (control && control->IsDestroyed()) return application.Focusable() ? &application : nullptr;
  return control.get();
}

bool InputEventProcessor::HasFocus(const Control& control) const { return focusedControl.lock().get() == &control; }

void InputEventProcessor::SetFocusedControl(Control* value) {
  const auto old = focusedControl.lock();
  if (old.get() == value || !isFocusingAllowed) return;
  focusedControl.reset();
  focused.LeaveFor(value);
  if (old && !old->IsDestroyed()) old->Dispatch(ControlEvents::UnFocused);
  if (!focusedControl.expired()) return;  // a handler gave the focus to somebody else

  if (!value || value->IsDestroyed())
    value = application.Focusable() && !application.IsDestroyed() ? &application : nullptr;
  if (!value) return;
  focusedControl = Weak(value);
  if (auto* region = ControlUtil::FindAddonInParents<FocusRegionAddon>(value)) {
    focusRegion = Weak(region);
    region->SetFocusedControl(value);
  }
  focused.Enter(*value);
  value->Dispatch(ControlEvents::Focused);
}

void InputEventProcessor::SetIsFocusingAllowed(bool value) {
  if (!value) SetFocusedControl(nullptr);
  isFocusingAllowed = value;
}

// Whoever had the focus below doesn't hear that it is gone: it comes back when this region ends.
void InputEventProcessor::ActivateFocusRegion(FocusRegionAddon& region) {
  for (const auto& active : focusRegionStack)
    if (active.lock().get() == &region) return;
  focusRegionStack.push_back(Weak(&region));
  focusedControl.reset();
  focusRegion = Weak(&region);
  region.Focus();
}

void InputEventProcessor::DeactivateFocusRegion(FocusRegionAddon& region) {
  const auto count = std::erase_if(focusRegionStack, [&region](const auto& active) {
    const auto alive = active.lock();
    return !alive || alive.get() == &region;
  });
  if (count == 0 || FocusRegion() != &region) return;
  focusRegion.reset();
  if (focusRegionStack.empty()) return;
  const auto below = focusRegionStack.back().lock();
  focusRegion = below;
  below->Focus();
}

}  // namespace ui
