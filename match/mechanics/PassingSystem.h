#pragma once

#include <memory>
#include <utility>
#include <vector>

#include "match/input/InputData.h"
#include "match/intents/BallIntentCommands.h"
#include "match/mechanics/VeskPassSolverAPI.h"

namespace match {

// Makes a pass of a tap: it goes to the team-mate nearest to the tapped point, who runs onto the ball or waits for it,
// whichever fits a ball of a usual speed first. Both begin to play it at once.
class PassingSystem {
 public:
  explicit PassingSystem(HighlightContextBase& context) : context(context) {}

  // What the two do: the passer, and the receiver, who shoots at once where the goal is near. Both are none where
  // nobody can get the ball.
  using Commands = std::pair<std::shared_ptr<PassIntentCommand>, std::shared_ptr<IntentCommand>>;
  Commands GetPassData(PlayerId player, const PassInputData& inputData);

 private:
  struct PassSolution {
    std::shared_ptr<football::PassOption> passOption;
    float estimatedDuration = 0;  // of a usual pass of that length

    // Of the option as it is now: the receiver of a later one may have been delayed.
    float PercentError() const;
  };
  struct Search {
    std::shared_ptr<football::PassOption> fitting;
    std::vector<PassSolution> others;

    const PassSolution* Best() const;
  };

  Search FindPassOption(PlayerId player, PlayerId target, const PassInputData& inputData);
  Commands ApplyPassOption(PlayerId player, const PassInputData& inputData,
                           const std::shared_ptr<football::PassOption>& option);
  void StopPlayer(football::FootballPlayer& player) const;

  HighlightContextBase& context;
};

}  // namespace match
