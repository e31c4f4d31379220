#include "match/highlight/HighlightMonitor.h"

#include "match/data/Highlight.h"
#include "match/events/PerFrameEvents.h"
#include "match/highlight/HighlightContextBase.h"

namespace match {
namespace {

constexpr float Delay = 0.5f;  // seconds in which a shot that struck something may still go in

}  // namespace

void HighlightMonitor::Tick() {
  if (context.IsFinished()) return;  // what happens in the outro changes nothing any more
  const football::PerFrameEventsLog& events = context.Events().Log();
  if (const auto* ball = Get<football::BallEvent>(events)) CheckBallEvent(*ball);
  if (Has<football::GoalkeeperEvent>(events)) context.EndHighlight(HighlightOutcome::Goalkeeper, 0);
  if (const auto* taken = Get<football::PlayerTakesTheBallEvent>(events)) {
    const PlayerId player = taken->descriptor.player->Id();
    const TackleContext* tackle = context.TackleContext();
    const bool isTackled = tackle && tackle->TackleSuccessful() && tackle->TacklingPlayerId() == player;
    if (IsDefending(player))
      context.EndHighlight(isTackled ? HighlightOutcome::Tackle : HighlightOutcome::Intercept, 0);
  }
  if (const auto* tackle = Get<football::TackleEvent>(events); tackle && tackle->isSuccessful)
    context.EndHighlight(HighlightOutcome::Tackle, 0);
  if (const auto* block = Get<football::BallBlockedEvent>(events))
    context.EndHighlight(
        block->blockingPlayerId.IsGoalkeeper() ? HighlightOutcome::Goalkeeper : HighlightOutcome::Block, Delay);
  CheckWhetherBallMoves();
}

void HighlightMonitor::CheckBallEvent(const football::BallEvent& event) {
  switch (event.eventType) {
    case football::BallEventType::GoalScored: return context.EndHighlight(HighlightOutcome::Goal, 0);
    case football::BallEventType::GoalOut: return context.EndHighlight(HighlightOutcome::Miss, 0);
    case football::BallEventType::BallOut: return context.EndHighlight(HighlightOutcome::OutOfBounds, 0);
    case football::BallEventType::BallTouchedTheNet: return context.EndHighlight(HighlightOutcome::Miss, Delay);
    case football::BallEventType::BallHitThePost: return context.EndHighlight(HighlightOutcome::HitPost, Delay);
    case football::BallEventType::BallHeldByGoalkeeper: return context.EndHighlight(HighlightOutcome::Goalkeeper, 0);
  }
  throw base::ArgumentOutOfRangeException("eventType");
}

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
    if (*ballStillTimer <= 0) context.EndHighlight(HighlightOutcome::BallNotMoving, 0);
  }
}

}  // namespace match
