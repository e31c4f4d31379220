#include "tools/steering/DravelCustomCommandTestController.h"

#include "core/helpers/StringFormat.h"
#include "football/animation/DravelFootballerAnimationController.h"
#include "football/ball/BallController.h"
#include "football/diagnostics/AnimationEngineStatHelpers.h"
#include "football/match/FootballMatchContext.h"
#include "football/views/DravelAnimationControllerView.h"
#include "platform/input/Input.h"
#include "platform/scene/SceneNode.h"

namespace football {

void ExecutionLog::Add(float time, int32_t commandEntryIndex, const DravelFootballerStateMachineContext& context) {
  states.push_back(core::Substitute("[{0:F3}] ({1}) {2}", time, commandEntryIndex, context));
}

void ExecutionLog::AddTouch(float time, Vector3 touch, Vector3 ball) {
  constexpr float Reach = 1;
  const float distance = Distance(touch, ball);
  if (distance > Reach) errorLogged = true;
  states.push_back(core::Substitute("[{0:F3}] he touches ({1:F2}, {2:F2}, {3:F2}), {4:F2} m from the ball", time,
                                    touch.x, touch.y, touch.z, distance));
}

DravelFootballerAnimationController& DravelCustomCommandTestController::Body() const {
  const auto* view = Node().GetComponent<DravelAnimationControllerView>();
  return dynamic_cast<DravelFootballerAnimationController&>(base::Deref(base::Deref(view).AnimationController()));
}

void DravelCustomCommandTestController::Play() {
  FootballMatchContext& match = base::Deref(Body().Context());
  const float now = match.CurrentTime().time;
  const auto played = command.Clone(match.memory);
  for (FootballerAnimationCommandEntry& entry : played->entries) entry.time += now;
  played->horizontalOffsetStartTime += now;
  played->horizontalOffsetEndTime += now;
  Body().SetCommand(played);
  log = {};
  loggedEntry = -1;
}

void DravelCustomCommandTestController::OnUpdate() {
  if (platform::Input().HasKeyGoneDown(platform::KeyCode::J)) Play();
  LogChanges(Body().Context()->CurrentTime().time);
}

void DravelCustomCommandTestController::LogChanges(float now) {
  int32_t entry = -1;
  for (const FootballerAnimationCommandEntry& each : Body().CurrentCommand()->entries) entry += each.time <= now;
  const DravelFootballerStateMachineContext& playing = Body().StateMachineContext();
  if (playing.CurrentAnimationEvent().type == AnimationEventType::Kick)
    log.AddTouch(now, BallContactPositionWorld(playing.CurrentNodeContext(), Body().CurrentTransform()),
                 Body().Context()->ballController->GetPosition());
  const bool isNewEntry = std::exchange(loggedEntry, entry) != entry;
  const bool isNewClip = std::exchange(loggedClip, playing.CurrentNode()) != playing.CurrentNode();
  if (isNewEntry || isNewClip) log.Add(now, entry, playing);
}

}  // namespace football
