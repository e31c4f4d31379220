#include "match/highlight/HighlightRecorder.h"

#include "match/data/MatchData.h"
#include "match/highlight/HighlightContext.h"

namespace match {

using enum HighlightActionType;

HighlightRecorder::HighlightRecorder(HighlightContext& context) : context(context) {
  context.Events().OnTick += {this, &HighlightRecorder::RecordTick};
}

bool HighlightRecorder::IsHome(PlayerId player) const {
  return context.IsMyPlayer(player) == context.MatchData().isUserHome;
}

// Play goes on in the outro, but it doesn't count any more.
void HighlightRecorder::RecordTick(const football::PerFrameEventsLog& events) {
  if (isOver) return;
  for (const auto& event : events) Record(*event);
  isOver = context.IsFinished();
}

void HighlightRecorder::Record(const football::FootballEvent& event) {
  if (const auto* pass = dynamic_cast<const football::PassEvent*>(&event)) {
    OnTouched(pass->passingPlayerId);
    passingPlayer = pass->passingPlayerId;
    context.AddAction(
        HighlightAction::CreatePassStarted(IsHome(passingPlayer), pass->passingPosition, passingPlayer, false));
  } else if (const auto* shot = dynamic_cast<const football::ShootEvent*>(&event)) {
    if (shot->phase != football::ShotPhase::ShotExecuted) return;  // he may still pass instead
    shootingPlayer = shot->descriptor.player->Id();
    OnTouched(shootingPlayer);
    for (const HighlightActionType type : {ShotStart, Shot})
      context.AddAction(HighlightAction::CreateWithOpponent(type, IsHome(shootingPlayer),
                                                            shot->descriptor.contactPosition, shootingPlayer,
                                                            context.DefendingGoalkeeperPlayerId()));
  } else if (const auto* taken = dynamic_cast<const football::PlayerTakesTheBallEvent*>(&event)) {
    OnTouched(taken->descriptor.player->Id());
  } else if (const auto* begun = dynamic_cast<const football::TackleInitiatedEvent*>(&event)) {
    context.AddAction(HighlightAction::CreateWithOpponent(
        begun->isSlidingTackle ? SlideTackleInitiated : StandTackleInitiated, IsHome(begun->tacklingPlayerId),
        context.GetPlayerPosition(begun->tacklingPlayerId), begun->tacklingPlayerId, begun->tackledPlayerId));
  } else if (const auto* tackle = dynamic_cast<const football::TackleEvent*>(&event)) {
    context.AddAction(HighlightAction::CreateWithOpponent(
        tackle->isSuccessful ? Tackled : TackleFailed, IsHome(tackle->tacklingPlayerId),
        context.GetPlayerPosition(tackle->tacklingPlayerId), tackle->tacklingPlayerId, tackle->tackledPlayerId));
  } else if (const auto* ball = dynamic_cast<const football::BallEvent*>(&event)) {
    ballPosition = ball->ballPosition;
  }
}

// Whoever of his side has the ball next got the pass.
void HighlightRecorder::OnTouched(PlayerId player) {
  if (!passingPlayer.IsValid() || player == passingPlayer) return;
  const bool isTeamMate = context.GetTeamId(player) == context.GetTeamId(passingPlayer);
  passingPlayer = football::InvalidPlayerId;
  if (isTeamMate)
    context.AddAction(HighlightAction::Create(Pass, IsHome(player), context.GetPlayerPosition(player), player));
}

void HighlightRecorder::RecordEnd() {
  if (hasEnd || context.Engine().Match().IsDisposed()) return;
  isOver = hasEnd = true;
  if (const HighlightAction end = End(); end.highlightActionType != NoneAction) context.AddAction(end);
}

// As the attack's action, whoever ended it.
HighlightAction HighlightRecorder::End() const {
  const bool isHome = context.IsHomeAttacking();
  const auto end = [&](HighlightActionType type, Vector3 position, PlayerId player) {
    return HighlightAction::Create(type, isHome, position, player);
  };
  const PlayerId last = context.LastPlayerWithBallId();
  const PlayerId shooter = shootingPlayer.IsValid() ? shootingPlayer : last;
  switch (context.Highlight().highlightOutcome) {
    case HighlightOutcome::Goal: return end(Goal, ballPosition, context.ScorerId());
    case HighlightOutcome::Goalkeeper:
    case HighlightOutcome::Block: return end(Blocked, context.BallPosition(), shooter);
    case HighlightOutcome::Miss:
    case HighlightOutcome::HitPost: return end(Missed, ballPosition, shooter);
    case HighlightOutcome::Intercept: return end(Intercepted, context.BallPosition(), last);
    case HighlightOutcome::OutOfBounds: return end(OutOfBounds, ballPosition, last);
    case HighlightOutcome::TimeOut:
    case HighlightOutcome::BallNotMoving: return end(TimeOut, context.BallPosition(), last);
    case HighlightOutcome::Tackle: return EndByTackle();
    case HighlightOutcome::Invalid: return HighlightAction::CreateNone(isHome);
  }
  throw base::ArgumentOutOfRangeException("highlightOutcome");
}

// The highlight often ends before the engine tells of it.
HighlightAction HighlightRecorder::EndByTackle() const {
  const TackleContext* tackle = context.TackleContext();
  const HighlightAction* last = context.Highlight().highlightActions.Last();
  if (!tackle || (last && last->highlightActionType == Tackled)) return HighlightAction::CreateNone(false);
  const PlayerId tackler = tackle->TacklingPlayerId();
  return HighlightAction::CreateWithOpponent(Tackled, IsHome(tackler), context.GetPlayerPosition(tackler), tackler,
                                             tackle->TargetPlayerId());
}

}  // namespace match
