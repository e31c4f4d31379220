/*
 * Plays the dribble option that comes with a command. Entering and continuing are the same step:
 * an option that differs from the one in dribbleData is handed to the animation and remembered
 * there until he leaves the action.
 */
#include "football/decisions/DribbleAction.h"

#include "football/match/FootballPlayer.h"

namespace football {
void DribbleAction::SetAnimationCommandFromOption(PlayerActionContext& context, const DribbleOption& option) {
  if (option.IsInPlaceCommand())
    context.SetAnimationCommandManual(option.inPlaceCommand);
  else
    context.SetAnimationCommandFromQuery(option.dribbleResult);
}

bool DribbleAction::TryContinue(const PlayerCommand& command, PlayerActionContext& context) {
  // Without an option the action can neither begin nor go on.
  if (!command.dribbleOption) return false;
  // The option that he plays already would begin its animation anew.
  if (command.dribbleOption == context.dribbleData) return true;
  SetAnimationCommandFromOption(context, *command.dribbleOption);
  context.dribbleData = command.dribbleOption;
  return true;
}

bool DribbleAction::TryEnter(const PlayerCommand& command, const PlayerAction&, PlayerActionContext& context) {
  return TryContinue(command, context);
}

bool DribbleAction::CanBeInterrupted(const PlayerCommand& command, const PlayerAction&, PlayerActionContext& context) {
  if (!Player().HasBall()) return true;
  // With the ball he gives way only to another ball contact, and not during a trick.
  return context.currentCommand.trickType == TrickType::None && IsBallContact(command.desiredFunctionType);
}

void DribbleAction::OnLeave(const PlayerCommand&, const PlayerAction&, PlayerActionContext& context) {
  // Forgotten, so that the same option starts its animation again if he comes back with it.
  context.dribbleData = nullptr;
}

}  // namespace football
