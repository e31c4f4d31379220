#include "football/behaviours/DribbleBehaviour.h"

#include "football/animation/FootballerAnimationNode.h"
#include "football/behaviours/DribbleMovementBehaviour.h"
#include "football/decisions/DribbleSolverAPI.h"
#include "football/decisions/ProtoHumanoid.h"
#include "football/match/FootballPlayer.h"

namespace football {
namespace {

// Nobody gets from a standstill to a sprint with one touch, and whoever turns back has to slow down first.
float FastestWithNextTouch(SpeedCategory speed, Vector3 heading, Vector3 wanted) {
  constexpr float TurnsBack = 110;  // degrees
  const bool isRunning = speed >= SpeedCategory::Run;
  if (isRunning && GetAngle(heading, wanted) > TurnsBack) return GFUtil::EnumToFloatVelocity(SpeedCategory::Jog);
  return GFUtil::EnumToFloatVelocity(isRunning ? SpeedCategory::Sprint : SpeedCategory::Run);
}

}  // namespace

void DribbleBehaviour::HandleDribble(PlayerCommandQueue& queue) {
  if (!player.HasBall()) return;
  InputVelocity movement = player.DribbleMovementBehaviour().GetBestDribbleMovement();
  const auto& body = base::Deref(dynamic_cast<const football::FootballPlayer*>(&FootballPlayer()));
  const SpeedCategory speed = body.AnimationController().StateMachineContext().CurrentNode()->Metadata().outSpeed;
  movement.inputVelocityFloat =
      std::min(movement.inputVelocityFloat, FastestWithNextTouch(speed, body.Direction(), movement.inputDirection));
  AddDribbleCommand(queue, movement);
}

void DribbleBehaviour::AddDribbleCommand(PlayerCommandQueue& queue, const InputVelocity& input) {
  const AnimationTime& now = MatchContext().CurrentTime();
  if (now.time < resolverState.nextDribbleResolveTime && player.Humanoid().IsInDribble()) {
    // Once he has made its touch, the next one is under way, and the command would take him back.
    const PlayerCommand& present = player.Humanoid().CurrentCommand();
    const DribbleOption* dribble = present.dribbleOption.get();
    const bool isOver = dribble && !dribble->IsInPlaceCommand() && dribble->ContactTime() < now.time;
    if (!isOver) queue.Add(present);
    return;
  }
  const Vector3 lookAt = LookAheadPoint(0.2f, input.inputDirection);
  queue.Add(base::Deref(player.Humanoid().DribbleSolverAPI())
                .SolveDribble(now, input.inputDirection, input.InputSpeedCategory(), -1, lookAt));
}

std::shared_ptr<DribbleOption> DribbleBehaviour::CreateDribbleOptionFromMovement(Player& player,
                                                                                 const PlayerCommand& movementCommand,
                                                                                 bool allowForceInterrupt) {
  return base::Deref(player.Humanoid().DribbleSolverAPI())
      .SolveDribble(player.MatchContext().CurrentTime(), movementCommand.desiredDirection,
                    movementCommand.desiredSpeedCategory, -1, movementCommand.desiredLookAt, TrickType::None,
                    allowForceInterrupt);
}

}  // namespace football
