#include "match/intents/CommandHelpers.h"

#include "football/ai/Player.h"
#include "football/ai/Team.h"
#include "football/ball/BallController.h"
#include "football/behaviours/DribbleBehaviour.h"
#include "football/decisions/ProtoHumanoid.h"
#include "football/match/FootballMatchContext.h"
#include "football/match/MatchPassContext.h"

namespace match::CommandHelpers {

void AddDefaultMovement(VeskPlayerController& controller, football::PlayerCommandQueue& commandQueue) {
  const football::InputVelocity input = controller.GetDefaultInputVelocity();
  controller.Player().DribbleBehaviour().HandleDribble(commandQueue);
  controller.DefaultMovementCommandResolver().ResolveMovement(commandQueue, input);
}

void AddDefaultGoalkeeperMovement(VeskPlayerController& controller, football::PlayerCommandQueue& commandQueue) {
  auto command = football::PlayerCommand::New(controller.MatchContext());
  command.desiredFunctionType = football::e_FunctionType::MoveToPointMovement;
  command.desiredPoint = CalculateDesiredPosition(controller);
  command.desiredSpeedCategory = football::SpeedCategory::Sprint;
  command.useDesiredLookAt = true;
  command.desiredLookAt = controller.MatchContext().ballController->GetPosition();
  commandQueue.Add(std::move(command));
}

Vector3 CalculateDesiredPosition(const VeskPlayerController& controller) {
  constexpr float StraightAhead = 1;  // metres out of his goal
  constexpr float Beside = 3;         // more, when the ball is at the goal line
  const Vector3 goal = controller.Player().Team().MyGoalPosition();
  const Vector3 ball = football::Get2D(controller.MatchContext().ballController->GetPosition());
  const Vector3 towardsBall = football::GetNormalized(ball - goal);
  const float angle = football::GetAngle(football::Get2D(-goal), football::Get2D(towardsBall));
  return goal + towardsBall * (StraightAhead + Beside * std::clamp(angle / 90, 0.f, 1.f));
}

bool HasMissedTheBall(const VeskPlayerController& controller) {
  const football::FootballMatchContext& match = controller.MatchContext();
  return !match.PlayerWithBall() && match.passContext->NoActiveKick() && !controller.Player().Humanoid().IsTrapping();
}

}  // namespace match::CommandHelpers
