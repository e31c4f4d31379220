#pragma once

#include "football/animation/BallContactSolution.h"

// For players who want the ball of others.
namespace football {

// He runs on, and begins his tackle at the first moment that brings it to the ball. None where there is none.
ContactProblem::Command SolveTackle(const ContactProblem& problem, const TackleQuery& query);

// He goes on as he does, and puts a leg or his body into the way of a fast ball, with the clip that comes closest to
// it.
ContactProblem::Command SolveBallBlock(const ContactProblem& problem,
                                       const DravelFootballerStateMachineParameters& currentParamsWorld);

// Whether the ball comes within his reach, from that time of the match on, while he carries out that command for so
// many seconds.
bool IsBallInReach(const ContactProblem& problem, DravelFootballerAnimationCommand& command, float startTime,
                   float duration);

}  // namespace football
