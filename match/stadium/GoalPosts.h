#pragma once

#include "football/match/PitchDescription.h"

namespace platform {
class SceneNode;
}

namespace match {

// The frame of a goal, which the ball bounces off, and its net (football/views/GoalNet.h).
void AddGoal(const football::PitchDescription& pitch, bool leftSideOfPitch, platform::SceneNode& parent);

}  // namespace match
