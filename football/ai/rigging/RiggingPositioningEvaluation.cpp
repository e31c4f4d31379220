/*
 * Rates every zone of a pitch grid and returns the middle of the best one. Each public search
 * hands a rating function to FindBestZone, which runs it over the zones and leaves the results in
 * the grid that the caller lent. Ratings work in the match's real coordinates, so the zones are
 * mirrored by the team's side before being rated and again when the winner is returned.
 */
#include "football/ai/rigging/RiggingPositioningEvaluation.h"

#include "base/Checked.h"
#include "football/ai/Player.h"
#include "football/ai/Team.h"
#include "football/ball/BallController.h"
#include "football/behaviours/UtilityCalculator.h"
#include "football/match/FootballMatchContext.h"
#include "football/match/FootballMath.h"

namespace football::RiggingPositioningEvaluation {
namespace {

// 1 at zero, sinking evenly to 0 at max: Falling(16, 40) is 0.6.
float Falling(float value, float max) { return 1 - GFUtil::NormalizedClamp(value, 0, max); }

// The grid is laid out for a team that attacks towards +x, and mirrored for the other one.
Vector3 PlaceOf(const PitchZone& zone, const Team& team) {
  Vector3 place = zone.CenterScaled();
  // A team of side 1 defends the goal at +x, so its zones change sign, while side -1 keeps them as
  // laid out.
  place.x *= -float(team.GetSide());
  return place;
}

bool IsOnside(const Team& team, Vector3 place) {
  // Times the side, positive means nearer the own goal than the line. Exactly on the line doesn't
  // count as onside.
  return (place.x - team.OpponentTeam().GetOffsideLine(0)) * float(team.GetSide()) > 0;
}

// In the middle 1, and little near the touchline.
float EvaluateZPreferenceShooter(Vector3 place, Vector3 assistantPosition) {
  const float apart = std::abs(assistantPosition.z - place.z);
  if (apart < 12 || apart > 35) return 0;
  const float outward = base::Clamp01(std::abs(place.z) / (PitchDescription().sizeZ / 2));
  // Up to 0.2 outward this is 1, at 0.8 it is still 0.625, and beyond that it drops: 0.9 gives
  // 0.1.
  return outward > 0.8f ? 1 - outward : base::Clamp01(0.5f + 0.5f * (1 - outward) / 0.8f);
}

template <class Rate>
Vector3 FindBestZone(const Team& team, PitchZoneGrid& grid, Rate rate) {
  for (PitchZone& zone : grid.Grid()) {
    UtilityCalculator calculator;
    rate(PlaceOf(zone, team), calculator);
    // Overwrites the zone's last rating, so a grid that is used for both searches holds those of
    // the later one.
    zone.zoneValue = calculator.Evaluate(true);
  }
  return PlaceOf(base::Deref(grid.GetMaxZone()), team);
}

}  // namespace

Vector3 FindAssistantPosition(const Team& team, const Player& assistant, PitchZoneGrid& grid) {
  const Vector3 goal = team.OpponentGoalPosition();
  const Vector3 ball = team.MatchContext().ballController->GetPosition();
  const float halfWidth = team.MatchContext().pitchDescription.sizeZ / 2;
  return FindBestZone(team, grid, [&](Vector3 place, UtilityCalculator& rating) {
    const float toGoalLine = std::abs(place.x - goal.x);
    const bool isBehindBall = (place.x - ball.x) * float(team.GetSide()) > 0;
    // Nearer is better down to 16 m: 28 m rates 0.3 and 16 m rates 0.6, but 15 m nothing.
    rating.Add(toGoalLine >= 16 && toGoalLine <= 40 ? Falling(toGoalLine, 40) : 0, 1.5f, "DistanceToGoal");
    rating.Add(1 - base::Clamp01(std::abs(assistant.Position().z - place.z) / halfWidth), 1, "factorZPreference");
    rating.Add(IsOnside(team, place), 3, "offsideFactor");
    rating.Add(!isBehindBall, 2.5f, "behindTheBall");
  });
}

Vector3 FindShooterPosition(const Team& team, Vector3 assistantPosition, PitchZoneGrid& grid) {
  const Vector3 goal = team.OpponentGoalPosition();
  const float halfLength = team.MatchContext().pitchDescription.sizeX / 2;
  return FindBestZone(team, grid, [&](Vector3 place, UtilityCalculator& rating) {
    // Measured straight to the goal's middle, not to the goal line as for the assistant, so a wide
    // place counts as further off.
    const float toGoal = Distance(place, goal);
    rating.Add(toGoal >= 12 && toGoal <= 55 ? Falling(toGoal, halfLength) : 0, 1, "DistanceToGoal");
    rating.Add(EvaluateZPreferenceShooter(place, assistantPosition), 2, "ZPreference");
    rating.Add(IsOnside(team, place), 3, "offsideFactor");
  });
}

float EvaluateCloseness(Vector3 a, Vector3 b, float preferredDistance) {
  // Too near costs as much as too far: with 20 m preferred, both 15 m and 25 m give 0.5.
  return Falling(std::abs(Distance(a, b) - preferredDistance), 10);
}

}  // namespace football::RiggingPositioningEvaluation
