#include "football/decisions/TackleSolverAPI.h"

#include "football/decisions/Humanoid.h"
#include "football/match/FootballMatchContext.h"
#include "football/match/FootballPlayer.h"

namespace football {

bool TackleSolverAPI::EnteringTackleAllowed() const {
  const FootballPlayer& player = humanoid.FootballPlayer();
  return !player.IsKickInProgress() && !player.Staggered();
}

std::shared_ptr<TackleOption> TackleSolverAPI::SolveTackle(FootballPlayer*, bool, TackleOutcome, float) {
  lastAttemptTime = humanoid.MatchContext().CurrentTime().time;
  lastSolveResult = TackleSolveResult::FailedToSolve;
  return nullptr;
}

}  // namespace football
