#pragma once

#include "football/match/PlayerId.h"

namespace football {

class HumanTeamController;
class Player;
class Team;

// A user who plays one of a team's players at a time: the others are the AI's.
class HumanGamer {
 public:
  HumanGamer(Team& team, HumanTeamController& teamController) : team(team), teamController(teamController) {}

  Player* GetSelectedPlayer() const { return selectedPlayer; }  // or none
  void SetSelectedPlayerID(PlayerId player);                    // nobody for one who isn't in the team
  Player* GetBestPlayerForSwitching() const;

 private:
  Team& team;
  HumanTeamController& teamController;
  Player* selectedPlayer = nullptr;
};

}  // namespace football
