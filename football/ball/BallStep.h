#pragma once

#include "football/ball/BallState.h"

namespace football {

// Moves the ball through the air and over the grass by one step of TickDuration. True when it came down on the grass.
// Its rotation stays: nothing of the movement depends on it, and only the ball that somebody sees needs it (TurnBall).
bool MoveBall(BallState& ball, const SimulationParams& params);

// Turns the ball by the spin of one step. Belongs before MoveBall, which changes the spin.
void TurnBall(BallState& ball);

}  // namespace football
