#include "match/highlight/HighlightMonitor.h"

#include "match/data/Highlight.h"
#include "match/events/PerFrameEvents.h"
#include "match/highlight/HighlightContextBase.h"

namespace match {
namespace {

constexpr float Delay = 0.5f;  // seconds in which a shot that struck something may still go in

bool IsStopped(HighlightOutcome outcome) {
  return outcome == HighlightOutcome::Goalkeeper || outcome == HighlightOutcome::Block ||
         outcome == HighlightOutcome::HitPost;
}

}  // namespace

void HighlightMonitor::Tick() {
  if (context.IsFinished()) return;  // what happens in the outro changes nothing any more
  const football::PerFrameEventsLog& events = context.Events().Log();
  if (const auto* ball = Get<football::BallEvent>(events)) CheckBallEvent(*ball);
  if (Has<football::GoalkeeperEvent>(events)) End(HighlightOutcome::Goalkeeper, 0);
  if (const auto* taken = Get<football::PlayerTakesTheBallEvent>(events)) {
    const PlayerId player = taken->descriptor.player->Id();
    const TackleContext* tackle = context.TackleContext();
    const bool isTackled = tackle && tackle->TackleSuccessful() && tackle->TacklingPlayerId() == player;
    if (IsDefending(player)) End(isTackled ? HighlightOutcome::Tackle : HighlightOutcome::Intercept, 0);
  }
  if (const auto* tackle = Get<football::TackleEvent>(events); tackle && tackle->isSuccessful)
    End(HighlightOutcome::Tackle, 0);
  if (const auto* block = Get<football::BallBlockedEvent>(events))
    End(block->blockingPlayerId.IsGoalkeeper() ? HighlightOutcome::Goalkeeper : HighlightOutcome::Block, Delay);
  CheckWhetherBallMoves();
}

// Whatever becomes of a ball that was stopped, only a goal counts more.
void HighlightMonitor::End(HighlightOutcome outcome, float delay) {
  if (stopped && outcome != HighlightOutcome::Goal) return;
  stopped = delay > 0 && IsStopped(outcome);
  context.EndHighlight(outcome, delay);
}

void HighlightMonitor::CheckBallEvent(const football::BallEvent& event) {
  switch (event.eventType) {
    case football::BallEventType::GoalScored:
      return End(IsInDefendersGoal(event.ballPosition) ? HighlightOutcome::Goal : HighlightOutcome::Miss, 0);
    case football::BallEventType::GoalOut: return End(HighlightOutcome::Miss, 0);
    case football::BallEventType::BallOut: return End(HighlightOutcome::OutOfBounds, 0);
    case football::BallEventType::BallTouchedTheNet: return End(HighlightOutcome::Miss, Delay);
    case football::BallEventType::BallHitThePost: return End(HighlightOutcome::HitPost, Delay);
    case football::BallEventType::BallHeldByGoalkeeper: return End(HighlightOutcome::Goalkeeper, 0);
  }
  throw base::ArgumentOutOfRangeException("eventType");
}

// An attacker may run into his own goal. The user's side always attacks the one at positive x.
bool HighlightMonitor::IsInDefendersGoal(Vector3 ball) const { return (ball.x > 0) == context.IsUserAttacking(); }

bool HighlightMonitor::IsDefending(PlayerId player) const {
  return context.IsMyPlayer(player) != context.IsUserAttacking();
}

// It has to leave the place, not only to roll.
void HighlightMonitor::CheckWhetherBallMoves() {
  constexpr float Radius = 0.5f;
  constexpr float Patience = 7;  // seconds
  const Vector3 ball = context.BallPosition();
  if (Distance(ball, lastBallPosition) >= Radius) {
    ballStillTimer.reset();
    lastBallPosition = ball;
  } else if (!ballStillTimer) {
    ballStillTimer = Patience;
  } else {
    *ballStillTimer -= football::TickDuration;
    if (*ballStillTimer <= 0) End(HighlightOutcome::BallNotMoving, 0);
  }
}

}  // namespace match
