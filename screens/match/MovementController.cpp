#include "screens/match/MovementController.h"

#include "match/scene/MatchMarks.h"
#include "match/scene/MatchScene.h"
#include "platform/physics/Raycast.h"
#include "platform/render/LineRenderer.h"
#include "screens/match/UserInputManager.h"

namespace screens {
namespace {

using match::MatchSceneReferences;
using match::Vector3;

constexpr float LineHeight = 0.1f;  // over the grass

// There the run is taken back.
bool IsAtHisFeet(Vector3 target) {
  constexpr float NearFeet = 2;
  return Distance(target, match::HighlightContextBase::I()->LastPlayerWithBallPosition()) < NearFeet;
}

}  // namespace

void MovementController::Describe(base::Description<MovementController>& type) {
  type.Name("MovementController").Base<InputController>();
}

void MovementController::EnableInput() {
  InputController::EnableInput();
  target.reset();
  ListenToFingers(true);
}

void MovementController::DisableInput() {
  InputController::DisableInput();
  ListenToFingers(false);
  if (std::exchange(target, {})) ShowLine(false);  // time ran out, or he passes
}

void MovementController::OnFingerUpdate(const match::Finger& finger) {
  constexpr float Far = 1000, AroundFinger = 2.4f;  // which hides the target
  constexpr base::Color Taken = {1, 1, 1, 1}, Cancelled = {1, 0, 0, 1};
  if (finger.pressed != match::Pressed::PlayerWithBall || !Manager().CanMove()) return;
  if (finger.IsWhereItBegan()) {  // the grass behind his head would be some metres away
    if (Fingers().HasTaken(finger) && std::exchange(target, {})) ShowLine(false);
    return;
  }
  if (!Fingers().Take(finger)) return;
  const auto hit = platform::Raycast(finger.Ray(), Far, platform::LayerMask(match::GroundLayer));
  if (!hit) return;
  target = hit->point + base::Up * LineHeight;
  const bool isCancelled = IsAtHisFeet(*target);
  ShowLine(true);
  auto& line = *MatchSceneReferences::Instance()->movementTrajectory;
  const Vector3 feet = Context()->GetPlayerPosition(Context()->VeskDesignatedPlayerId());
  line.positions = {feet + base::Up * LineHeight, *target};
  line.startColor = line.endColor = isCancelled ? Cancelled : Taken;
  if (isCancelled) return MatchSceneReferences::Instance()->tapMarker->HideTapMarker();
  MatchSceneReferences::Instance()->tapMarker->ShowTapMarker(*target, false, AroundFinger, false, true);
}

void MovementController::OnFingerUp(const match::Finger& finger) {
  if (!Fingers().HasTaken(finger)) return;
  const auto end = std::exchange(target, {});
  if (!end || finger.isCancelled || IsAtHisFeet(*end)) return ShowLine(false);
  MatchSceneReferences::Instance()->tapMarker->HideTapMarker();  // the run shows its own
  auto run = std::make_shared<match::MovementInputData>();
  run->trajectory = {*end};
  run->speed = match::SpeedCategory(4);
  Manager().SetInputData(Context()->VeskDesignatedPlayerId(), run);
  if (Context() && Context()->IsTimeFrozen()) ShowLine(false);  // he can't get there
}

void MovementController::ShowLine(bool value) {
  const MatchSceneReferences* scene = MatchSceneReferences::Instance();
  if (scene && scene->movementTrajectory) scene->movementTrajectory->Node().SetActive(value);
  if (scene && scene->tapMarker && !value) scene->tapMarker->HideTapMarker();
}

}  // namespace screens
