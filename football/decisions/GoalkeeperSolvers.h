#pragma once

#include <memory>
#include <optional>

#include "football/animation/GoalkeeperQueries.h"
#include "football/match/Time.h"

namespace football {

class GoalkeeperHumanoid;

// What a goalkeeper could do, solved. They go from the solver into a command, and are played in the same tick.
struct GoalkeeperDiveOption {
  GoalkeeperAnimationQueryResult diveQueryResult;
};
struct GoalkeeperCollectOption {
  std::shared_ptr<DravelGoalkeeperAnimationCommand> collectCommand;
};

enum class GoalkeeperDiveSolveResult : int32_t { None, Successful, FailedToSolve };
enum class GoalkeeperCollectSolveResult : int32_t { None, Successful, FailedBallIsLose, FailedToSolve };

// Finds the dive that meets a ball, or one that is still to be kicked. How good the goalkeeper is goes from 0 to 1.
class GoalkeeperDiveAPI {
 public:
  explicit GoalkeeperDiveAPI(GoalkeeperHumanoid& humanoid) : humanoid(humanoid) {}

  std::optional<float> LastAttemptTime() const { return lastAttemptTime; }
  GoalkeeperDiveSolveResult LastSolveResult() const { return lastSolveResult; }

  std::shared_ptr<GoalkeeperDiveOption> SolveDive(const AnimationTime& time, const GoalkeeperSaveDecision& decision,
                                                  float goalkeeperOvr,
                                                  const std::shared_ptr<KickDescriptor>& scheduledKick = nullptr,
                                                  float scheduledKickTime = -1);

 private:
  GoalkeeperHumanoid& humanoid;
  std::optional<float> lastAttemptTime;
  GoalkeeperDiveSolveResult lastSolveResult = GoalkeeperDiveSolveResult::None;
};

// Finds how he takes the ball off an opponent's feet.
class GoalkeeperCollectAPI {
 public:
  explicit GoalkeeperCollectAPI(GoalkeeperHumanoid& humanoid) : humanoid(humanoid) {}

  std::optional<float> LastAttemptTime() const { return lastAttemptTime; }
  GoalkeeperCollectSolveResult LastSolveResult() const { return lastSolveResult; }

  std::shared_ptr<GoalkeeperCollectOption> SolveCollect(const AnimationTime& time, SpeedCategory speedOfApproach,
                                                        const std::shared_ptr<KickDescriptor>& scheduledKick = nullptr,
                                                        float scheduledKickTime = -1);

 private:
  GoalkeeperHumanoid& humanoid;
  std::optional<float> lastAttemptTime;
  GoalkeeperCollectSolveResult lastSolveResult = GoalkeeperCollectSolveResult::None;
};

}  // namespace football
