#pragma once

#include "football/match/Vectors.h"

namespace base {
template <class Class>
class Description;
}

namespace football {

// How players bump into each other: metres, seconds and m/s. Sizes of boxes are half their edges.
struct PlayerCollisionSystemConfig {
  bool enabled = true;
  bool enableLegColliders = true;
  float maxOffsetPerSecond = 5;
  float defaultPlayerRadius = 1;
  float minVelocityForStagger = 4;
  float minVelocityForStaggerOutOfPlay = 6;
  float collisionLookahead = 0.05f;
  float jostleDistance = 0.3f;
  Vector3 torseColliderSize = {0.3f, 0.175f, 0.6f};
  Vector3 legColliderSize = {0.08f, 0.08f, 0.33f};
};

void Describe(base::Description<PlayerCollisionSystemConfig>& type);

}  // namespace football
