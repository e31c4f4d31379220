#include "football/animation/DravelPlayerConsts.h"

#include "base/Checked.h"
#include "base/math/Scalar.h"
#include "football/ball/BallState.h"

namespace football::DravelPlayerConsts {
namespace {

constexpr float HeightStep = 0.22f;

constexpr auto LocomotionSpeeds = std::to_array<float>({0, 1, 3, 4.5f, 7});
constexpr auto DribbleSpeeds = std::to_array<float>({0, 1, 3.35f, 4, 6});

// The upper ends of Stop, Walk, Jog and Run.
constexpr auto LocomotionLimits = std::to_array<float>({0.5f, 2, 4, 6});
constexpr auto DribbleLimits = std::to_array<float>({0.5f, 1.5f, 3.5f, 5});

}  // namespace

float GetPlayerSpeed(SpeedCategory category, bool isDribbling) {
  const auto& speeds = isDribbling ? DribbleSpeeds : LocomotionSpeeds;
  const auto index = size_t(category);
  return index < speeds.size() ? speeds[index] : 0;
}

SpeedCategory GetSpeedCategory(float speed, bool isDribbling) {
  const auto& limits = isDribbling ? DribbleLimits : LocomotionLimits;
  if (!(speed >= 0)) return SpeedCategory::Sprint;
  const auto limit = std::find_if(limits.begin(), limits.end(), [speed](float limit) { return speed <= limit; });
  return SpeedCategory(limit - limits.begin());
}

Range GetRangeForRunSpeed(float speed, bool isDribble) {
  for (const Range& range : isDribble ? PlayerDribbleSpeedRanges : PlayerLocomotionSpeedRanges)
    if (range.IsInRangeInclusive(speed)) return range;
  return {};
}

Range GetRangeForRunSpeed(SpeedCategory category, bool isDribble) {
  return base::At(isDribble ? PlayerDribbleSpeedRanges : PlayerLocomotionSpeedRanges, int64_t(category));
}

int32_t GetRangeIdForRunSpeed(SpeedCategory category, bool isDribble) {
  return int32_t(category) + (isDribble ? 7 : 1);
}

int32_t GetKickSpeedRangeIndex(float kickSpeed) {
  for (size_t i = 0; i < KickSpeedRanges.size(); ++i)
    if (KickSpeedRanges[i].IsInRangeInclusive(kickSpeed)) return int32_t(i);
  return -1;
}

std::span<const int32_t> GetHeightIndexesForBallContactType(BallContactType type, bool isHighBall) {
  if (!isHighBall) return GroundHeightIndexes;
  if (type == BallContactType::Kick) return KickHeightIndexes;
  return TrapHeightIndexes;
}

float GetBallContactHeightForHeightIndex(int32_t index) { return BallRadius + float(index) * HeightStep; }
float GetBallContactIndexForHeight(float height) { return (height - BallRadius) / HeightStep; }

Range GetBallContactRangeForHeightIndex(int32_t index) {
  return {std::max(GetBallContactHeightForHeightIndex(index - 1), 0.0f), GetBallContactHeightForHeightIndex(index + 1)};
}

float GetDribbleTimeForSpeedCategory(SpeedCategory category) {
  if (category == SpeedCategory::Jog) return 1.75f;
  if (category == SpeedCategory::Sprint) return 1;
  return 0.71f;
}

float GetDribbleTime(SpeedCategory inSpeed, float inOrientation, SpeedCategory outSpeed, float outOrientation) {
  const float turn = std::abs(base::DeltaAngle(inOrientation, outOrientation));
  float time = GetDribbleTimeForSpeedCategory(outSpeed);
  if (turn > 160)
    time *= 0.5f;
  else if (turn > 110)
    time /= 1.4f;
  else if (turn > 60)
    time /= 1.2f;
  if (outSpeed == SpeedCategory::Sprint && inSpeed == SpeedCategory::Stop && turn < 75) time /= 2.5f;
  return time;
}

float GetTurnAngleOrientationThreshold(TurnAngleSharpness sharpness) {
  if (sharpness != TurnAngleSharpness::NoSharpTurns && sharpness != TurnAngleSharpness::AllowSharpTurns)
    throw base::ArgumentOutOfRangeException("turnAngleSharpness");
  return 40;
}

}  // namespace football::DravelPlayerConsts
