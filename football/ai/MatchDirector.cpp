#include "football/ai/MatchDirector.h"

#include "football/ai/AISystem.h"
#include "football/ai/Team.h"
#include "football/match/FEStateCollector.h"
#include "football/match/FootballMatchContext.h"
#include "football/match/FootballMatchEventHub.h"
#include "football/match/PitchDeploymentData.h"

namespace football {

MatchDirector::MatchDirector(AISystem& aiSystem, FEStateCollector& collector) : aiSystem(aiSystem) {
  collector.AddState("MatchDirectorState", phase);
  aiSystem.MatchContext().eventHub->OnBallKicked += {this, &MatchDirector::OnBallKicked};

  const FootballActionType type = aiSystem.MatchContext().pitchDeploymentData->actionType;
  switch (type) {
    case FootballActionType::Scenario: phase = MatchPhase::Scenario; break;
    case FootballActionType::FreePlay: phase = MatchPhase::FreePlay; break;
    case FootballActionType::CornerKick:
      phase = MatchPhase::CornerKick;
      SetControllers(Player::ControllerId::CornerKick);
      break;
    case FootballActionType::FreeKick:
      phase = MatchPhase::FreeKick;
      SetControllers(Player::ControllerId::FreeKick);
      break;
    default: throw base::Exception("Type of action " + base::ToText(type) + " not supported");
  }
}

void MatchDirector::OnBallKicked(const BallKickedEvent&) {
  if (phase != MatchPhase::CornerKick && phase != MatchPhase::FreeKick) return;
  SetControllers(Player::ControllerId::Ravik);
  phase = MatchPhase::FreePlay;
}

void MatchDirector::SetControllers(Player::ControllerId id) {
  for (int32_t teamId : {AISystem::HumanTeamId, AISystem::AITeamId})
    for (Player* player : aiSystem.GetTeam(teamId).AllPlayers()) player->SetController(id);
}

}  // namespace football
