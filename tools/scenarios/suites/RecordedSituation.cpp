/*
 * Turns a recorded moment back into a scene to play: one index gives one player on each side, with
 * the index as his id.
 */
#include "tools/scenarios/suites/RecordedSituation.h"

namespace football {

FormationData::Positions RecordedSituation::StandardFormation() {
  using enum e_PlayerRole;
  const auto place = [](float x, float z, e_PlayerRole role) -> FormationPositionData {
    return {{x, 0, z}, {x, 0, z}, role};
  };
  // The order is part of the data: entry 0, the goalkeeper, belongs to left[0] and right[0], so
  // moving an entry gives the role and position to another player.
  return {place(-1, 0, GK),         place(-0.8f, 0.86f, LB), place(-1, 0.25f, CB), place(-1, -0.25f, CB),
          place(-0.8f, -0.86f, RB), place(0, 0.25f, CM),     place(0, -0.25f, CM), place(0.036f, -0.94f, RM),
          place(0.036f, 0.94f, LM), place(1, 0.25f, CF),     place(1, -0.25f, CF)};
}

TestBuilder RecordedSituation::Restore() const {
  auto builder = TestBuilder::CreateBuilder();
  for (int32_t id = 0; id < PlayersInTeam; ++id) {
    const auto index = size_t(id);
    // The ball goes to the left player whose id equals ballCarrier; the default of -1 equals no
    // id, so nobody gets it.
    builder
        .AddPlayerToLeftTeam(id, DeploymentPosition::Abs(left[index].x, left[index].z), leftFormation[index].role,
                             id == ballCarrier, left[index].orientation, leftFormation[index].position)
        .AddPlayerToRightTeam(id, DeploymentPosition::Abs(right[index].x, right[index].z), rightFormation[index].role,
                              false, right[index].orientation, rightFormation[index].position);
  }
  return builder.SetBallPosition(DeploymentPosition::Abs(ball));
}

}  // namespace football
