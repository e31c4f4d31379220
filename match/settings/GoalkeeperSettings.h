#pragma once

#include <optional>
#include <vector>

#include "match/settings/StatRange.h"

namespace match {

// How the user keeps his goal: he either says where he will dive before the ball is kicked, or dives when it comes.
enum class GoalkeeperDefendingMode : int32_t { JoystickPrediction, JoystickReaction };

constexpr bool IsReaction(GoalkeeperDefendingMode mode) { return mode == GoalkeeperDefendingMode::JoystickReaction; }

constexpr auto EnumNames(GoalkeeperDefendingMode) {
  using enum GoalkeeperDefendingMode;
  return std::to_array<base::EnumName<GoalkeeperDefendingMode>>(
      {{JoystickPrediction, "JoystickPrediction"}, {JoystickReaction, "JoystickReaction"}});
}

// The two-coloured target with which he predicts a shot. The nearer the ball comes to its centre, the surer the save.
// What counts is the size that the parts have in the scene at that moment: the feedback lets them grow and shrink.
struct RainbowTargetSettings {
  enum class TargetType : int32_t { Yellow, Green };

  struct TargetRange {
    TargetType type = TargetType::Yellow;
    float size = 0;  // its diameter in metres
  };

  platform::Curve targetSize;  // factor, by its present size
  platform::Curve yellowTargetSize;
  float greenProbability = 1;
  StatRange<platform::Curve> greenTargetSize;
  StatRange<float> yellowProbability;

  // The parts that the scene shows, the smallest first.
  std::vector<TargetRange> GetProbabilityRanges() const;
  // The chance to save a ball so far from the centre.
  float GetProbability(float distance, float normalizedStat) const;

  static float MinimalRadius(const platform::Curve& size);  // half of what the curve ends with
  float GreenSizeMinimalRadius(float normalizedStat) const;
  float GetMaxOffsetToPost(float currentTargetSize, float normalizedStat) const;
};

struct GoalkeeperSettings {
  static const GoalkeeperSettings& I();  // those of SimulationSettings

  match::GoalkeeperDefendingMode goalkeeperDefendingMode = GoalkeeperDefendingMode::JoystickPrediction;
  std::optional<bool> goalkeeperDiveRiggedOutcome;
  platform::Curve defenseCameraOffset;
  platform::Curve defenseCameraDistanceScaled;
  float goalNetAlpha = 0.2f;                  // of the user's goal, so that he sees through it
  platform::Curve shotDistanceToBallFlyTime;  // seconds that an opponent's shot takes, by metres to the goalkeeper
  RainbowTargetSettings gkRainbowTarget;
  platform::Curve reactionShotDistanceToBallFlyTime;  // the same where he reacts
  platform::Curve reactionHintRadius;
  float earlyZoneTrajectoryTimescale = 0.5f;  // how long a dive that comes too early takes, in flights of the ball
  float lateZoneTrajectoryTimescale = 3;
  float perfectZoneEndDistanceToGoal = 3;        // metres from the goalkeeper
  float perfectZoneTrajectoryPercentage = 0.2f;  // of the ball's way, from 0 to 1
  float perfectZoneVfxPeriod = 0.25f;            // seconds
  float reactionJoystickTargetRadius = 1;        // metres
  float goalkeeperSlowdownTimescale = 1;         // while the opponent's shot flies
  float ballDistanceDefendability = 0.6f;        // the share of the flight that must be left for a save
  float targetSuccessMargin = 0.1f;              // metres by which a dive may miss
  float opponentPassPadding = 4;                 // metres that the opponents' passes keep from the lines
  bool opponentAlwaysShootsInTheMiddle = false;
  // What the chance of the opponents' goalkeeper loses by the ball's distance, by how far from him the shot is aimed,
  // and by a perfect shot.
  platform::Curve opponentGoalkeeperDistanceToBlockChanceModifier;
  platform::Curve opponentGoalkeeperTargetDistanceToBlockChanceModifier;
  float opponentGoalkeeperPerfectZoneChanceModifier = 0;
  StatRange<float> opponentGoalkeeperChanceToSave;  // by how much better the shooter is: the first is the highest
  StatRange<float> goalkeeperTimeToInputMultiplier;
};

void Describe(base::Description<RainbowTargetSettings>& type);
void Describe(base::Description<GoalkeeperSettings>& type);

}  // namespace match
