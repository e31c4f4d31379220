#pragma once

#include <memory>
#include <optional>

#include "football/match/ActionOptions.h"

namespace football {

class Humanoid;

enum class TackleSolveResult : int32_t {
  None,
  SuccessfulTackle,
  FailedToSolve,
  TackleBlocked,
  ForceAborted,
  CantSolveNow,
};

// Finds the animation of a tackle, and whether it reaches the ball.
class TackleSolverAPI {
 public:
  explicit TackleSolverAPI(Humanoid& humanoid) : humanoid(humanoid) {}

  std::optional<float> LastAttemptTime() const { return lastAttemptTime; }
  TackleSolveResult LastSolveResult() const { return lastSolveResult; }

  bool EnteringTackleAllowed() const;
  // The limit is how fast he may slide towards the ball beside his steps, in m/s.
  std::shared_ptr<TackleOption> SolveTackle(FootballPlayer* targetPlayer, bool isSlidingTackle,
                                            TackleOutcome desiredOutcome, float maxSliding);

 private:
  Humanoid& humanoid;
  std::optional<float> lastAttemptTime;
  TackleSolveResult lastSolveResult = TackleSolveResult::None;
};

}  // namespace football
