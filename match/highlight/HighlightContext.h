#pragma once

#include "match/highlight/HighlightContextBase.h"

namespace match {

struct Highlight;
struct MatchData;

// A highlight of a real match. It ends when its time is up, too, and time also passes while the user thinks.
class HighlightContext final : public HighlightContextBase {
 public:
  HighlightContext(std::shared_ptr<match::Highlight> highlight, std::shared_ptr<match::MatchData> matchData);

  match::Highlight& Highlight() const { return *highlight; }
  match::MatchData& MatchData() const { return *matchData; }
  float HighlightTimePassed() const { return highlightTimePassed; }

  bool IsHomeAttacking() const override;
  bool IsUserAttacking() const override;
  bool IsFinished() const override;
  void Tick(float deltaSeconds) override;
  void EndHighlight(HighlightOutcome outcome, float delay) override;

 private:
  std::unique_ptr<MatchRunnerBase> CreateMatchRunner() override;
  std::vector<std::shared_ptr<IntentCommand>> GetInitialIntentCommands() override;

  const std::shared_ptr<match::Highlight> highlight;
  const std::shared_ptr<match::MatchData> matchData;
  float missTimer = 0;
  float highlightTimePassed = 0;
};

}  // namespace match
