#pragma once

#include "football/ai/CustomBehaviorTeamController.h"
#include "football/match/PlayerCommand.h"

namespace football {

class FEStateCollector;
struct PassEvent;

// Finds the place where a player is of most use to the team-mate on the ball.
class SupportPlayerCalculator {
 public:
  SupportPlayerCalculator(Player& player, FEStateCollector& collector);

  void Process();
  Vector3 GetBestPosition() const;
  PlayerCommand MakeCommand(Vector3 target) const;

 private:
  Player& player;
};

// Chooses who of a team supports its player on the ball.
class SupportPlayerTeamController final : public CustomBehaviorTeamController {
 public:
  SupportPlayerTeamController(Team& team, FEStateCollector& collector);

  void Process() override;
  Player* ChosenSupportPlayer() const { return chosenSupportPlayer; }

 private:
  Player* chosenSupportPlayer = nullptr;
};

}  // namespace football
