/*
 * Turns deployment positions into metres, builds an empty line-up to start from, and checks a
 * finished one. A provider can take the all-disabled data, fill in players, ball and action, and
 * IsValid then tells whether the result can begin a match.
 */
#include "football/match/PitchDeploymentData.h"

#include "base/Text.h"
#include "football/match/StateFields.h"

namespace football {

Vector3 DeploymentPosition::Get(const PitchDescription& pitch) const {
  // On the default pitch a normalised (0.5, 0, -0.5) becomes (26.25, 0, -17), since ±1 stands for
  // the pitch's edges.
  if (!positionIsNormalized) return position;
  const Vector3 scale = pitch.ScalingFactors();
  return {position.x * scale.x, position.y * scale.y, position.z * scale.z};
}

bool DeploymentPosition::IsNan() const {
  return std::isnan(position.x) || std::isnan(position.y) || std::isnan(position.z);
}

std::string DeploymentPosition::ToString() const {
  // The text uses the default pitch, so for a normalised position on another size it differs from
  // the real place.
  const Vector3 place = Get({});
  return "[" + base::ToText(place.x) + ", " + base::ToText(place.z) + "]";
}

void FormationPositionData::VisitFields(StateFields& fields) {
  fields("BasePosition", basePosition)("Position", position)("Role", role);
}

PitchDeploymentData PitchDeploymentData::GetAllDisabledDeploymentData() {
  PitchDeploymentData data;
  for (int32_t id = 0; id < PlayersInMatch; ++id) {
    PlayerSetupData& player = data.players[PlayerId{id}];
    player.isDisabled = true;
    // Roles are set even for disabled players, so that enabling one doesn't break the goalkeeper
    // rule in IsValid.
    player.formationPositionData.role = PlayerId{id}.IsGoalkeeper() ? e_PlayerRole::GK : e_PlayerRole::CF;
  }
  return data;
}

bool PitchDeploymentData::IsValid() const {
  if (actionType == FootballActionType::None || ball.IsNan()) return false;
  for (int32_t id = 0; id < PlayersInMatch; ++id) {
    const PlayerSetupData& player = players[PlayerId{id}];
    const bool keepsGoal = player.formationPositionData.role == e_PlayerRole::GK;
    if (!player.IsValid()) return false;
    // A disabled player may have any role, but his own IsValid has been asked all the same.
    if (!player.isDisabled && keepsGoal != PlayerId{id}.IsGoalkeeper()) return false;
  }
  return true;
}

}  // namespace football
