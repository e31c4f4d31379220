#include "football/decisions/ShootSolverAPI.h"

#include "football/decisions/Humanoid.h"
#include "football/match/FootballPlayer.h"

namespace football {

bool ShootSolverAPI::EnteringShootAllowed() const {
  const FootballPlayer& player = humanoid.FootballPlayer();
  return !humanoid.IsPassing() && !humanoid.IsShooting() && !player.IsKickInProgress() && !player.Staggered();
}

std::shared_ptr<KickDescriptor> ShootSolverAPI::GetKickDesciptor(FootballPlayer&, Vector3, const AIShootingIdea&) {
  return nullptr;
}

std::shared_ptr<KickDescriptor> ShootSolverAPI::GetKickDesciptor(FootballPlayer&, Vector3, const PlayerCommand&) {
  return nullptr;
}

std::shared_ptr<FootballerAnimationQueryResult> ShootSolverAPI::SolveKickCommand(FootballPlayer&,
                                                                                 const std::shared_ptr<KickDescriptor>&,
                                                                                 SpeedCategory) {
  return nullptr;
}

}  // namespace football
