/*
 * Works out from the present positions whom a player sees and how closely an opponent presses him.
 * Both searches go through one template, which walks a team, tests sight first and then the
 * caller's condition. Nothing is remembered between calls, so a search looks at the whole team
 * each time.
 */
#include "football/ai/PlayerSensors.h"

#include "football/ai/AISystem.h"
#include "football/ai/Player.h"
#include "football/ai/Team.h"
#include "football/match/FootballMatchContext.h"

namespace football {
namespace {

constexpr float PressureDistance = 5;

}  // namespace

// No angle is worked out: its cosine is compared.
bool PlayerSensorSystem::IsPlayerVisible(PlayerId other) const {
  // Half of 120 degrees gives a cosine of 0.5, worked out on the first call only.
  static const float cosine = Cos(ViewConeAngle / 2 * base::DegreesToRadians);
  constexpr float Tolerance = 1e-6f;  // the edge belongs to the cone
  if (other == player.Id()) return false;
  const Vector3 toOther = player.MatchContext().playerMotions.position[other] - player.Position();
  const float distance = toOther.Length();
  // Multiplying by the distance, where an angle would need a division by it, lets somebody on the
  // very same spot count as seen: 0 against 0.
  return distance <= ViewConeDistance && Dot(player.GetDirection(), toOther) >= (cosine - Tolerance) * distance;
}

float PlayerSensorSystem::UnderPressure() const {
  if (player.AISystem().DesignatedPossessionPlayer().GetTeamID() != player.GetTeamID()) return 0;
  const Player* opponent = player.Team().OpponentTeam().GetClosestPlayer(player.Position());
  if (!opponent) return 0;
  return 1 - GFUtil::NormalizedClamp(Distance(opponent->Position(), player.Position()), 0, PressureDistance);
}

template <class IsEligible>
Player* PlayerSensorSystem::GetClosestInSight(int32_t teamId, IsEligible isEligible) const {
  Player* closest = nullptr;
  float shortest = 0;
  for (Player* other : player.AISystem().GetTeam(teamId).AllPlayers()) {
    if (!IsPlayerVisible(other->Id()) || !isEligible(*other)) continue;
    const float distance = Distance(other->Position(), player.Position());
    // Until somebody is found the shortest distance means nothing. Of two who are equally near the
    // first stays.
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
  // The teams are 0 and 1, so this is the other one.
  return GetClosestInSight(1 - player.GetTeamID(), [](const Player&) { return true; });
}

}  // namespace football
