#include "football/decisions/PassSolverAPI.h"

#include "football/ai/ProxyAiSettings.h"
#include "football/decisions/Humanoid.h"
#include "football/match/FootballMatchContext.h"
#include "football/match/FootballPlayer.h"

namespace football {

bool PassSolverAPI::EnteringPassAllowed() const {
  const FootballPlayer& player = humanoid.FootballPlayer();
  return !humanoid.IsPassing() && !humanoid.IsShooting() && !player.IsKickInProgress() && !player.Staggered();
}

float PassSolverAPI::EstimatePassDuration(Vector3 from, Vector3 to, PassType passType) const {
  return humanoid.MatchContext().proxyAiSettings->EstimatePassDuration(Distance(from, to), IsHighPass(passType));
}

KickDescriptor PassSolverAPI::CalculateKickDescription(Vector3, Vector3, float, PassType, float) { return {}; }

PassSolverAPI::Result PassSolverAPI::CalculateKickResult(Vector3, PassType, Vector3, SpeedCategory, bool,
                                                         BallContactKickType, SkipPassReason& skipPassReason) {
  skipPassReason = SkipPassReason::FailedToSolveKick;
  return nullptr;
}

RefineKickAnimationResult PassSolverAPI::RefineKickAnimation(const std::shared_ptr<PassOption>&, bool, Vector3,
                                                             SpeedCategory) {
  return {.skipReason = SkipPassReason::FailedToRefineKick};
}

PassSolverAPI::Result PassSolverAPI::GetInterceptQueryResult(const PassOption&, Player&, bool) { return nullptr; }

PassSolverAPI::Result PassSolverAPI::TrySolveTrapWithSpeed(const Range&, Vector3, SpeedCategory, Player&, const Result&,
                                                           bool, bool, std::optional<float>) {
  return nullptr;
}

bool PassSolverAPI::WillBallPassThroughPlayer(const PassOption&, Player&) { return false; }

}  // namespace football
