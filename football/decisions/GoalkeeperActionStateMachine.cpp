/*
 * Turns the commands queued for a goalkeeper into one current action and the animation command
 * that plays it. Tick tries the commands in queue order, TryCommand checks whether the running
 * action may give way, and the Apply methods write the new animation command into the context.
 * Transitions also come from outside the tick, when the ball is caught, deflected or missed. The
 * ballContactAborted flag on the current animation command is what lets a save or collect give
 * way, so action and command have to change together.
 */
#include "football/decisions/GoalkeeperActionStateMachine.h"

#include "core/QvLog.h"
#include "football/ai/Player.h"
#include "football/animation/GoalkeeperAnimationNode.h"
#include "football/ball/BallController.h"
#include "football/decisions/GoalkeeperHumanoid.h"
#include "football/decisions/GoalkeeperSolvers.h"
#include "football/match/FootballMatchContext.h"
#include "football/match/FootballMatchEventHub.h"
#include "football/match/FootballMath.h"
#include "football/match/Goalkeeper.h"
#include "football/match/StateFields.h"

namespace football {
namespace {

// He glides to his place beside his clips, in m/s.
constexpr float OffsettingSpeed = 1;
// Used where the command asks for Sprint: 5 m take 2 s this way instead of 5 s.
constexpr float OffsettingFastSpeed = 2.5f;
constexpr float LowStanceThreshold = 35;  // metres to the ball

// CaughtBall isn't among the results, so a command can't ask for it and it is reached only through
// TransitionToAction. A type that isn't handled is logged and becomes None.
GoalkeeperActionType ActionFor(e_FunctionType type) {
  switch (type) {
    case e_FunctionType::None: return GoalkeeperActionType::None;
    case e_FunctionType::GoalkeeperSave: return GoalkeeperActionType::Save;
    case e_FunctionType::GoalkeeperCollect: return GoalkeeperActionType::Collect;
    case e_FunctionType::MoveToPointMovement: return GoalkeeperActionType::Positioning;
    default: core::QvLog::Error("Not handled: " + base::ToText(type)); return GoalkeeperActionType::None;
  }
}

}  // namespace

void GoalkeeperActionContext::VisitFields(StateFields& fields) {
  fields("CurrentAction", currentAction)("CurrentCommand", currentCommand);
  fields("CurrentDravelCommand", currentDravelCommand);
}

// The order of the queue is the priority: the first command that is accepted ends the search, and
// those behind it aren't looked at.
void GoalkeeperActionStateMachine::Tick(const PlayerCommandQueue& inputQueue, GoalkeeperActionContext& context) {
  for (const PlayerCommand& command : inputQueue.PlayerCommands()) {
    bool isAccepted = false;
    // The flag turns true only when TryCommand has returned true. Where the guard keeps an error
    // from getting out, the command counts as refused and the next one gets its turn.
    humanoid.MatchContext().guardedErrors.Guard([&] { isAccepted = TryCommand(command, context); });
    if (isAccepted) break;
  }
  // None doesn't outlast a tick. This changes the action alone; the animation command stays as it
  // is, since a transition makes a new one only for None and CaughtBall.
  if (context.currentAction == GoalkeeperActionType::None)
    TransitionToAction(context, GoalkeeperActionType::Positioning);
}

bool GoalkeeperActionStateMachine::TryCommand(const PlayerCommand& command, GoalkeeperActionContext& context) {
  const GoalkeeperActionType newAction = ActionFor(command.desiredFunctionType);
  // The same action again is no interruption, so CanBeInterrupted isn't asked. A further Save
  // command that carries a dive option replaces the animation command of the dive before it.
  if (newAction == context.currentAction) {
    if (!Apply(newAction, command, context)) return false;
    context.currentCommand = command;
    return true;
  }
  // The order matters. CanBeInterrupted reads ballContactAborted from the old animation command,
  // which Apply overwrites, so it has to come first. An Apply that fails returns before it writes
  // anything, and the old action goes on untouched.
  if (!CanBeInterrupted(newAction, context) || !Apply(newAction, command, context)) return false;
  TransitionToAction(context, newAction);
  return true;
}

// Asked only where the new action differs from the current one.
bool GoalkeeperActionStateMachine::CanBeInterrupted(GoalkeeperActionType newAction,
                                                    const GoalkeeperActionContext& context) const {
  switch (context.currentAction) {
    case GoalkeeperActionType::None:
    case GoalkeeperActionType::Positioning: return true;
    // He may still wait for the moment to dive when somebody else gets the ball.
    case GoalkeeperActionType::Save:
      // Both have to hold: his contact with the ball is off, and no kick is in progress. While the
      // contact is still to come, the dive goes on whatever is asked.
      return base::Deref(context.currentDravelCommand).ballContactAborted && !humanoid.Goalkeeper().IsKickInProgress();
    // No command gets him out of this state, only a transition from outside Tick.
    case GoalkeeperActionType::CaughtBall: return false;
    case GoalkeeperActionType::Collect:
      // A save is let through at once, as it is more urgent than the collect. Anything else waits
      // until the contact is aborted, which OnDribble does when the ball is touched.
      return newAction == GoalkeeperActionType::Save || base::Deref(context.currentDravelCommand).ballContactAborted;
  }
  return false;
}

bool GoalkeeperActionStateMachine::Apply(GoalkeeperActionType action, const PlayerCommand& command,
                                         GoalkeeperActionContext& context) {
  switch (action) {
    // Nothing to prepare: the transition to None makes the animation command itself.
    case GoalkeeperActionType::None: return true;
    case GoalkeeperActionType::Positioning: return ApplyPositioning(command, context);
    case GoalkeeperActionType::Save: return ApplyDive(command, context);
    case GoalkeeperActionType::Collect: return ApplyCollect(command, context);
    case GoalkeeperActionType::CaughtBall: return false;  // nobody can ask for it
  }
  return false;
}

// Save, Collect and Positioning keep the animation command that their Apply has just stored.
// Without such a call before it, a transition to one of them leaves the old command playing.
void GoalkeeperActionStateMachine::TransitionToAction(GoalkeeperActionContext& context,
                                                      GoalkeeperActionType newAction) {
  FootballMatchContext& match = humanoid.MatchContext();
  Goalkeeper& goalkeeper = humanoid.Goalkeeper();
  // Whatever became of a collect, he may try again.
  if (context.currentAction == GoalkeeperActionType::Collect)
    goalkeeper.AIPlayer()->ResolverState().needsCollectResolve = true;

  const bool hasCaughtTheBall = newAction == GoalkeeperActionType::CaughtBall;
  if (newAction == GoalkeeperActionType::None || hasCaughtTheBall) {
    // With the ball in his hands he gets up and stays there; the command that caught it would catch it again.
    context.currentDravelCommand = match.memory.New<DravelGoalkeeperAnimationCommand>();
    // A single entry from time 0 that keeps the way he faces now, and no offset, so he stays where
    // he is.
    context.currentDravelCommand->AddEntry(
        0, {.orientation = goalkeeper.Orientation(),
            .stance = hasCaughtTheBall ? GoalkeeperStance::Mid : GoalkeeperStance::Low});
  }
  if (hasCaughtTheBall) match.eventHub->ReportGoalkeeperCaughtTheBall(goalkeeper, match.CurrentTime());
  context.currentAction = newAction;
}

void GoalkeeperActionStateMachine::OnDribble(GoalkeeperActionContext& context) {
  // The humanoid passes on dribble events without looking at who touched the ball, so outside a
  // collect they have to be ignored here.
  if (context.currentAction != GoalkeeperActionType::Collect) return;
  humanoid.Goalkeeper().AIPlayer()->ResolverState().needsCollectResolve = true;
  // The action remains Collect. A newly solved collect can replace this one through the branch for
  // the same action in TryCommand, and with the flag set any other action can take over too.
  if (context.currentDravelCommand) context.currentDravelCommand->ballContactAborted = true;
}

bool GoalkeeperActionStateMachine::ApplyDive(const PlayerCommand& command, GoalkeeperActionContext& context) {
  if (!command.diveOption) return false;
  const GoalkeeperAnimationQueryResult& dive = command.diveOption->diveQueryResult;
  // The offset of the ball was found together with this dive, so it has to be set with its
  // command; the animation alone wouldn't fit the ball.
  humanoid.MatchContext().ballController->SetExternalOffset(dive.ballOffsetContext);
  context.currentDravelCommand = dive.command;
  return true;
}

bool GoalkeeperActionStateMachine::ApplyCollect(const PlayerCommand& command, GoalkeeperActionContext& context) {
  if (!command.collectOption) return false;
  context.currentDravelCommand = command.collectOption->collectCommand;
  // The collect has been taken up, so no other is wanted for now. OnDribble and the transition
  // away from Collect ask for one again.
  humanoid.Goalkeeper().AIPlayer()->ResolverState().needsCollectResolve = false;
  return true;
}

bool GoalkeeperActionStateMachine::ApplyPositioning(const PlayerCommand& command, GoalkeeperActionContext& context) {
  if (!command.desiredPoint) return false;
  FootballMatchContext& match = humanoid.MatchContext();
  const Vector3 position = humanoid.Goalkeeper().Position();
  const GoalkeeperAnimationNode* clip = humanoid.Goalkeeper().AnimationController().StateMachineContext().currentNode;
  // The clip that is still playing touches the ball, as a dive does. He isn't moved sideways
  // during it: the way becomes zero, and only orientation and stance follow the command.
  const bool hasToGetUp = clip && clip->Metadata().GetHasBallContact();
  const Vector3 way = hasToGetUp ? Vector3() : *command.desiredPoint - position;
  const bool isFast = command.desiredSpeedCategory == SpeedCategory::Sprint;
  // What is left of the way takes a whole tick, or he would step beyond its end and back again.
  const float duration = std::max(way.Length() / (isFast ? OffsettingFastSpeed : OffsettingSpeed), TickDuration);
  const float now = match.CurrentTime().time;

  auto positioning = match.memory.New<DravelGoalkeeperAnimationCommand>();
  positioning->AddEntry(0, {.orientation = GFUtil::ConvertDirectionToOrientation(position, command.desiredLookAt),
                            .stance = StanceForBall()});
  // With 5 m to go at Sprint the duration is 2 s and the offset 2.5 m/s, from now until now + 2. A
  // way of zero is divided by TickDuration rather than by zero. Each accepted command measures the
  // way anew from where he stands.
  positioning->horizontalOffsetPerSecond = way / duration;
  positioning->horizontalOffsetStartTime = now;
  positioning->horizontalOffsetEndTime = now + duration;
  context.currentDravelCommand = std::move(positioning);
  return true;
}

// He goes down where a shot may come at any moment.
GoalkeeperStance GoalkeeperActionStateMachine::StanceForBall() const {
  const FootballMatchContext& match = humanoid.MatchContext();
  const Goalkeeper& goalkeeper = humanoid.Goalkeeper();
  // Without a last touch the ball doesn't count as ours, so a ball that is near still brings him
  // down.
  const BaseFootballPlayer* lastTouch = match.GetFootballPlayer(match.eventHub->GetLastPlayerToTouchTheBall());
  const bool isOurBall = lastTouch && lastTouch->GetTeamID() == goalkeeper.GetTeamID();
  const float distance = GFUtil::DistHorizontal(goalkeeper.Position(), match.ballController->GetPosition());
  // With the opponents last on the ball he is Low at 20 m and Mid at exactly 35 m. After a touch
  // by his own team he is Mid even at 5 m.
  return isOurBall || distance >= LowStanceThreshold ? GoalkeeperStance::Mid : GoalkeeperStance::Low;
}

}  // namespace football
