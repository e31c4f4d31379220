#pragma once

#include "base/Routine.h"
#include "screens/match/InputController.h"
#include "ui/controls/Control3D.h"
#include "ui/controls/Image.h"
#include "ui/controls/Label.h"
#include "ui/motion/Animation.h"

namespace match {
class ArchController;
}

namespace screens {

class ShotPowerBar;
class TutorialHandController;

// A shot as with a slingshot: the finger presses the ball on its left, middle or right side, which curves it, and pulls
// it down. The farther, the higher and harder. An arch shows when to let go.
class ShootingController : public InputController {
 public:
  static void Describe(base::Description<ShootingController>& type);

  void Initialize(UserInputManager& manager) override;
  void EnableInput() override;
  void DisableInput() override;
  void OnHighlightOutroEnd() override { StopWatchingShot(); }
  void Tick(float deltaTime) override;

  void StopWatchingShot();  // the camera follows the ball again

 protected:
  void OnConstructed();
  void OnDestroy() override;

 private:
  Modes ActivationInputModes() const override { return {UserInputMode::Shooting}; }
  Modes DeactivationInputModes() const override {
    return {UserInputMode::None, UserInputMode::PassingAndMovement, UserInputMode::Defending,
            UserInputMode::Goalkeeping};
  }
  std::optional<match::CameraType> Camera() const override { return match::CameraType::Shooting; }
  int32_t CameraPriority() const override { return 110; }

  void OnFingerDown(const match::Finger& finger) override;
  void OnFingerUpdate(const match::Finger& finger) override;
  void OnFingerUp(const match::Finger& finger) override;

  void ResetState();
  void TransitionInOut(bool isAnimateIn, base::Callback<void()> onFinished);
  float LookHeightAtBall(const match::CameraMount& camera) const;
  void OnCameraToShootFinished();
  void SetPlayerVisible(bool value);
  void SeeBallPastShooter();
  void TakeEarlyFinger(const match::Finger& finger);
  void ChoosePatch(int32_t patch, ui::Image& picture);
  void ShowAiming(bool value);
  void Aim(const match::Finger& finger, float power);
  void ShakePendulum(float penalty);
  void PlaceTapMarker(const match::Finger& finger, float power);
  void TrackGesture(const match::Finger& finger) const;
  bool IsRefused(const match::ArchController& arch);
  base::Routine ShootAfterDelay(match::ArchController& arch);
  void ShowHand();
  match::ArchController* Arch() const;  // none until it has been shown

  std::shared_ptr<ui::Image> ballFrame, centralPatch, leftPatch, rightPatch;
  std::shared_ptr<ui::Image> middleButton, leftButton, rightButton, tapMarker;
  std::shared_ptr<ui::Control3D> pendulum;
  std::shared_ptr<ShotPowerBar> shotPowerBar;
  std::shared_ptr<ui::Label> errorMessageLabel;
  std::shared_ptr<ui::Animation> errorFade = std::make_shared<ui::Animation>();
  std::shared_ptr<TutorialHandController> tutorialHandController;

  int32_t dragFinger = 0;
  std::optional<int32_t> earlyFinger;               // came down before the camera was ready
  std::optional<match::Vector2> dragStartPosition;  // none between drags
  double dragStartTime = 0;
  std::optional<float> watchedFromDistance;  // from the goal, while a shot flies
  bool isShootingCameraReady = false;
  bool isAiming = false;
  bool isPlayerVisible = true;             // who shoots
  std::optional<match::PlayerId> shooter;  // until the ball has left him
  std::optional<int32_t> patchChosen;      // 1 left, 0 middle, -1 right
  float currentPulseOffset = 0;
  float spin = 0;
  float initialSpeed = 0;
  match::Vector3 transposerTargetOffset;
  std::shared_ptr<ui::Animation> transitionAnimation;
  base::Routine shootDelayFrameRoutine;
};

}  // namespace screens
