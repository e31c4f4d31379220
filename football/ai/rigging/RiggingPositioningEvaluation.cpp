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

float Falling(float value, float max) { return 1 - GFUtil::NormalizedClamp(value, 0, max); }

bool IsOnside(const Team& team, const PitchZone& zone) {
  return zone.CenterScaled().x < team.OpponentTeam().GetOffsideLine(0);
}

// In the middle 1, and little near the touchline.
float EvaluateZPreferenceShooter(const PitchZone& zone, Vector3 assistantPosition) {
  const float apart = std::abs(assistantPosition.z - zone.CenterScaled().z);
  if (apart < 12 || apart > 35) return 0;
  const float outward = base::Clamp01(std::abs((zone.YMin() + zone.YMax()) / 2));
  return outward > 0.8f ? 1 - outward : base::Clamp01(0.5f + 0.5f * (1 - outward) / 0.8f);
}

template <class Rate>
Vector3 FindBestZone(PitchZoneGrid& grid, Rate rate) {
  for (PitchZone& zone : grid.Grid()) {
    UtilityCalculator calculator;
    rate(zone, calculator);
    zone.zoneValue = calculator.Evaluate(true);
  }
  return base::Deref(grid.GetMaxZone()).CenterScaled();
}

}  // namespace

Vector3 FindAssistantPosition(const Team& team, const Player& assistant, PitchZoneGrid& grid) {
  const Vector3 goal = team.OpponentGoalPosition();
  const Vector3 ball = team.MatchContext().ballController->GetPosition();
  const float halfWidth = team.MatchContext().pitchDescription.sizeZ / 2;
  return FindBestZone(grid, [&](const PitchZone& zone, UtilityCalculator& rating) {
    const Vector3 place = zone.CenterScaled();
    const float toGoalLine = std::abs(place.x - goal.x);
    const bool isBehindBall = (place.x - ball.x) * float(team.GetSide()) > 0;
    rating.Add(toGoalLine >= 16 && toGoalLine <= 40 ? Falling(toGoalLine, 40) : 0, 1.5f, "DistanceToGoal");
    rating.Add(1 - base::Clamp01(std::abs(assistant.Position().z - place.z) / halfWidth), 1, "factorZPreference");
    rating.Add(IsOnside(team, zone), 3, "offsideFactor");
    rating.Add(!isBehindBall, 2.5f, "behindTheBall");
  });
}

Vector3 FindShooterPosition(const Team& team, Vector3 assistantPosition, PitchZoneGrid& grid) {
  const Vector3 goal = team.OpponentGoalPosition();
  const float halfLength = team.MatchContext().pitchDescription.sizeX / 2;
  return FindBestZone(grid, [&](const PitchZone& zone, UtilityCalculator& rating) {
    const float toGoal = Distance(zone.CenterScaled(), goal);
    rating.Add(toGoal >= 12 && toGoal <= 55 ? Falling(toGoal, halfLength) : 0, 1, "DistanceToGoal");
    rating.Add(EvaluateZPreferenceShooter(zone, assistantPosition), 2, "ZPreference");
    rating.Add(IsOnside(team, zone), 3, "offsideFactor");
  });
}

float EvaluateCloseness(Vector3 a, Vector3 b, float preferredDistance) {
  return Falling(std::abs(Distance(a, b) - preferredDistance), 10);
}

}  // namespace football::RiggingPositioningEvaluation
