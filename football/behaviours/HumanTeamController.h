#pragma once

#include "football/match/PlayerId.h"

namespace football {

class PlayerController;
class Team;

// A user's hands on a team: with what he controls his player, and who of his team that should be.
class HumanTeamController {
 public:
  virtual ~HumanTeamController() = default;
  virtual football::PlayerController& PlayerController() = 0;
  virtual PlayerId GetBestPlayerForSwitching(PlayerId currentBest) = 0;
};

}  // namespace football
