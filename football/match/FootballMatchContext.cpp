#include "football/match/FootballMatchContext.h"

#include "football/ball/BallAuthority.h"
#include "football/match/FootballPlayer.h"
#include "football/match/PitchDeploymentData.h"

namespace football {

FootballPlayer* FootballMatchContext::PlayerWithBall() const {
  const auto* controller = ballAuthority ? ballAuthority->PlayerWithBall() : nullptr;
  return controller ? controller->GetFootballPlayer() : nullptr;
}

PlayerId FootballMatchContext::GetSetPieceTaker() const {
  const PitchDeploymentData& deployment = *pitchDeploymentData;
  if (deployment.setPieceTakerInTeamIndex < 0) return InvalidPlayerId;
  return {(deployment.aiTeamHasTheBall ? PlayersInTeam : 0) + deployment.setPieceTakerInTeamIndex};
}

}  // namespace football
