#pragma once

#include "football/match/FormationData.h"
#include "match/FootballTypes.h"
#include "wire/messages/Players.h"
#include "wire/messages/Squad.h"

// What squads call positions and formations, in the words of the football engine.
namespace match {

struct RoleMapper {
  static football::e_PlayerRole MapKxRoleToFERole(Communication::PositionOnPitch position);

  // How far up the pitch a position lies, for drawings of line-ups. From 1 at the goalkeeper to 0 at the striker, which
  // the left side has negated; or from -1 to 1, the same for both sides.
  static float GetXCoordinateNormalized(Communication::PositionOnPitch position, bool isLeft, bool zeroToOneScale);
  // Where a player of a line stands across it, between -1 and 1.
  static float GetZCoordinate(int32_t count, int32_t index, bool isLeft, bool zeroToOneScale);
  // Both for each player of the formation, the goalkeeper first.
  static std::vector<Vector3> MapRolesToPositions(Communication::SquadFormation formation, bool isLeft,
                                                  bool zeroToOneScale);

  static std::string TestRoleToPositionMapping();  // all formations, for developers
};

struct FormationDataMapper {
  static football::FormationData MapPositions(Communication::SquadFormation formation);
};

}  // namespace match
