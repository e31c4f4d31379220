#pragma once

#include <optional>

#include "match/settings/StatRange.h"

namespace match {

// How the user aims a shot: an arrow runs over an arch, and the nearer to its middle he stops it, the better. Only the
// ranges know who shoots.
struct ShootingSettings {
  static const ShootingSettings& I();  // those of SimulationSettings

  platform::Curve curvePowerBasedOnGoalDistance;
  // The first and the last value differ: what lies between them is how hard a height is.
  platform::Curve arrowSpeedMultiplierBasedOnTargetHeight;
  platform::Curve goalDistanceToMaxShootingPenalty;  // from far away a high target is no easier than this
  platform::Curve curveForGoalPostDistance;          // what a target far aside adds to the arrow's speed
  float arrowSpeedMultiplierAtMaxPenalty = 0;
  float targetSizeForTutorial = 1.5f;
  float arrowSpeedForTutorial = 0.25f;
  std::optional<float> shootingTargetMaxZValue;  // how far aside one may aim
  platform::Curve shootPowerToCameraOffset;
  StatRange<float> shotPowerMultiplier;
  StatRange<float> arrowSpeed;
  StatRange<float> targetSize;

  static void FillShootingSettings();  // takes over the camera's curve from SimulationSettings
};

void Describe(base::Description<ShootingSettings>& type);

}  // namespace match
