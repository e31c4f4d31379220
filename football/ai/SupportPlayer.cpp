#include "football/ai/SupportPlayer.h"

#include "football/ai/Player.h"
#include "football/ai/Team.h"

namespace football {

SupportPlayerCalculator::SupportPlayerCalculator(Player& player, FEStateCollector&) : player(player) {}

void SupportPlayerCalculator::Process() {}

Vector3 SupportPlayerCalculator::GetBestPosition() const { return player.Position(); }

PlayerCommand SupportPlayerCalculator::MakeCommand(Vector3) const { return PlayerCommand::New(player.MatchContext()); }

SupportPlayerTeamController::SupportPlayerTeamController(Team& team, FEStateCollector&)
    : CustomBehaviorTeamController(team) {}

void SupportPlayerTeamController::Process() {}

}  // namespace football
