#pragma once

#include "football/match/RandomGenerator.h"
#include "screens/match/InputController.h"

namespace screens {

class ThinkingDotsControl;

// Plays for the opponent whenever he attacks and time stands still: first a pass, then a shot.
class BotController : public InputController {
 public:
  static void Describe(base::Description<BotController>& type);

  bool IsShooting() const;
  // Where a shot goes, seen from the middle of the goal line. Either side is as likely.
  static match::Vector3 ChooseTarget(football::RandomGenerator& random, match::Vector2 goalSize);

  void EnableInput() override;
  void DisableInput() override;
  void Tick(float deltaTime) override;

 private:
  Modes ActivationInputModes() const override { return {UserInputMode::Defending, UserInputMode::Goalkeeping}; }
  Modes DeactivationInputModes() const override {
    return {UserInputMode::None, UserInputMode::PassingAndMovement, UserInputMode::Shooting};
  }

  std::shared_ptr<match::PassInputData> ChoosePass();
  std::shared_ptr<match::ShootInputData> ChooseShot();
  match::PlayerId ChooseReceiver(match::PlayerId passer, match::Vector3 goal) const;
  void SendLater(float delaySeconds, std::shared_ptr<const match::IInputData> input);
  void Send();

  std::shared_ptr<ThinkingDotsControl> thinkingDots;
  football::RandomGenerator randomGenerator;
  std::shared_ptr<const match::IInputData> decision;  // none unless he thinks
  float secondsToThink = 0;
};

}  // namespace screens
