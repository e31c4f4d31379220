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
  if (match::CameraMount* camera = CameraHolder::GetCamera(CameraType::Passing)) {
    camera->orbit = {.recentres = false};
    camera->Jump();
  }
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
  isPassing = false;
}

void PassingController::OnFingerDown(const match::Finger& finger) {
  if (Manager().IsAnyControlPressed(finger.position)) return;
  isPassing = !Manager().IsTapNearPlayerWithBall(finger.position);
  CameraHolder::SetVirtualCameraInputEnabled(isPassing);
}

void PassingController::OnFingerUp(const match::Finger& finger) {
  CameraHolder::SetVirtualCameraInputEnabled(true);
  if (!isPassing || !Manager().CanPass() || !finger.isTap || Manager().IsAnyControlPressed(finger.position)) return;
  if (const auto position = GetPassingPosition(finger))
    Manager().ShowFeedbackImmediately(match::CreateImmediatePassMarker(*Context(), *position));
}

void PassingController::OnFingerExpired(const match::Finger& finger) {
  const auto& limits = Manager().CurrentLimits();
  if (!isPassing || !Manager().CanPass() || !finger.isTap || Manager().IsAnyControlPressed(finger.position)) return;
  const auto position = GetPassingPosition(finger);
  if (!position || (limits.isGoodPass && !limits.isGoodPass(*position))) return;
  auto pass = std::make_shared<match::PassInputData>();
  pass->isLofted = finger.tapCount > 1;
  pass->position = *position;
  pass->screenPosition = finger.position;
  Manager().SetInputData(Context()->VeskDesignatedPlayerId(), pass);
}

}  // namespace screens
