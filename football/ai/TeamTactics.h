#pragma once

#include <vector>

#include "football/match/PlayerId.h"
#include "football/match/PlayerSetupData.h"

namespace football {

// How a team stands and dribbles, from 0 to 1 each. Of two values with the same end, one holds while the team attacks
// and the other while it defends.
struct TeamTacticsProperties {
  float position_offense_depth_factor = 0.9f;
  float position_defense_depth_factor = 0.6f;
  float position_offense_width_factor = 1;
  float position_defense_width_factor = 0.75f;
  float position_offense_ownhalf_factor = 0.51f;
  float position_defense_ownhalf_factor = 0.53f;
  float position_offense_midfieldfocus = 0.8f;
  float position_defense_midfieldfocus = 0.45f;
  float position_offense_midfieldfocus_strength = 0;
  float position_defense_midfieldfocus_strength = 0;
  float position_offense_sidefocus_strength = 0.4f;
  float position_defense_sidefocus_strength = 0.6f;
  float position_offense_microfocus_strength = 0.5f;
  float position_defense_microfocus_strength = 0.65f;
  float dribble_centermagnet = 0.52f;
  float dribble_offensiveness = 0.86f;

  void VisitFields(StateFields& fields);

  friend bool operator==(const TeamTacticsProperties&, const TeamTacticsProperties&) = default;
};

// A player as the team's plan has him.
struct PlayerRuntimeData {
  PlayerController* playerController = nullptr;  // the scenario's, if it has one for him
  bool isDisabled = true;
  FormationPositionData formationPositionData;

  void VisitFields(StateFields& fields);
};

// A team's plan: the manager's tactics as the engine has them, and the places of the eleven, the goalkeeper's first.
struct TeamData {
  TeamTacticsProperties tactics;
  std::array<PlayerRuntimeData, PlayersInTeam> playerData;

  void VisitFields(StateFields& fields);
};

}  // namespace football
