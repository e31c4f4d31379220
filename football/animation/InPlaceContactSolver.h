#pragma once

#include "football/animation/BallContactSolution.h"

namespace football {

// For a player who doesn't run to the ball: he turns towards it and waits, or steps aside into its way first, at that
// speed. None where it passes out of his reach.
ContactProblem::Command SolveBallContactInPlace(const ContactProblem& problem, SpeedCategory sidestepSpeed,
                                                const DravelFootballerStateMachineParameters& contactWorld,
                                                bool isHighBall);

}  // namespace football
