#pragma once

#include "football/animation/BallContactSolution.h"
#include "football/animation/DravelPositioningSolver.h"

// For players to whom the ball comes.
namespace football {

// He runs already, and only the moment of the touch and its height are to be found anew.
ContactProblem::Command ReSolveRunningContact(const ContactProblem& problem,
                                              const DravelFootballerStateMachineParameters& runWorld,
                                              const DravelFootballerStateMachineParameters& contactWorld,
                                              bool isHighBall);

// A ball that drops: he meets it where it is low enough to be played, on the run or standing there in time.
ContactProblem::Command SolveHighBallContact(const ContactProblem& problem, const DravelPositioningSolver& positioning,
                                             SpeedCategory speed,
                                             const DravelFootballerStateMachineParameters& contactWorld,
                                             float maxErrorPerSecond, const Range& timeOfContactRange);

// He runs to a point, stops, turns to where the ball comes from, and takes it there, whenever that is.
ContactProblem::Command SolveReceiveInPlace(const ContactProblem& problem, const DravelPositioningSolver& positioning,
                                            Vector3 contactPosition, Vector3 ballSource, SpeedCategory speed,
                                            const DravelFootballerStateMachineParameters& contactWorld);

}  // namespace football
