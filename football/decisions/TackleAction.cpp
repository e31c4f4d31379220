/*
 * Takes a tackle from its solved option to the report of its outcome. TryEnter and TryContinue put
 * the option and its animation into the context, and the animation's events come back through
 * OnTackle or OnBallContactAborted. Both of these report the tackle and mark the action as
 * finished, and both need the tackleData that OnLeave clears.
 */
#include "football/decisions/TackleAction.h"

#include "football/ai/Player.h"
#include "football/behaviours/DribbleBehaviour.h"
#include "football/match/FootballMatchContext.h"
#include "football/match/FootballMatchEventHub.h"
#include "football/match/FootballPlayer.h"
#include "football/match/MatchPassContext.h"

namespace football {

// More than a check: it starts the animation and announces the tackle, so a refusal has to come
// before the first of these steps. The old action's OnLeave runs only afterwards.
bool TackleAction::TryEnter(const PlayerCommand& command, const PlayerAction&, PlayerActionContext& context) {
  const auto& tackle = command.tackleOption;
  if (!tackle) return false;
  context.SetAnimationCommandFromQuery(tackle->tackleResult);
  context.tackleData = tackle;
  // The victim doesn't change his dribble any more, or the tackle would miss.
  if (tackle->desiredOutcome == TackleOutcome::ForceSuccess)
    base::Deref(tackle->targetPlayer->AIPlayer()).DribbleBehaviour().SetNextDribbleResolveTime(tackle->TackleTime());
  MatchContext().eventHub->ReportTackleInitiatedEvent(MatchContext().CurrentTime(), *tackle);
  return true;
}

bool TackleAction::TryContinue(const PlayerCommand& command, PlayerActionContext& context) {
  if (Player().IsKickInProgress() || !command.tackleOption) return false;
  // A tackle that is expected to fail is played to its end and not replaced by a newer solution.
  if (context.tackleData && context.tackleData->FailureIsExpected()) return false;
  context.SetAnimationCommandFromQuery(command.tackleOption->tackleResult);
  context.tackleData = command.tackleOption;
  return true;
}

// Gives way only after the contact was aborted, and even then neither during a kick nor when
// failure was expected.
bool TackleAction::CanBeInterrupted(const PlayerCommand&, const PlayerAction&, PlayerActionContext& context) {
  return !Player().IsKickInProgress() && context.currentDravelCommand &&
         context.currentDravelCommand->isBallContactAborted &&
         !(context.tackleData && context.tackleData->FailureIsExpected());
}

void TackleAction::OnLeave(const PlayerCommand&, const PlayerAction&, PlayerActionContext& context) {
  context.tackleData = nullptr;
}

void TackleAction::OnTackle(PlayerActionContext& context, const AnimationEvent&,
                            const BallContactDescriptor& descriptor) {
  if (!context.tackleData) return;
  // A won ball ends whatever pass or shot the pass context was following.
  if (descriptor.isSuccessfulContact) MatchContext().passContext->Clear();
  ReportTackle(*context.tackleData, descriptor.ballContactType, descriptor.isSuccessfulContact);
  context.MarkAsFinished();
}

// Aborted contacts of other kinds are ignored; an aborted tackle is reported as a failed one.
void TackleAction::OnBallContactAborted(PlayerActionContext& context, BallContactType type) {
  if (!IsTackle(type) || !context.tackleData) return;
  ReportTackle(*context.tackleData, type, false);
  context.MarkAsFinished();
}

void TackleAction::ReportTackle(const TackleOption& tackle, BallContactType type, bool isSuccessful) {
  MatchContext().eventHub->ReportTackleEvent(
      CreateTackleDescriptor(*tackle.targetPlayer, type == BallContactType::SlideTackle, isSuccessful));
}

}  // namespace football
