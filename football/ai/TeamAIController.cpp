#include "football/ai/TeamAIController.h"

#include "football/ai/AttackingRunTeamController.h"
#include "football/ai/Player.h"
#include "football/ai/SupportPlayer.h"
#include "football/ai/Team.h"

namespace football {

TeamAIController::TeamAIController(Team& team, FEStateCollector&) : team(team) {}

TeamAIController::~TeamAIController() = default;

void TeamAIController::OnPostInitialization(FEStateCollector& collector) {
  supportPlayerTeamController = std::make_unique<football::SupportPlayerTeamController>(team, collector);
  attackingRunTeamController = std::make_unique<football::AttackingRunTeamController>(team, collector);
}

void TeamAIController::Process() {
  supportPlayerTeamController->Process();
  attackingRunTeamController->Process();
}

void TeamAIController::CalculateDynamicRoles() {}

void TeamAIController::CalculateManMarking() {}

Vector3 TeamAIController::GetAdaptedFormationPosition(const Player& player, bool) const { return player.Position(); }

}  // namespace football
