#pragma once

#include "football/match/PitchDescription.h"

namespace platform {
class SceneNode;
}

namespace match {

class GoalTriggerCollider;

// The frame of a goal, which the ball bounces off, its net (football/views/GoalNet.h), and what sees the ball in it.
GoalTriggerCollider& AddGoal(const football::PitchDescription& pitch, bool leftSideOfPitch,
                             platform::SceneNode& parent);

}  // namespace match
