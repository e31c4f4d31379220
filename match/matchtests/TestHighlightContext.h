#pragma once

#include "match/highlight/HighlightContextBase.h"
#include "match/matchtests/MatchTest.h"

namespace match {

// Plays a MatchTest as if it were a highlight, which only the test can end.
class TestHighlightContext final : public HighlightContextBase {
 public:
  explicit TestHighlightContext(std::shared_ptr<MatchTest> test) : test(std::move(test)) {}

  bool IsFinished() const override { return test->isFinished; }
  void Tick(float deltaSeconds) override;
  void EndHighlight(HighlightOutcome, float) override {}

 protected:
  std::vector<std::shared_ptr<IntentCommand>> GetInitialIntentCommands() override {
    return test->CalculateInitialCommands(*this);
  }
  std::unique_ptr<MatchRunnerBase> CreateMatchRunner() override;

 private:
  const std::shared_ptr<MatchTest> test;
};

}  // namespace match
