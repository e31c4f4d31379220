/*
 * Stands for the Defending mode without handling any input itself; it just names the modes that
 * switch it on and off.
 */
#pragma once

#include "screens/match/InputController.h"

namespace screens {

// While the opponent passes, the user watches.
class DefendingController : public InputController {
 public:
  static void Describe(base::Description<DefendingController>& type) {
    type.Name("DefendingController").Base<InputController>();
  }

 private:
  Modes ActivationInputModes() const override { return {UserInputMode::Defending}; }
  // Goalkeeping ends this controller, whereas BotController counts that mode among those that
  // activate it.
  Modes DeactivationInputModes() const override {
    return {UserInputMode::None, UserInputMode::PassingAndMovement, UserInputMode::Shooting,
            UserInputMode::Goalkeeping};
  }
};

}  // namespace screens
