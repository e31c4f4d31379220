/*
 * Keeps a dribble going by queueing either the command already under way or a newly solved one.
 * The resolve time in the shared state decides which, so that the solver isn't asked again in the
 * middle of a touch.
 */
#include "football/behaviours/DribbleBehaviour.h"

#include "football/animation/FootballerAnimationNode.h"
#include "football/behaviours/DribbleMovementBehaviour.h"
#include "football/decisions/DribbleSolverAPI.h"
#include "football/decisions/ProtoHumanoid.h"
#include "football/match/FootballPlayer.h"

namespace football {

void DribbleBehaviour::HandleDribble(PlayerCommandQueue& queue) {
  if (!player.HasBall()) return;
  AddDribbleCommand(queue, player.DribbleMovementBehaviour().GetBestDribbleMovement());
}

void DribbleBehaviour::AddDribbleCommand(PlayerCommandQueue& queue, const InputVelocity& input) {
  const AnimationTime& now = MatchContext().CurrentTime();
  if (now.time < resolverState.nextDribbleResolveTime && player.Humanoid().IsInDribble()) {
    // Once he has made its touch, the next one is under way, and the command would take him back.
    const PlayerCommand& present = player.Humanoid().CurrentCommand();
    const DribbleOption* dribble = present.dribbleOption.get();
    const bool isOver = dribble && !dribble->IsInPlaceCommand() && dribble->ContactTime() < now.time;
    // A command without a dribble option, or with an in-place one, never counts as over and is
    // repeated. When it is over nothing is queued, and solving still waits for the resolve time.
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
  // Solves at once, whatever the resolve time says, and queues nothing: the option goes to the
  // caller. The look-at point comes from the given command instead of LookAheadPoint.
  return base::Deref(player.Humanoid().DribbleSolverAPI())
      .SolveDribble(player.MatchContext().CurrentTime(), movementCommand.desiredDirection,
                    movementCommand.desiredSpeedCategory, -1, movementCommand.desiredLookAt, TrickType::None,
                    allowForceInterrupt);
}

}  // namespace football
