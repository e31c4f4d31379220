#include "football/decisions/GoalkeeperSolvers.h"

#include "football/decisions/GoalkeeperHumanoid.h"
#include "football/match/FootballMatchContext.h"

namespace football {

std::shared_ptr<GoalkeeperDiveOption> GoalkeeperDiveAPI::SolveDive(const AnimationTime&, const GoalkeeperSaveDecision&,
                                                                   float, const std::shared_ptr<KickDescriptor>&,
                                                                   float) {
  lastAttemptTime = humanoid.MatchContext().CurrentTime().time;
  lastSolveResult = GoalkeeperDiveSolveResult::FailedToSolve;
  return nullptr;
}

std::shared_ptr<GoalkeeperCollectOption> GoalkeeperCollectAPI::SolveCollect(const AnimationTime&, SpeedCategory,
                                                                            const std::shared_ptr<KickDescriptor>&,
                                                                            float) {
  lastAttemptTime = humanoid.MatchContext().CurrentTime().time;
  lastSolveResult = GoalkeeperCollectSolveResult::FailedToSolve;
  return nullptr;
}

}  // namespace football
