#pragma once

#include <vector>

#include "football/match/Vectors.h"

// Small arithmetic of those who write situations.
namespace football {

// So many numbers from start to stop, evenly spaced; the last one is stop unless it is left out.
std::vector<float> LinSpace(float start, float stop, int32_t count, bool endpoint = true);

// Where the ball has to lie for a player to have it at his feet, or a step ahead for a kick. On the ground: x and z.
Vector2 GetBallPosition(Vector2 playerPosition, Vector2 playerDirectionToBall, bool forKick = false);
Vector2 GetBallPosition(Vector2 playerPosition, float playerOrientationToBall, bool forKick = false);

}  // namespace football
