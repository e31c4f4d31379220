/*
 * Reads scenarios from JSON and judges them in steps, WhatIsBroken, WhatIsMissing, WhatIsWrong and
 * WhatIsWrongInMatches, each of which runs the one before it. They return the first reason they
 * meet, or an empty string if there is none. The order matters, because the geometry relies on
 * finite places and a valid ball carrier, which the earlier steps check. Places are in metres from
 * the centre spot, with the attack towards positive x. Difference stands apart and compares two
 * scenarios by where their players stand.
 */
#include "match/scenarios/ScenarioChecks.h"

#include <deque>

#include "core/json/JsonMapper.h"

namespace match {
namespace {

using Places = std::vector<Vector3>;

constexpr float GoalLine = 52.5f, TouchLine = 34, LongestPass = 35, LongestShot = 30;

// Measures to the stretch between both ends, not to an endless line. On the way from (0, 0, 0) to
// (10, 0, 0), the point (13, 0, 4) lies at 1.3, clamped to 1, which gives a distance of 5. The
// ends must differ, or the division is 0 / 0.
float DistanceToWay(Vector3 point, Vector3 from, Vector3 to) {
  const Vector3 way = to - from;
  const float along = std::clamp(Dot(point - from, way) / way.SquaredLength(), 0.f, 1.f);
  return Distance(point, from + way * along);
}

// Leaves out the first defender, the goalkeeper, so the list needs at least one entry.
bool IsFree(Vector3 from, Vector3 to, const Places& defenders, float width) {
  return std::none_of(defenders.begin() + 1, defenders.end(),
                      [&](Vector3 defender) { return DistanceToWay(defender, from, to) < width; });
}

bool CanShoot(Vector3 from, const Places& defenders) {
  if (Distance(from, {GoalLine, 0, 0}) > LongestShot) return false;
  // Five spots between the posts; a free way to one of them is enough.
  for (const float z : {-3.f, -1.5f, 0.f, 1.5f, 3.f})
    if (IsFree(from, {GoalLine, 0, z}, defenders, 0.8f)) return true;
  return false;
}

// A pass may fly over whoever is in its way, but somebody next to its end would have it.
bool CanPass(Vector3 from, Vector3 to, const Places& defenders) {
  // The tiny offset gives the spot a length that DistanceToWay can divide by. Without it the
  // distance would be NaN, no defender would count as near, and any pass within reach would
  // succeed.
  return Distance(from, to) <= LongestPass && IsFree(to, to + Vector3(0, 0, 0.01f), defenders, 1.5f);
}

bool HasWayToTheGoal(const ScenarioDataWrapper& scenario) {
  const Places &attackers = scenario.attackingTeamData.positions, &defenders = scenario.defendingTeamData.positions;
  // The carrier can run to somewhere nearer before he shoots, as far as nobody stands in his way.
  const Vector3 ball = attackers[size_t(scenario.playerWithBallIndex)];
  // Even a run of 0 fails here if a defender is within 1.5 of the ball, but the search below tries
  // a shot from the same spot without that condition.
  for (const float run : {0.f, 5.f, 10.f, 15.f}) {
    const Vector3 there = ball + (Vector3(GoalLine, 0, 0) - ball).Normalized() * run;
    if (IsFree(ball, there + Vector3(0, 0, 0.01f), defenders, 1.5f) && CanShoot(there, defenders)) return true;
  }
  // Searches breadth-first from pass to pass. Several team-mates may queue the same player, but
  // wasThere has him handled once, so the search ends. Players 10 or more behind the ball's first
  // place get no pass.
  std::vector<bool> wasThere(attackers.size());
  std::deque<size_t> carriers = {size_t(scenario.playerWithBallIndex)};
  while (!carriers.empty()) {
    const size_t carrier = carriers.front();
    carriers.pop_front();
    if (wasThere[carrier]) continue;
    wasThere[carrier] = true;
    if (CanShoot(attackers[carrier], defenders)) return true;
    for (size_t i = 0; i < attackers.size(); ++i)
      if (!wasThere[i] && attackers[i].x > ball.x - 10 && CanPass(attackers[carrier], attackers[i], defenders))
        carriers.push_back(i);
  }
  return false;
}

bool IsSomewhere(Vector3 place) { return std::isfinite(place.x) && std::isfinite(place.y) && std::isfinite(place.z); }

// The mean distance from each place to the nearest of the others, whoever stands there. A side of
// -1 mirrors the others in z. The list from must not be empty, as the sum is divided by its size.
float WayToOtherPlaces(const Places& from, const Places& to, float side) {
  float sum = 0;
  for (const Vector3 place : from) {
    float nearest = 1000;
    for (const Vector3 other : to) nearest = std::min(nearest, Distance(place, {other.x, 0, other.z * side}));
    sum += nearest;
  }
  return sum / float(from.size());
}

// Its lists don't fit each other.
std::string WhatIsBroken(const ScenarioDataWrapper& scenario) {
  for (const auto* team : {&scenario.attackingTeamData, &scenario.defendingTeamData}) {
    const size_t players = team->positions.size();
    if (players > 11) return "a side has more than eleven players";
    if (team->orientations.size() != players) return "not everybody faces somewhere";
    if (!team->controllerTypes.empty() && team->controllerTypes.size() != players)
      return "not everybody has a controller";
    if (!std::ranges::all_of(team->positions, IsSomewhere)) return "somebody stands nowhere";
  }
  for (const auto& prop : scenario.props) {
    if (!IsSomewhere(prop.position)) return "a prop stands nowhere";
    if (prop.isAnimated && prop.animationPositions.size() != 2) return "a prop moves, but not between two places";
  }
  return "";
}

}  // namespace

ScenarioDataWrapper ReadScenario(std::string_view text) {
  // Read without a type first, so that a text of another form is refused with a message of its
  // own.
  const auto data = core::JsonMapper::ToObject(text);
  if (!data.IsObject() || !data.ContainsKey("AttackingTeamData") || !data.ContainsKey("DefendingTeamData"))
    throw base::FormatException("This is no scenario, or one in the form in which servers send it");
  auto scenario = core::JsonMapper::ToObject<ScenarioDataWrapper>(text);
  // Only broken data is refused here. A scenario in which nobody has the ball can still be read;
  // WhatIsMissing reports it.
  if (const auto reason = WhatIsBroken(scenario); !reason.empty())
    throw base::FormatException("This scenario is broken: " + reason);
  return scenario;
}

std::string WhatIsMissing(const ScenarioDataWrapper& scenario) {
  if (const auto reason = WhatIsBroken(scenario); !reason.empty()) return reason;
  const auto& attackers = scenario.attackingTeamData;
  const auto& defenders = scenario.defendingTeamData;
  if (!scenario.IsValid()) return "a side has two goalkeepers, or one who isn't its first player";
  if (scenario.playerWithBallIndex < 0 || size_t(scenario.playerWithBallIndex) >= attackers.positions.size())
    return "nobody has the ball";
  const bool hasNames = !defenders.positionsOnPitch.empty();
  // Where positions are named, the first must be the goalkeeper. Without names, a full team is
  // taken to have one.
  if (hasNames ? defenders.positionsOnPitch[0] != PositionOnPitch::GK : !defenders.IsFullTeam())
    return "nobody keeps the goal";
  for (const auto& prop : scenario.props)
    if (!base::IsDefined(prop.type) || prop.type == PropItemType::UNKNOWN_PROP_ITEM)
      return "nobody knows what one of the props is";
  return "";
}

std::string WhatIsWrong(const ScenarioDataWrapper& scenario) {
  if (const auto reason = WhatIsMissing(scenario); !reason.empty()) return reason;
  const auto& attackers = scenario.attackingTeamData;
  const auto& defenders = scenario.defendingTeamData;
  Places all = attackers.positions;
  all.insert(all.end(), defenders.positions.begin(), defenders.positions.end());
  for (size_t i = 0; i < all.size(); ++i) {
    if (std::abs(all[i].x) > GoalLine || std::abs(all[i].z) > TouchLine) return "somebody is outside the pitch";
    for (size_t k = 0; k < i; ++k)
      if (Distance(all[i], all[k]) < 1.5f) return "two players stand in one place";
  }

  const Vector3 ball = attackers.positions[size_t(scenario.playerWithBallIndex)];
  std::vector<float> depths = {0};
  for (const Vector3 defender : defenders.positions) depths.push_back(defender.x);
  std::sort(depths.begin(), depths.end());
  // The second greatest depth, or the ball if that is further on; the 0 in the list is the halfway
  // line. Defenders at 50, 38 and 30 with the ball at 35 give 38: an attacker at 38 is onside, one
  // at 39 is not.
  const float offsideLine = std::max(ball.x, depths[depths.size() - 2]);
  for (const Vector3 attacker : attackers.positions)
    if (attacker.x > offsideLine && attackers.IsFullTeam()) return "somebody is offside";
  return HasWayToTheGoal(scenario) ? "" : "the ball can't come to the goal";
}

std::string WhatIsWrongInMatches(const ScenarioDataWrapper& scenario) {
  const bool isComplete = scenario.attackingTeamData.IsFullTeam() && scenario.defendingTeamData.IsFullTeam();
  return isComplete ? WhatIsWrong(scenario) : "matches need eleven players on both sides";
}

float Difference(const ScenarioDataWrapper& a, const ScenarioDataWrapper& b) {
  float least = 1000;
  // The second pass mirrors one scenario in z and the smaller result counts, so a scenario and its
  // mirror image are alike.
  for (const float side : {1.f, -1.f}) {
    float sum = 0;
    for (const auto team : {&ScenarioDataWrapper::attackingTeamData, &ScenarioDataWrapper::defendingTeamData}) {
      const Places &here = (a.*team).positions, &there = (b.*team).positions;
      // Both directions are needed: places at x = 0 and x = 10 against a single one at 0 give 5
      // one way and 0 the other.
      sum += std::max(WayToOtherPlaces(here, there, side), WayToOtherPlaces(there, here, side));
    }
    least = std::min(least, sum / 2);
  }
  return least;
}

}  // namespace match
