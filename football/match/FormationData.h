#pragma once

#include <array>
#include <optional>

#include "football/match/PlayerId.h"
#include "football/match/PlayerSetupData.h"

namespace football {

// Where the eleven of a team stand by default: normalised, from -1 at the own goal line to 1 at the opponents' along x,
// and from the right touch line to the left along z. The goalkeeper is the first.
struct FormationData {
  using Positions = std::array<FormationPositionData, PlayersInTeam>;

  Positions positions;

  static const std::array<Positions, 5>& AllFormations();
  static FormationData Default();

  // Draws the positions together, sets each role apart, and keeps players off each other's toes.
  explicit FormationData(const Positions& raw);

  static Vector3 GetDefaultRolePosition(e_PlayerRole role);

 private:
  void ModifyFormation();
  bool Separate();  // whether somebody had to move
};

// Places to which somebody's plan binds players, whatever their formation says.
using ForcedPositionDictionary = PerPlayer<std::optional<Vector3>>;

}  // namespace football
