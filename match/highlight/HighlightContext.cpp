#include "match/highlight/HighlightContext.h"

#include "match/data/MatchData.h"
#include "match/highlight/MatchRunner.h"
#include "match/intents/BallIntentCommands.h"

namespace match {

HighlightContext::HighlightContext(std::shared_ptr<match::Highlight> highlight,
                                   std::shared_ptr<match::MatchData> matchData)
    : highlight(std::move(highlight)), matchData(std::move(matchData)) {}

std::unique_ptr<MatchRunnerBase> HighlightContext::CreateMatchRunner() {
  return std::make_unique<MatchRunner>(*this, highlight, matchData);
}

// A penalty is kicked at once.
std::vector<std::shared_ptr<IntentCommand>> HighlightContext::GetInitialIntentCommands() {
  const PlayerId playerWithBall = PlayerWithBallId();
  if (!highlight->isPenalty || !playerWithBall.IsValid()) return {};
  return {std::make_shared<FreezeKickIntentCommand>(*this, playerWithBall)};
}

bool HighlightContext::IsHomeAttacking() const { return highlight->isHomeAttacking; }

bool HighlightContext::IsUserAttacking() const { return matchData->isUserHome == highlight->isHomeAttacking; }

bool HighlightContext::IsFinished() const { return highlight->highlightState > HighlightState::InProgress; }

void HighlightContext::Tick(float deltaSeconds) {
  const auto alive = weak_from_this().lock();  // a handler may let go of it
  const bool wasFinished = IsFinished();
  if (!IsTimeFrozen()) Runner().Tick(deltaSeconds);
  highlightTimePassed += deltaSeconds;
  if (!wasFinished && highlightTimePassed > float(highlight->duration)) EndHighlight(HighlightOutcome::TimeOut, 0);
  if (missTimer <= 0) return;
  missTimer -= deltaSeconds;
  if (missTimer <= 0) EndHighlight(highlight->highlightOutcome, 0);
}

void HighlightContext::EndHighlight(HighlightOutcome outcome, float delay) {
  highlight->highlightOutcome = outcome;
  missTimer = std::max(delay, 0.f);
  if (delay <= 0) highlight->highlightState = HighlightState::Outro;
}

}  // namespace match
