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

}  // namespace

void MovementController::Describe(base::Description<MovementController>& type) {
  type.Name("MovementController").Base<InputController>();
}

void MovementController::EnableInput() {
  InputController::EnableInput();
  dribblingFinger.reset();
  ListenToFingers(true);
}

void MovementController::DisableInput() {
  InputController::DisableInput();
  ListenToFingers(false);
  if (std::exchange(dribblingFinger, {})) ShowLine(false);  // time ran out, or he passes
}

void MovementController::OnFingerDown(const match::Finger& finger) {
  if (dribblingFinger || !Manager().CanMove() || Manager().IsAnyControlPressed(finger.position) ||
      !Manager().IsTapNearPlayerWithBall(finger.position))
    return;
  dribblingFinger = finger.id;
  target.reset();
}

void MovementController::OnFingerUpdate(const match::Finger& finger) {
  constexpr float Far = 1000, AroundFinger = 2.4f;  // which hides the target
  constexpr base::Color Taken = {1, 1, 1, 1}, Cancelled = {1, 0, 0, 1};
  if (dribblingFinger != finger.id) return;
  if (finger.IsWhereItBegan()) {  // the grass behind his head would be some metres away
    target.reset();
    return ShowLine(false);
  }
  const auto hit = platform::Raycast(finger.Ray(), Far, platform::LayerMask(match::GroundLayer));
  if (!hit) return;
  target = hit->point + base::Up * LineHeight;
  const bool isCancelled = ShouldCancelDribble();
  ShowLine(true);
  auto& line = *MatchSceneReferences::Instance()->movementTrajectory;
  const Vector3 feet = Context()->GetPlayerPosition(Context()->VeskDesignatedPlayerId());
  line.positions = {feet + base::Up * LineHeight, *target};
  line.startColor = line.endColor = isCancelled ? Cancelled : Taken;
  if (isCancelled) return MatchSceneReferences::Instance()->tapMarker->HideTapMarker();
  MatchSceneReferences::Instance()->tapMarker->ShowTapMarker(*target, false, AroundFinger, false, true);
}

void MovementController::OnFingerUp(const match::Finger& finger) {
  if (dribblingFinger != finger.id) return;
  dribblingFinger.reset();
  if (!target || finger.isCancelled || ShouldCancelDribble()) return ShowLine(false);
  MatchSceneReferences::Instance()->tapMarker->HideTapMarker();  // the run shows its own
  auto run = std::make_shared<match::MovementInputData>();
  run->trajectory = {*target};
  run->speed = match::SpeedCategory(4);
  Manager().SetInputData(Context()->VeskDesignatedPlayerId(), run);
  if (Context() && Context()->IsTimeFrozen()) ShowLine(false);  // he can't get there
}

bool MovementController::ShouldCancelDribble() const {
  constexpr float NearFeet = 2;
  return target && Distance(*target, Context()->LastPlayerWithBallPosition()) < NearFeet;
}

void MovementController::ShowLine(bool value) {
  const MatchSceneReferences* scene = MatchSceneReferences::Instance();
  if (scene && scene->movementTrajectory) scene->movementTrajectory->Node().SetActive(value);
  if (scene && scene->tapMarker && !value) scene->tapMarker->HideTapMarker();
}

}  // namespace screens
