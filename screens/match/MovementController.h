#pragma once

#include "screens/match/InputController.h"

namespace screens {

// A drag from who has the ball sends him to its end. Back at his feet it is taken back.
class MovementController : public InputController {
 public:
  static void Describe(base::Description<MovementController>& type);

  void EnableInput() override;
  void DisableInput() override;

 private:
  Modes ActivationInputModes() const override { return {UserInputMode::PassingAndMovement}; }
  Modes DeactivationInputModes() const override {
    return {UserInputMode::None, UserInputMode::Shooting, UserInputMode::Defending, UserInputMode::Goalkeeping};
  }

  void OnFingerUpdate(const match::Finger& finger) override;
  void OnFingerUp(const match::Finger& finger) override;
  static void ShowLine(bool value);

  std::optional<match::Vector3> target;  // none until a finger has moved, and when it is back
};

}  // namespace screens
