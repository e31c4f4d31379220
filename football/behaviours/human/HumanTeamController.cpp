/*
 * Answers which player a user should control, by asking the team afresh on each call.
 */
#include "football/behaviours/human/HumanTeamController.h"

#include "football/ai/Player.h"
#include "football/ai/Team.h"
#include "football/behaviours/PlayerController.h"

namespace football {

BasicHumanTeamController::BasicHumanTeamController(Team& team,
                                                   std::unique_ptr<football::PlayerController> playerController)
    : team(team), playerController(std::move(playerController)) {}

BasicHumanTeamController::~BasicHumanTeamController() = default;

// The present player is ignored. A default PlayerId means that the team named nobody, so callers
// have to expect it.
PlayerId BasicHumanTeamController::GetBestPlayerForSwitching(PlayerId) {
  const Player* best = team.GetBestPossessionPlayer();
  return best ? best->Id() : PlayerId();
}

}  // namespace football
