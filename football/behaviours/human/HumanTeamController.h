#pragma once

#include <memory>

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

// Gives the user whoever of his team is first at the ball.
class BasicHumanTeamController final : public HumanTeamController {
 public:
  BasicHumanTeamController(Team& team, std::unique_ptr<football::PlayerController> playerController);
  ~BasicHumanTeamController() override;

  football::PlayerController& PlayerController() override { return *playerController; }
  PlayerId GetBestPlayerForSwitching(PlayerId currentBest) override;

 private:
  Team& team;
  std::unique_ptr<football::PlayerController> playerController;
};

}  // namespace football
