#include "screens/match/PassingController.h"

#include "match/feedback/Feedback.h"
#include "match/scene/MatchScene.h"
#include "platform/physics/Raycast.h"
#include "screens/match/UserInputManager.h"

namespace screens {
namespace {

using match::CameraHolder;
using match::CameraType;
using match::Vector3;

// A player under the finger, else the grass. Nothing where it points to the sky.
std::optional<Vector3> GetPassingPosition(const match::Finger& finger) {
  constexpr float Far = 1000;
  std::optional<Vector3> position;
  for (const platform::RayHit& hit : platform::RaycastAll(
           finger.Ray(), Far, platform::LayerMask(match::GroundLayer) | platform::LayerMask(match::PlayersLayer))) {
    if (hit.collider->Node().Layer() == match::PlayersLayer) return hit.collider->Node().Position();
    position = hit.point;
  }
  return position;
}

}  // namespace

void PassingController::Describe(base::Description<PassingController>& type) {
  type.Name("PassingController").Base<InputController>();
}

void PassingController::EnableInput() {
  InputController::EnableInput();
  if (match::CameraMount* camera = CameraHolder::GetCamera(CameraType::Passing)) camera->orbit = {.recentres = false};
  CameraHolder::SubscribeCameraRotation(CameraType::Passing);
  ListenToFingers(true);
}

void PassingController::DisableInput() {
  ListenToFingers(false);
  if (!Enabled()) return;
  InputController::DisableInput();
  CameraHolder::UnsubscribeCameraRotation(CameraType::Passing);
  const match::CameraMount* passing = CameraHolder::GetCamera(CameraType::Passing);
  match::CameraMount* usual = CameraHolder::GetCamera(CameraType::Default);
  if (passing && usual) CameraHolder::ForceOrbitalAxisValue(*usual, passing->orbit.degrees);
  passingFinger.reset();
  runningFinger.reset();
  tap.reset();
}

void PassingController::OnFingerDown(const match::Finger& finger) {
  if (runningFinger || Manager().IsAnyControlPressed(finger.position)) return;
  const bool isPassing = !Manager().IsTapNearPlayerWithBall(finger.position);
  passingFinger.reset();
  if (!isPassing) tap.reset();  // he rather runs
  (isPassing ? passingFinger : runningFinger) = finger.id;
  CameraHolder::SetVirtualCameraInputEnabled(isPassing);
}

void PassingController::OnFingerUp(const match::Finger& finger) {
  if (runningFinger == finger.id) runningFinger.reset();
  CameraHolder::SetVirtualCameraInputEnabled(!runningFinger);
  if (passingFinger != finger.id || !finger.isTap || !Manager().CanPass() ||
      Manager().IsAnyControlPressed(finger.position))
    return;
  tap.reset();
  const auto target = GetPassingPosition(finger);
  if (!target) return;
  tap = {finger.position, *target};
  Manager().ShowFeedbackImmediately(match::CreateImmediatePassMarker(*Context(), *target));
}

// Now no further tap can follow. Meanwhile the camera may have moved, also by a drag right after the tap.
void PassingController::OnFingerExpired(const match::Finger& finger) {
  const auto& limits = Manager().CurrentLimits();
  if (!tap || finger.tapCount == 0 || (finger.isTap && finger.position != tap->place)) return;  // not the latest one
  const Tap ordered = *std::exchange(tap, std::nullopt);
  if (limits.isGoodPass && !limits.isGoodPass(ordered.target)) return;
  auto pass = std::make_shared<match::PassInputData>();
  pass->isLofted = finger.tapCount > 1;
  pass->position = ordered.target;
  pass->screenPosition = ordered.place;
  Manager().SetInputData(Context()->VeskDesignatedPlayerId(), pass);
}

}  // namespace screens
