#pragma once

#include <optional>

#include "football/ai/collisions/BoxCollision.h"
#include "football/ai/collisions/PlayerCollisionSystemConfig.h"
#include "football/animation/AnimationData.h"
#include "football/animation/DravelTransform.h"

namespace football {

class BaseFootballPlayer;

// The boxes of a player's body, from where he stands and where his joints are.
namespace PlayerColliders {

OrientedBox GetTorsoCollider(const DravelTransform& transform, const BonePositions& bones,
                             const PlayerCollisionSystemConfig& config);

struct Legs {
  OrientedBox left;
  OrientedBox right;
};
Legs GetLegColliders(const DravelTransform& transform, const BonePositions& bones,
                     const PlayerCollisionSystemConfig& config);

// Which foot of the tackler meets a leg of the other one, if any does.
std::optional<Vector3> TestCollisionLegs(const BaseFootballPlayer& baller, const BaseFootballPlayer& tackler,
                                         const PlayerCollisionSystemConfig& config);

}  // namespace PlayerColliders

}  // namespace football
