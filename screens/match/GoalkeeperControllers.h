#pragma once

#include "match/feedback/GoalkeeperTarget.h"
#include "screens/match/InputController.h"
#include "ui/controls/Image.h"

namespace screens {

// The user keeps his goal with a joystick, which moves a target over the goal. This one dives there when the finger
// lifts, while the ball already flies.
class GoalkeeperJoystickReactionInputController : public InputController {
 public:
  static void Describe(base::Description<GoalkeeperJoystickReactionInputController>& type);

  void EnableInput() override;
  void DisableInput() override;
  void OnHighlightOutroEnd() override;
  void Tick(float deltaTime) override;

 protected:
  void OnDestroy() override;

  // Where the joystick points: from -0.5 to 0.5, to the right and down.
  virtual match::Vector3 GetTargetPosition(match::Vector2 stick) const;
  virtual match::GoalkeeperDefendingMode Mode() const { return match::GoalkeeperDefendingMode::JoystickReaction; }

  void OnFingerUpdate(const match::Finger& finger) override;
  void OnFingerUp(const match::Finger& finger) override;

  match::GoalkeeperTarget& ShowTarget();  // the one that shows already, if there is one
  void Dive(const match::DiveInputData& dive);

  std::unique_ptr<match::GoalkeeperTarget> target;

 private:
  Modes ActivationInputModes() const override { return {UserInputMode::Goalkeeping}; }

  bool IsOnJoystick(match::Vector2 position) const;
  match::Vector2 GetNormalizedValue(const match::Finger& finger) const;
  void SetJoystickHeadPosition(match::Vector2 stick);

  std::shared_ptr<ui::Image> joystickBase, joystickHead;
  std::optional<match::DiveInputData> released;  // waits until the match goes on
  double freeSince = 0;                          // when a finger last let go of the joystick, in real seconds
};

// Here the user says where the shot will go, before it is kicked and for some time after. Then the goalkeeper dives by
// himself.
class GoalkeeperJoystickPredictionInputController : public GoalkeeperJoystickReactionInputController {
 public:
  static void Describe(base::Description<GoalkeeperJoystickPredictionInputController>& type);

  void EnableInput() override;
  void Tick(float deltaTime) override;

 private:
  match::Vector3 GetTargetPosition(match::Vector2 stick) const override;
  match::GoalkeeperDefendingMode Mode() const override { return match::GoalkeeperDefendingMode::JoystickPrediction; }
  void OnFingerUpdate(const match::Finger& finger) override;

  float shotDistance = 0;    // metres
  float normalizedStat = 0;  // the shooter's advantage, from 0 to 1
  // Seconds of the match, which slows down right after the shot: those left, and those there were. -1 before the shot.
  float timer = -1, maxTime = -1;
  float secondsSinceShot = 0;  // of the user
  bool userGaveInput = false;
};

}  // namespace screens
