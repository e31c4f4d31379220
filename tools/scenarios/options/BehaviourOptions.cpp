#include "tools/scenarios/options/BehaviourOptions.h"

#include "football/ai/AISystem.h"
#include "football/ball/BallController.h"
#include "football/behaviours/AttackingRunBaseMovementBehavior.h"
#include "football/behaviours/MainMovementBehaviour.h"
#include "football/match/FootballMath.h"
#include "tools/scenarios/ScriptedController.h"

namespace football {
namespace {

// He stands where the behaviour has no use for him.
void MoveBy(BaseMovementBehaviour& behaviour, const InputVelocity& input, bool forceMovement,
            const ScriptedController& controller, PlayerCommandQueue& commandQueue) {
  PlayerCommand command;
  const bool moves = behaviour.TryMovement(input, command, forceMovement);
  commandQueue.Add(moves ? std::move(command) : controller.IdleCommand());
}

}  // namespace

void IdleCommandScriptedAIOption::GetCommands(ScriptedController& controller, PlayerCommandQueue& commandQueue) {
  commandQueue.Add(controller.IdleCommand());
}

void FullAiBehaviour::GetCommands(ScriptedController& controller, PlayerCommandQueue& commandQueue) {
  controller.DefaultRequestCommand(commandQueue);
  if (filter) commandQueue.KeepOnly(filter);
}

void MoveByStrategyAIOptions::GetCommands(ScriptedController& controller, PlayerCommandQueue& commandQueue) {
  const InputVelocity input = controller.GetStrategyInput();
  PlayerCommand command = PlayerCommand::New(controller.MatchContext());
  const bool isGoalkeeper = controller.Player().IsGoalkeeper();  // he knows no other way to move
  command.desiredFunctionType = isGoalkeeper ? e_FunctionType::MoveToPointMovement : e_FunctionType::Movement;
  command.desiredDirection = input.inputDirection;
  command.desiredPoint = input.desiredPoint;
  command.SetDesiredVelocityFloat(input.inputVelocityFloat);
  command.useDesiredLookAt = true;
  command.desiredLookAt = controller.MatchContext().ballController->GetPosition();
  commandQueue.Add(std::move(command));
}

void MoveByApproachAndMirror::GetCommands(ScriptedController& controller, PlayerCommandQueue& commandQueue) {
  MoveBy(controller.Player().MainMovementBehaviour().ApproachAndMirrorMovement(), {}, forceMovement, controller,
         commandQueue);
}

void AttackingRunAIOption::GetCommands(ScriptedController& controller, PlayerCommandQueue& commandQueue) {
  const Player& player = controller.Player();
  const bool goesOn = player.IsGoalkeeper() || player.IsMatchDesignatedPlayer();
  const InputVelocity input =
      goesOn ? InputVelocity{.inputDirection = GetNormalized(player.GetMovement())} : controller.GetStrategyInput();
  MoveBy(player.MainMovementBehaviour().AttackingRunMovement(), input, false, controller, commandQueue);
}

}  // namespace football
