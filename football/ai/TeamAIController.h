#pragma once

#include <memory>

#include "football/ai/TeamTactics.h"

namespace football {

class AttackingRunTeamController;
class FEStateCollector;
class Player;
class SupportPlayerTeamController;
class Team;

// The mind of a team: where its formation stands, who marks whom, how it presses, and who runs.
class TeamAIController {
 public:
  TeamAIController(Team& team, FEStateCollector& collector);
  ~TeamAIController();

  void OnPostInitialization(FEStateCollector& collector);
  void Process();  // in each tick
  void CalculateDynamicRoles();
  void CalculateManMarking();

  const TeamTacticsProperties& LiveTeamTactics() const { return liveTeamTactics; }

  // Where the player's place in the formation is at this moment, over the ground.
  Vector3 GetAdaptedFormationPosition(const Player& player, bool useDynamicFormationPosition) const;

  // The players on attacking runs of the old kind, or none.
  Player* AttackingRunPlayer() const { return nullptr; }
  Player* AttackingRunPlayer2() const { return nullptr; }
  football::SupportPlayerTeamController& SupportPlayerTeamController() const { return *supportPlayerTeamController; }

 private:
  Team& team;
  TeamTacticsProperties liveTeamTactics;
  std::unique_ptr<football::SupportPlayerTeamController> supportPlayerTeamController;
  std::unique_ptr<football::AttackingRunTeamController> attackingRunTeamController;
};

}  // namespace football
