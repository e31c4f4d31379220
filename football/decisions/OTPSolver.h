#pragma once

#include <memory>

#include "football/match/MatchTypes.h"

namespace football {

class FootballerAnimationQueryResult;
class FootballPlayer;
struct KickDescriptor;

// Finds how a player kicks a ball that comes to him straight on, without controlling it first.
namespace OTPSolver {

// None where he can't meet the ball in time, or only with his back to it.
std::shared_ptr<FootballerAnimationQueryResult> SolveOneTouchKick(FootballPlayer& player,
                                                                  const std::shared_ptr<KickDescriptor>& kickDescriptor,
                                                                  BallContactKickType kickType);

}  // namespace OTPSolver

}  // namespace football
