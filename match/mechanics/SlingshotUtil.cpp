/*
 * Works out numbers for the difficulty of a shot from ratings, the place of the target and the
 * distance to the goal. GetArrowSpeed brings the height penalty, the sideways curve and the
 * shooter's statistic together. It needs a scene with a goal target and a current
 * HighlightContextBase, as both are reached through global accessors.
 */
#include "match/mechanics/SlingshotUtil.h"

#include <algorithm>
#include <array>

#include "base/Checked.h"
#include "match/highlight/HighlightContextBase.h"
#include "match/scene/MatchSceneReferences.h"
#include "match/settings/SimulationSettings.h"
#include "model/traits/TraitsModel.h"

namespace match::SlingshotUtil {
int32_t CalculateOvrBasedDifficulty(int32_t homeOvr, int32_t awayOvr) {
  constexpr int32_t Limit = 10;
  constexpr std::array difficulties = {10, 9, 9, 8, 8, 7, 7, 6, 6, 5, 5, 5, 4, 4, 3, 3, 2, 2, 1, 1, 1};
  // A home side of 80 against 77 is 3 ahead, which is index 13 and difficulty 4. The clamp keeps
  // the index within 0 to 20, so the table must have twice Limit plus one entries.
  return difficulties[size_t(std::clamp(homeOvr - awayOvr, -Limit, Limit) + Limit)];
}

float GetNormalizedShootingDiff(PlayerId playerWhoShootsId, PlayerId goalkeeperId) {
  const auto& traits = model::TraitsModel::Instance();
  return model::TraitsModel::GetNormalizedStatDifference(traits.shootingStats.at(size_t(playerWhoShootsId.id)) -
                                                         traits.goalkeepingStats.at(size_t(goalkeeperId.id)));
}

float FullTrajectoryLength(std::span<const Vector3> trajectory) {
  float length = 0;
  // Fewer than two points give 0.
  for (size_t i = 1; i < trajectory.size(); ++i) length += Distance(trajectory[i - 1], trajectory[i]);
  return length;
}

float GetArrowSpeed(float normalizedStat) {
  const Vector3 target = base::Deref(MatchSceneReferences::Instance()).goalTarget->Position();
  const float difficulty = 1 + GetNormalizedShootingPenalty(target.y) +
                           ShootingSettings::I().curveForGoalPostDistance.Evaluate(std::abs(target.z));
  return difficulty * ShootingSettings::I().arrowSpeedMultiplierAtMaxPenalty *
         Lerp(ShootingSettings::I().arrowSpeed, normalizedStat);
}

float GetNormalizedShootingPenalty(float targetHeight) {
  const Vector3 goal = football::PitchDescription().GetGoalPosition(false);
  const float toGoal = Distance(base::Deref(HighlightContextBase::I()).BallPosition(), goal);
  const platform::Curve& byHeight = ShootingSettings::I().arrowSpeedMultiplierBasedOnTargetHeight;
  const float easiest = byHeight.keys.front().value;
  const float hardest = byHeight.keys.back().value;
  const float most = ShootingSettings::I().goalDistanceToMaxShootingPenalty.Evaluate(toGoal);
  // The height's share runs from the curve's first value to its last, which must differ. With
  // values 1 and 3, a height at 2 gives 0.5, but a cap of 0.3 for the distance leaves 0.3.
  return std::max(0.f, std::min((byHeight.Evaluate(targetHeight) - easiest) / (hardest - easiest), most));
}

}  // namespace match::SlingshotUtil
