/*
 * Runs one player's actions: each tick walks through the queued commands in order and stops at the
 * first that is accepted. A command for the current action only continues it, while one for
 * another action needs the current one to give way and the new one to agree, and then leads to a
 * transition. The actions live as long as the machine and keep what they remember in the context
 * that is passed in, where currentAction has to be set before the first tick.
 */
#include "football/decisions/PlayerActionStateMachine.h"

#include "core/QvLog.h"
#include "football/decisions/DoNothingAction.h"
#include "football/decisions/DribbleAction.h"
#include "football/decisions/Humanoid.h"
#include "football/decisions/MoveToPointMovementAction.h"
#include "football/decisions/MovementAction.h"
#include "football/decisions/PassAction.h"
#include "football/decisions/ShootAction.h"
#include "football/decisions/StaggerAction.h"
#include "football/decisions/TackleAction.h"
#include "football/decisions/TrapAction.h"
#include "football/match/FootballMatchContext.h"

namespace football {

// allActions takes raw pointers from the unique_ptrs, so it has to stay declared after them:
// members are initialised in the order of their declaration.
PlayerActionStateMachine::PlayerActionStateMachine(Humanoid& humanoid)
    : humanoid(humanoid),
      doNothingAction(std::make_unique<football::DoNothingAction>(humanoid)),
      passAction(std::make_unique<football::PassAction>(humanoid)),
      shootAction(std::make_unique<football::ShootAction>(humanoid)),
      movementAction(std::make_unique<football::MovementAction>(humanoid)),
      moveToPointMovementAction(std::make_unique<football::MoveToPointMovementAction>(humanoid)),
      dribbleAction(std::make_unique<football::DribbleAction>(humanoid)),
      tackleAction(std::make_unique<football::TackleAction>(humanoid)),
      trapAction(std::make_unique<football::TrapAction>(humanoid)),
      staggerAction(std::make_unique<football::StaggerAction>(humanoid)),
      allActions{doNothingAction.get(), passAction.get(),   shootAction.get(),
                 movementAction.get(),  trapAction.get(),   moveToPointMovementAction.get(),
                 dribbleAction.get(),   tackleAction.get(), staggerAction.get()} {}

PlayerActionStateMachine::~PlayerActionStateMachine() = default;

void PlayerActionStateMachine::Tick(const PlayerCommandQueue& inputQueue, PlayerActionContext& context) {
  // Done before the commands are tried, so that a player whose commands are all refused ends up
  // doing nothing instead of staying in a finished action.
  if (context.isActionFinished && context.currentAction != doNothingAction.get())
    TransitionToAction(context, *doNothingAction, PlayerCommand());

  for (const PlayerCommand& command : inputQueue.PlayerCommands()) {
    bool isAccepted = false;
    // isAccepted turns true only if TryCommand returns true, so an attempt that ends in an
    // exception counts as refused.
    humanoid.MatchContext().guardedErrors.Guard([&] { isAccepted = TryCommand(command, context); });
    if (isAccepted) return;
  }
}

// TryEnter comes last because it may already write to the context, as that of a tackle does; after
// it has agreed nothing may refuse the command any more.
bool PlayerActionStateMachine::TryCommand(const PlayerCommand& command, PlayerActionContext& context) {
  PlayerAction& current = *context.currentAction;
  PlayerAction& newAction = GetAction(command);
  if (&newAction == &current) {
    // No OnLeave or OnEnter here: what the action remembers survives, and only the command is
    // replaced.
    if (!current.TryContinue(command, context)) return false;
    context.currentCommand = command;
    return true;
  }
  if (!current.CanBeInterrupted(command, newAction, context)) return false;
  if (!newAction.TryEnter(command, current, context)) return false;
  TransitionToAction(context, newAction, command);
  return true;
}

void PlayerActionStateMachine::TransitionToAction(PlayerActionContext& context, PlayerAction& newAction,
                                                  const PlayerCommand& command) {
  const PlayerCommand served = command;  // it may be the context's own, which actions clear
  PlayerAction& oldAction = *context.currentAction;
  // Leaving comes first, since both hooks may write the same part of the context. If an action is
  // re-entered, the other order would wipe what OnEnter has just set up.
  oldAction.OnLeave(served, newAction, context);
  newAction.OnEnter(served, oldAction, context);
  // Set after both hooks, which therefore still see the old action as current. A finished mark
  // made within them is lost.
  context.isActionFinished = false;
  context.currentAction = &newAction;
  context.currentCommand = served;
}

// Several function types can share an action, so a change from Movement to WallIdle is a
// continuation and not a transition. A type without a case is logged and served by doing nothing.
PlayerAction& PlayerActionStateMachine::GetAction(const PlayerCommand& command) {
  using enum e_FunctionType;
  switch (command.desiredFunctionType) {
    case StandingTackle:
    case SlidingTackle: return *tackleAction;
    case None: return *doNothingAction;
    case Movement:
    case WallIdle:
    case WallJump: return *movementAction;
    case BallControl: return *dribbleAction;
    case Trap: return *trapAction;
    case Pass: return *passAction;
    case Shot: return *shootAction;
    case MoveToPointMovement: return *moveToPointMovementAction;
    default: core::QvLog::Error("Not handled: " + base::ToText(command.desiredFunctionType)); return *doNothingAction;
  }
}

// Compares the whole name, case included, with that of each action in turn.
PlayerAction& PlayerActionStateMachine::GetAction(std::string_view name) const {
  for (PlayerAction* action : allActions)
    if (action->Name() == name) return *action;
  throw base::Exception("Requested action " + std::string(name) +
                        " from PlayerActionStateMachine, but no such action found");
}

}  // namespace football
