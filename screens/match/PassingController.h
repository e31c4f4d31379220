#pragma once

#include "screens/match/InputController.h"

namespace screens {

// A tap on the pitch passes there, two quick ones lob. A drag that begins away from the ball turns the camera.
class PassingController : public InputController {
 public:
  static void Describe(base::Description<PassingController>& type);

  void EnableInput() override;
  void DisableInput() override;
  void OnFingerDown(const match::Finger& finger) override;

 private:
  struct Tap {
    match::Vector2 place;   // on the screen
    match::Vector3 target;  // on the pitch
  };

  Modes ActivationInputModes() const override { return {UserInputMode::PassingAndMovement}; }
  Modes DeactivationInputModes() const override {
    return {UserInputMode::None, UserInputMode::Shooting, UserInputMode::Defending, UserInputMode::Goalkeeping};
  }
  std::optional<match::CameraType> Camera() const override { return match::CameraType::Passing; }

  void OnFingerUp(const match::Finger& finger) override;
  void OnFingerExpired(const match::Finger& finger) override;

  std::optional<int32_t> passingFinger;  // came down away from who has the ball
  std::optional<int32_t> runningFinger;  // came down on him: until it lifts, others don't pass
  std::optional<Tap> tap;                // the latest, until he passes
};

}  // namespace screens
