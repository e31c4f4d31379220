#pragma once

#include "football/animation/BallContactSolution.h"
#include "football/animation/DravelPositioningSolver.h"

namespace football {

// A trap whose timing is known: he goes on for so many seconds, perhaps comes to a stop, and traps. None where he can't
// stop in time. The contact gets the direction in which the ball comes.
ContactProblem::Command SimulateTrap(const ContactProblem& problem, float stopAfterTime,
                                     const DravelFootballerStateMachineParameters& currentParamsWorld,
                                     const std::optional<DravelFootballerStateMachineParameters>& stopParamsWorld,
                                     DravelFootballerStateMachineParameters contactWorld, Vector3 ballSource);

// He runs to where the ball passes within so many ticks, and only reaches for it: the clip plays, but the ball goes on.
// None where that brings him nowhere near it.
ContactProblem::Command SolveTrapAttempt(const ContactProblem& problem, const DravelPositioningSolver& positioning,
                                         SpeedCategory speed, int32_t ticks,
                                         const DravelFootballerStateMachineParameters& contactWorld);

}  // namespace football
