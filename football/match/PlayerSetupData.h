#pragma once

#include <any>

#include "football/match/DeploymentPosition.h"
#include "football/match/MatchTypes.h"
#include "football/match/PlayerStatsModel.h"

namespace football {

class PlayerController;
class StateFields;

// A player's place in his team's formation, from (-1, 0, -1) to (1, 0, 1).
struct FormationPositionData {
  Vector3 basePosition;
  Vector3 position;
  e_PlayerRole role = e_PlayerRole::Uninitialized;

  bool operator==(const FormationPositionData&) const = default;
  void VisitFields(StateFields& fields);
};

// How a player enters a match.
struct PlayerSetupData {
  DeploymentPosition initialPosition;
  float initialOrientation = 0;
  bool isDisabled = false;  // he takes no part, and stands outside the pitch
  FormationPositionData formationPositionData;
  PlayerStatsModel statsModel;
  PlayerController* playerController = nullptr;  // in place of the AI's; it outlives the match
  std::any externalPlayerData;                   // the game's own, carried along unread

  bool IsValid() const { return statsModel.IsValid() && formationPositionData.role != e_PlayerRole::Uninitialized; }
};

}  // namespace football
