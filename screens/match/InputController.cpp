#include "screens/match/InputController.h"

#include "platform/frame/FrameTime.h"

namespace screens {

using match::FingerGestures;

void InputController::Describe(base::Description<InputController>& type) {
  type.Name("InputController").Base<Control>();
}

void InputController::OnDestroy() {
  Control::OnDestroy();
  ListenToFingers(false);
}

void InputController::EnableInput() {
  SetEnabled(true);
  SetVisible(true);
  if (const auto camera = Camera()) match::CameraHolder::SetPriority(*camera, CameraPriority());
}

void InputController::DisableInput() {
  SetEnabled(false);
  SetVisible(false);
  if (const auto camera = Camera()) match::CameraHolder::SetPriority(*camera, 0);
}

void InputController::OnUserInputModeChanged(UserInputMode mode) {
  if (std::ranges::count(ActivationInputModes(), mode)) EnableInput();
  if (std::ranges::count(DeactivationInputModes(), mode)) DisableInput();
}

void InputController::ListenToFingers(bool value) {
  FingerGestures* fingers = FingerGestures::Instance();
  if (!fingers) return;
  fingers->OnFingerDown -= {this, &InputController::OnFingerDown};
  fingers->OnFingerUpdate -= {this, &InputController::OnFingerUpdate};
  fingers->OnFingerUp -= {this, &InputController::OnFingerUp};
  if (!value) return;
  fingers->OnFingerDown += {this, &InputController::OnFingerDown};
  fingers->OnFingerUpdate += {this, &InputController::OnFingerUpdate};
  fingers->OnFingerUp += {this, &InputController::OnFingerUp};
  listensSince = platform::Time().UnscaledNow();
}

bool InputController::IsMeantForThis(const match::Finger& finger) const {
  return finger.downTime >= listensSince - match::Finger::TapSeconds;
}

}  // namespace screens
