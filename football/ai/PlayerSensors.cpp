#include "football/ai/PlayerSensors.h"

#include "football/ai/AISystem.h"
#include "football/ai/Player.h"
#include "football/ai/Team.h"
#include "football/match/FEStateCollector.h"
#include "football/match/FootballMatchContext.h"

namespace football {
namespace {

constexpr float PressureDistance = 5;

}  // namespace

PlayerSensorSystem::PlayerSensorSystem(Player& player, FEStateCollector& collector) : player(player) {
  collector.AddState("PlayerSensorSystem", state);
}

void PlayerSensorSystem::State::VisitFields(StateFields& fields) {
  fields("InSight", inSight)("UnderPressure", underPressure);
}

void PlayerSensorSystem::Process() {
  UpdateSight();
  UpdatePressure();
}

// In each tick 462 players are looked at, so no angle is worked out: its cosine is compared.
void PlayerSensorSystem::UpdateSight() {
  static const float cosine = Cos(ViewConeAngle / 2 * base::DegreesToRadians);
  constexpr float Tolerance = 1e-6f;  // the edge belongs to the cone
  const PlayerMotions& motions = player.MatchContext().playerMotions;
  const Vector3 position = player.Position();
  const Vector3 direction = player.GetDirection();
  for (size_t i = 0; i < state.inSight.size(); ++i) {
    const Vector3 toOther = motions.position[i] - position;
    const float distance = toOther.Length();
    state.inSight[i] = distance <= ViewConeDistance && Dot(direction, toOther) >= (cosine - Tolerance) * distance;
  }
  state.inSight[player.Id()] = false;
}

void PlayerSensorSystem::UpdatePressure() {
  state.underPressure = 0;
  if (player.AISystem().DesignatedPossessionPlayer().GetTeamID() != player.GetTeamID()) return;
  const Player* opponent = player.Team().OpponentTeam().GetClosestPlayer(player.Position());
  if (!opponent) return;
  state.underPressure =
      1 - GFUtil::NormalizedClamp(Distance(opponent->Position(), player.Position()), 0, PressureDistance);
}

template <class IsEligible>
Player* PlayerSensorSystem::GetClosestInSight(int32_t teamId, IsEligible isEligible) const {
  Player* closest = nullptr;
  float shortest = 0;
  for (Player* other : player.AISystem().GetTeam(teamId).AllPlayers()) {
    if (!state.inSight[other->Id()] || !isEligible(*other)) continue;
    const float distance = Distance(other->Position(), player.Position());
    if (closest && distance >= shortest) continue;
    closest = other;
    shortest = distance;
  }
  return closest;
}

Player* PlayerSensorSystem::GetClosestTeammateInSight(bool onlyWithBetterForwardRating, bool ignoreGk) const {
  return GetClosestInSight(player.GetTeamID(), [&](const Player& mate) {
    if (ignoreGk && mate.IsGoalkeeper()) return false;
    return !onlyWithBetterForwardRating || mate.ForwardRating() > player.ForwardRating();
  });
}

Player* PlayerSensorSystem::GetClosestOpponentInSight() const {
  return GetClosestInSight(1 - player.GetTeamID(), [](const Player&) { return true; });
}

}  // namespace football
