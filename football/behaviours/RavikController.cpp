#include "football/behaviours/RavikController.h"

#include "football/ai/AISystem.h"
#include "football/ai/Player.h"
#include "football/ai/ProxyAiSettings.h"
#include "football/ai/Team.h"
#include "football/ai/rigging/ActionRiggingContext.h"
#include "football/behaviours/DribbleBehaviour.h"
#include "football/behaviours/GoalkeeperBehaviour.h"
#include "football/behaviours/InterceptBehaviour.h"
#include "football/behaviours/PassBehaviour.h"
#include "football/behaviours/ShootBehaviour.h"
#include "football/behaviours/TackleBehaviour.h"

namespace football {

void RavikController::RequestCommand(PlayerCommandQueue& queue) {
  if (Player().IsGoalkeeper())
    Player().GoalkeeperBehaviour().HandleGoalkeeping(queue);
  else
    RequestFieldPlayerCommand(queue);
}

void RavikController::RequestFieldPlayerCommand(PlayerCommandQueue& queue) {
  InputVelocity input;
  if (Player().IsMatchDesignatedPlayer())
    input.inputDirection = Player().GetMovement().Normalized();
  else
    input = GetStrategyInput();
  if (Player().Team().StopTickingPlayers()) return StopPlayer(queue);

  ResolveKickOff(queue);
  DecideOnBall(queue, input);
  DecideOnPossession(queue);
  ResolveMovement(queue, input);
}

void RavikController::StopPlayer(PlayerCommandQueue& queue) {
  if (Player().HasBall())
    Player().DribbleBehaviour().AddDribbleCommand(queue, {});
  else
    queue.Add(PlayerCommand());
}

void RavikController::DecideOnBall(PlayerCommandQueue& queue, InputVelocity& input) {
  if (!Player().IsTeamDesignatedPlayer()) return;
  if (Player().GetTimeNeededToGetToBall_ms() >= 1000 && !Player().HasBall()) return;
  const AISwitches& switches = AISystem().switches;
  const ActionRiggingContext& rigging = Player().RiggingContext();
  if (rigging.AllowShooting() && switches.enableShooting) Player().ShootBehaviour().HandleShoot(queue);
  if (rigging.AllowPassing() && switches.enablePassing) Player().PassBehaviour().HandlePass(queue);
  if (Player().HasBall() || IsTrapping()) input = GetBestDribbleMovement();
}

void RavikController::DecideOnPossession(PlayerCommandQueue& queue) {
  if (Player().HasBall()) return ResolveBallControl(queue);
  if (IsTrapping()) return ResolveTrap(queue);
  if (ProxyAiSettings().disableChangeInPossession) return;
  Player().InterceptBehaviour().HandleIntercept(queue);
  Player().TackleBehaviour().HandleTackle(queue);
}

void IdleController::RequestCommand(PlayerCommandQueue& queue) {
  const Vector3 position = Player().Position();
  const Vector3 toBall = (Get2D(MentalImage().GetBallPrediction(40)) - Get2D(position)).Normalized();
  PlayerCommand command = PlayerCommand::New(MatchContext());
  command.desiredFunctionType = e_FunctionType::BallControl;
  command.desiredDirection = {0, 0.11f, 0};
  command.useDesiredLookAt = true;
  command.desiredLookAt = position + toBall * 10;
  queue.Add(std::move(command));
}

}  // namespace football
