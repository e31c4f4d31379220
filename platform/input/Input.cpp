#include "platform/input/Input.h"

#include "base/Text.h"

namespace platform {

const InputState::Switch& InputState::KeyState(KeyCode key) const {
  static const Switch Unknown;
  const auto index = size_t(key);
  return index < keys.size() && !areKeysTaken ? keys[index] : Unknown;
}

const InputState::Switch& InputState::ButtonState(int button) const {
  static const Switch AtRest;
  return isPointerTaken ? AtRest : buttons.at(size_t(button));
}

KeyFlags InputState::HeldFlags() const {
  const auto flag = [this](KeyCode left, KeyCode right, KeyFlags flag) {
    return IsKeyHeld(left) || IsKeyHeld(right) ? flag : KeyFlags::None;
  };
  return flag(KeyCode::LeftShift, KeyCode::RightShift, KeyFlags::Shift) |
         flag(KeyCode::LeftControl, KeyCode::RightControl, KeyFlags::Control) |
         flag(KeyCode::LeftAlt, KeyCode::RightAlt, KeyFlags::Alt) |
         flag(KeyCode::LeftCommand, KeyCode::RightCommand, KeyFlags::Command);
}

std::shared_ptr<ScreenKeyboard> InputState::OpenKeyboard(ScreenKeyboard::Settings settings) {
  if (const auto open = keyboard.lock()) open->Close();
  auto opened = std::make_shared<ScreenKeyboard>(std::move(settings));
  keyboard = opened;
  return opened;
}

void InputState::BeginFrame() {
  isPointerTaken = areKeysTaken = false;
  std::erase_if(touches, [](const Touch& touch) { return touch.phase >= TouchPhase::Ended; });
  for (Touch& touch : touches) {
    touch.phase = TouchPhase::Stationary;
    touch.movement = {};
  }
  mouseMovement = {};
  wheel = {};
  for (Switch& button : buttons) button.hasChanged = false;
  for (Switch& key : keys) key.hasChanged = false;
  for (Switch& button : padButtons) button.hasChanged = false;
  keyEvents.clear();

  while (!pending.empty()) {
    if (!std::visit([this](const auto& change) { return Apply(change); }, pending.front())) break;
    pending.pop_front();
  }

  if (const auto open = keyboard.lock())
    for (const KeyEvent& event : keyEvents) open->Process(event);
}

bool InputState::Apply(const TouchChange& change) {
  const auto known = std::find_if(touches.begin(), touches.end(),
                                  [&](const Touch& touch) { return touch.fingerId == change.fingerId; });
  const bool ends = change.phase >= TouchPhase::Ended;
  if (known == touches.end()) {
    if (change.phase == TouchPhase::Began) touches.push_back({change.fingerId, TouchPhase::Began, change.position});
    return true;  // a finger that was never seen pressed can't move or leave
  }
  if (known->phase >= TouchPhase::Ended) return false;
  if (known->phase == TouchPhase::Began) return false;  // in a slow frame it would seem to press where it is dragged to

  known->movement += change.position - known->position;
  known->position = change.position;
  if (ends) known->phase = change.phase;
  if (known->phase == TouchPhase::Stationary) known->phase = TouchPhase::Moved;
  return true;
}

bool InputState::Apply(const MouseMove& change) {
  if (std::ranges::any_of(buttons, &Switch::hasChanged)) return false;  // it was pressed where the mouse still is
  mouseMovement += change.position - mousePosition;
  mousePosition = change.position;
  return true;
}

bool InputState::Apply(const ButtonChange& change) {
  if (change.button < 0 || change.button >= ButtonCount) return true;
  return Set(buttons[size_t(change.button)], change.isDown);
}

bool InputState::Set(Switch& button, bool isDown) {
  if (button.isHeld == isDown) return true;
  if (button.hasChanged) return false;
  button = {.isHeld = isDown, .hasChanged = true};
  return true;
}

bool InputState::Apply(const PadAxisChange& change) {
  padAxes.at(size_t(change.axis)) = change.value;
  return true;
}

bool InputState::Apply(const PadButtonChange& change) {
  return Set(padButtons.at(size_t(change.button)), change.isDown);
}

bool InputState::Apply(const WheelTurn& change) {
  wheel += change.notches;
  return true;
}

bool InputState::Apply(const KeyChange& change) {
  const auto index = size_t(change.key);
  if (change.key == KeyCode::None || index >= keys.size()) return true;
  Switch& key = keys[index];
  if (!key.isHeld && !change.isDown) return true;
  if (!Set(key, change.isDown)) return false;
  keyEvents.push_back({.isDown = change.isDown, .key = change.key, .flags = HeldFlags()});
  return true;
}

bool InputState::Apply(const TypedText& change) {
  for (size_t at = 0; at < change.text.size();)
    keyEvents.push_back({.character = base::NextCharacter(change.text, at), .flags = HeldFlags()});
  return true;
}

}  // namespace platform
