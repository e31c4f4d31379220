#pragma once

#include <memory>
#include <vector>

#include "football/ball/PhysicalCollider.h"
#include "football/match/PitchDescription.h"

namespace football {

// The frame and nets of one goal, fitting the pitch: left, right, back and top net, crossbar, left and right post, as
// its goalkeeper sees them. For matches without a scene; in a scene the nodes of the stadium make the colliders.
std::vector<std::shared_ptr<PhysicalCollider>> MakeGoalColliders(const PitchDescription& pitch, bool leftSideOfPitch);

}  // namespace football
