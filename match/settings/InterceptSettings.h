#pragma once

#include <optional>

#include "match/settings/StatRange.h"

namespace match {

// How defenders cut out passes.
struct InterceptSettings {
  static const InterceptSettings& I();  // those of SimulationSettings

  bool interceptsEnabled = true;
  bool enableInterceptTriangle = false;   // the zone of a pass is shown
  float interceptTriangleHalfAngle = 15;  // degrees
  float interceptReactionTime = 0;        // seconds before a defender sees that it is a pass
  float maxAngle = 0;                     // degrees from his facing within which he sees the ball
  // By how far he has to run, the chance that he only tries.
  std::optional<platform::Curve> distanceToAttemptChance;
};

void Describe(base::Description<InterceptSettings>& type);

}  // namespace match
