/*
 * Carries a shot or clearance from the command to the moment the ball is struck. TryEnter only
 * checks the solved kick; OnEnter then fills the context's shoot part, announces a shot at goal to
 * the pass context and starts the animation. The kick event starts the announced kick, marks the
 * action as finished and reports what happened.
 */
#include "football/decisions/ShootAction.h"

#include "core/QvLog.h"
#include "football/match/FootballMatchContext.h"
#include "football/match/FootballMatchEventHub.h"
#include "football/match/FootballPlayer.h"
#include "football/match/KickData.h"

namespace football {
namespace {

constexpr float MinDistanceToLines = 2;  // of the place of the kick, in metres

}  // namespace

// An aborted contact gives way to any other action. Otherwise he must have the ball and the
// command must insist on interrupting.
bool ShootAction::CanBeInterrupted(const PlayerCommand& command, const PlayerAction&, PlayerActionContext& context) {
  return base::Deref(context.currentDravelCommand).isBallContactAborted ||
         (Player().HasBall() && command.shouldInterrupt);
}

// While the planned contact stands, a further command is accepted without a look at its option.
// Once it is aborted, the command has to pass the same checks as a new shot.
bool ShootAction::TryContinue(const PlayerCommand& command, PlayerActionContext& context) {
  return !base::Deref(context.currentDravelCommand).isBallContactAborted || TryEnter(command, *this, context);
}

// Writes nothing to the context. With the margin of 2 m, a kick that would take place 1 m inside a
// line is refused, and one 3 m inside passes.
bool ShootAction::TryEnter(const PlayerCommand& command, const PlayerAction&, PlayerActionContext&) {
  if (Player().IsKickInProgress() || !command.shootOption) return false;
  const auto& kick = command.shootOption->kickQueryResult;
  return kick && kick->command &&
         !MatchContext().pitchDescription.IsOutOfBounds(kick->ReachedPosition(), MinDistanceToLines);
}

void ShootAction::OnEnter(const PlayerCommand& command, const PlayerAction&, PlayerActionContext& context) {
  const ShootOption& option = base::Deref(command.shootOption);
  // Replaces the whole part, so shootData is null until it is made below and remains so for a
  // clearance.
  context.shoot = {.curvePower = command.touchInfo.desiredCurve,
                   .isShootingAtGoal = command.desiredFunctionType == e_FunctionType::Shot,
                   .targetPosition = command.touchInfo.shotTargetPosition,
                   .isOneTouch = option.isOneTouch};
  if (context.shoot.isShootingAtGoal) {
    context.shoot.shootData =
        MatchContext().memory.New<ShootData>(&Player(), option.kickQueryResult, MatchContext().CurrentTime().time);
    MatchContext().passContext->BufferKick(context.shoot.shootData);
  }
  context.SetAnimationCommandFromQuery(option.kickQueryResult);
}

// Gives up only the context's share of the shoot data.
void ShootAction::OnLeave(const PlayerCommand&, const PlayerAction&, PlayerActionContext& context) {
  context.shoot = {};
}

void ShootAction::OnWillKick(BallContactType type, PlayerActionContext&) {
  if (IsKick(type))
    MatchContext().eventHub->ReportShotAtGoalStarted(Player(), MatchContext().CurrentTime());
  else
    core::QvLog::Error("Expected ball contact type Kick, received " + base::ToText(type));
}

void ShootAction::OnKickEvent(PlayerActionContext& context, const AnimationEvent&, const BallContactDescriptor&) {
  FootballMatchEventHub& events = *MatchContext().eventHub;
  // Gets the same object that OnEnter buffered.
  if (context.shoot.shootData) MatchContext().passContext->StartKick(context.shoot.shootData);
  // Clears the command but not context.shoot, from which the reports below still read.
  context.MarkAsFinished();
  if (context.shoot.isShootingAtGoal)
    events.ReportShotExecuted(Player(), MatchContext().CurrentTime(), context.shoot.targetPosition,
                              context.shoot.isOneTouch);
  else
    events.ReportClearEvent(CreateContactDescriptor(Player(), ContactWithBallType::BallClear));
}

}  // namespace football
