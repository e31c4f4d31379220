#pragma once

#include "match/data/ScenarioData.h"
#include "match/feedback/Feedback.h"
#include "screens/match/InputController.h"
#include "ui/controls/Button.h"

namespace screens {

class BotController;
class DefendingController;
class GoalkeeperJoystickPredictionInputController;
class GoalkeeperJoystickReactionInputController;
class MovementController;
class PassingController;
class ShootingController;
class TutorialHandController;
class VeskMatchScreen;

// Whenever time stands still, it says what the user may do, and the controllers switch themselves on or off by that.
class UserInputManager : public ui::Control {
 public:
  // What a lesson leaves to the user while he attacks. Without one he may do everything.
  struct Limits {
    bool canShoot = true, canPass = true, canMove = true;
    base::Callback<bool(match::Vector3 target)> isGoodPass = {};  // others are refused
    bool showsHand = true;                                        // in his first match
    bool curvesShot = false;                                      // the hand then presses the ball on its left
  };

  static void Describe(base::Description<UserInputManager>& type);

  void InitializeAll(VeskMatchScreen& value);
  const Limits& CurrentLimits() const { return limits; }
  void SetLimits(Limits value);
  // By the lesson and by the highlight's scenario.
  bool CanPass() const { return limits.canPass && !rules.disablePassing && !isPenalty; }
  bool CanMove() const { return limits.canMove && !rules.disableMove && !isPenalty; }
  void OnHighlightStarted();
  void OnHighlightFinished();
  void OnHighlightOutroEnd();
  void OnHighlightEnded();
  void OnFreezeTimeStart();
  void OnFreezeTimeEnd();
  void Tick(float deltaTime);
  UserInputMode InputMode() const { return inputMode; }
  bool IsPenalty() const { return isPenalty; }  // from which nobody passes or runs

  // --- For the controllers. Points are in pixels from the bottom left.
  bool IsMatchHeld() const;  // then inputs are refused, and nobody ticks
  void SetInputData(match::PlayerId player, const std::shared_ptr<const match::IInputData>& inputData);
  void ShowFeedbackImmediately(std::unique_ptr<match::Feedback> feedback);
  bool IsTapNearPlayerWithBall(match::Vector2 tap) const;
  ui::Control* GetControlHit(match::Vector2 position) const;  // none, or the application, where there is nothing
  bool IsAnyControlPressed(match::Vector2 position) const;
  void ShowShootingCompare(bool value);  // in the bar on top

 protected:
  void OnDestroy() override;

 private:
  void OnFingerDown(match::Finger& finger);
  match::Pressed WhatIsPressed(const match::Finger& finger) const;
  void OnShootPassButtonClick();
  void SetInputMode(UserInputMode value);
  void PlaceShootPassButton(bool isShooting);
  void OfferShot(bool value);

  std::shared_ptr<ui::Button> shootPassButton;
  std::shared_ptr<ui::Image> shootIcon, backIcon;
  std::shared_ptr<TutorialHandController> tutorialHandController;
  std::shared_ptr<ShootingController> shootingController;
  std::shared_ptr<PassingController> passingController;
  std::shared_ptr<MovementController> movementController;
  std::shared_ptr<DefendingController> defendingController;
  std::shared_ptr<BotController> botController;
  std::shared_ptr<GoalkeeperJoystickPredictionInputController> goalkeeperJoystickPredictionController;
  std::shared_ptr<GoalkeeperJoystickReactionInputController> goalkeeperJoystickReactionInputController;

  VeskMatchScreen* screen = nullptr;  // which it is a part of
  UserInputMode inputMode = UserInputMode::None;
  Limits limits;
  match::ScenarioMechanicOptionsWrapper rules;  // of the highlight
  bool isPenalty = false, isShotOffered = false;
  double buttonPressed = 0;    // when a finger came down on the button that begins a shot, in real seconds
  match::Vector2 buttonPlace;  // and where
  std::vector<InputController*> allInputControllers;
};

}  // namespace screens
