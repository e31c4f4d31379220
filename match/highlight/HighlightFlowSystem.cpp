#include "match/highlight/HighlightFlowSystem.h"

#include "base/Checked.h"
#include "football/decisions/Humanoid.h"
#include "football/match/FootballPlayer.h"
#include "match/highlight/HighlightContextBase.h"
#include "match/highlight/VeskPlayerController.h"
#include "match/intents/GoalkeepingIntentCommands.h"
#include "match/intents/MovementIntentCommands.h"
#include "match/intents/NewIntentCommand.h"
#include "match/settings/SimulationSettings.h"

namespace match {

HighlightFlowSystem::HighlightFlowSystem(HighlightContextBase& context,
                                         const std::vector<Command>& initialIntentCommands)
    : context(context) {
  for (const Command& command : initialIntentCommands) SetIntentCommand(command);
  // Before the first tick nobody has touched the ball, but somebody may have it.
  const PlayerId playerWithBall = context.PlayerWithBallId();
  for (const PlayerId player : context.GetAllPlayers()) {
    if (!intentCommands[player]) {
      if (player == playerWithBall)
        SetIntentCommand(NewIntentCommand<FreeDribbleIntentCommand>(
            context, player, SimulationSettings::I().passingSettings.initialReceiveTime));
      else
        SetIntentCommand(GetDefaultIntentCommand(context, player));
    }
    VeskPlayerController& controller = base::Deref(context.GetController(player));
    if (const football::Humanoid* humanoid = controller.Humanoid())
      humanoid->FootballPlayer().AnimationController().ballContactModifier = &controller;
  }
}

HighlightFlowSystem::Command HighlightFlowSystem::GetDefaultIntentCommand(HighlightContextBase& context,
                                                                          PlayerId player) {
  if (context.IsWaiting(player)) return NewIntentCommand<WaitIntentCommand>(context, player);
  if (!player.IsGoalkeeper()) return NewIntentCommand<DefaultIntentCommand>(context, player);
  if (context.IsMyPlayer(player)) return NewIntentCommand<DefaultUserGoalkeeperIntentCommand>(context, player);
  return NewIntentCommand<OpponentGoalkeeperIntentCommand>(context, player);
}

void HighlightFlowSystem::SetIntentCommand(Command command) {
  const PlayerId player = base::Deref(command).PlayerId();
  intentCommands[player] = std::move(command);
}

void HighlightFlowSystem::OnBeforeAIUpdate() {
  for (const PlayerId player : context.GetAllPlayers()) {
    VeskPlayerController& controller = base::Deref(context.GetController(player));
    const Command command = intentCommands[player];
    if (command == controller.IntentCommand()) continue;
    controller.SetIntentCommand(command);
    command->OnCommandSet();
    context.DispatchCommandStarted(command);
  }
}

void HighlightFlowSystem::OnAfterTickUpdate(float deltaTime) {
  for (const Command& command : intentCommands) command->Tick(deltaTime);
  for (const PlayerId player : context.GetAllPlayers())
    if (const Command command = intentCommands[player]; command->IsFinished()) Replace(command);
  PickUpBall();
}

// A ball that comes back from a defender or rolls free is played on like any other.
void HighlightFlowSystem::PickUpBall() {
  const PlayerId player = context.PlayerWithBallId();
  if (!player.IsValid() || !dynamic_cast<const DefaultIntentCommand*>(intentCommands[player].get())) return;
  if (Exists<BallIntentCommand, FreezeKickPendingIntentCommand>()) return;
  SetIntentCommand(NewIntentCommand<FreeDribbleIntentCommand>(
      context, player, SimulationSettings::I().passingSettings.initialReceiveTime));
}

void HighlightFlowSystem::Replace(const Command& finished) {
  context.DispatchCommandFinished(finished);
  Command next = finished->CreateNextIntentCommand();
  if (!next || next->PlayerId() != finished->PlayerId())
    SetIntentCommand(GetDefaultIntentCommand(context, finished->PlayerId()));
  if (next) SetIntentCommand(std::move(next));
}

}  // namespace match
