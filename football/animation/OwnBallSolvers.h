#pragma once

#include "football/animation/BallContactSolution.h"

// For the player who has the ball.
namespace football {

// He goes on as he does. When does he begin the clip of his next touch, so that it meets the ball? He looks for no
// better moment where it takes less sliding than is tolerable, in m/s. None where he can't begin one.
std::optional<DravelFootballerBallContactSolutionParams> SolveOwnBallContact(
    const ContactProblem& problem, const DravelFootballerStateMachineParameters& beforeContactWorld,
    const DravelFootballerStateMachineParameters& contactWorld, float tolerableSliding);

// He is just touching the ball, and dribbles on so: the command for his next touch, at about that time, and the kick
// that brings the ball there. To stand with it needs no next touch. Throws where there can't be one.
struct DribbleTouch {
  ContactProblem::Command command;
  std::shared_ptr<KickDescriptor> kick;
};
DribbleTouch SolveNextDribble(const ContactProblem& problem, const PhysicalBall& ball, SpeedCategory speed,
                              float orientation, float desiredTimeOfNextContact);

}  // namespace football
