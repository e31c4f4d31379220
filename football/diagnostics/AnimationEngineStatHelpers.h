#pragma once

#include <span>

#include "football/animation/DravelNodeContext.h"
#include "football/animation/DravelTransform.h"

namespace football {

// Where on the pitch the clip that a player plays meets the ball.
Vector3 BallContactPositionWorld(const DravelNodeContext& playing, const DravelTransform& player);

struct Metrics {
  float average = 0;
  float median = 0;
  float minimum = 0;
  float maximum = 0;
};

// Of sorted numbers. All zero for none.
Metrics GetMetrics(std::span<const float> data);

}  // namespace football
