#pragma once

#include <memory>
#include <vector>

#include "football/ball/PhysicalCollider.h"
#include "football/match/PitchDescription.h"

namespace football {

inline constexpr float GoalPostRadius = 0.06f;
inline constexpr float GoalPostElasticity = 0.7f;
inline constexpr float GoalNetThickness = 0.05f;
inline constexpr float GoalNetElasticity = 0.03f;  // it takes the speed, and the ball drops into it

// The width of a goal is measured between the middles of its posts, as the ball's middle is what bounces off them; the
// bar lies above the opening.
struct GoalFrame {
  Vector3 left;  // the foot of that post, as the goalkeeper sees it
  Vector3 right;
  Vector3 up;      // from there to the bar
  Vector3 behind;  // how far the net reaches

  static GoalFrame Of(const PitchDescription& pitch, bool leftSideOfPitch);
};

// The frame and nets of one goal, fitting the pitch: left, right, back and top net, crossbar, left and right post, as
// its goalkeeper sees them. For matches without a scene; in a scene the nodes of the stadium make the colliders.
std::vector<std::shared_ptr<PhysicalCollider>> MakeGoalColliders(const PitchDescription& pitch, bool leftSideOfPitch);

}  // namespace football
