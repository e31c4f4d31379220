/*
 * Hands the user's controller from one player of the team to the next, and asks the team's
 * controller who should be next.
 */
#include "football/ai/HumanGamer.h"

#include "football/ai/Player.h"
#include "football/ai/Team.h"
#include "football/behaviours/human/HumanTeamController.h"

namespace football {

void HumanGamer::SetSelectedPlayerID(PlayerId player) {
  if (selectedPlayer && selectedPlayer->Id() == player) return;
  // Released first, or the one shared controller would steer two players.
  if (selectedPlayer) selectedPlayer->SetExternalController(nullptr);
  selectedPlayer = team.GetPlayerByIdentifier(player);
  if (selectedPlayer) selectedPlayer->SetExternalController(&teamController.PlayerController());
}

Player* HumanGamer::GetBestPlayerForSwitching() const {
  return team.GetPlayerByIdentifier(
      teamController.GetBestPlayerForSwitching(team.DesignatedTeamPossessionPlayer().Id()));
}

}  // namespace football
