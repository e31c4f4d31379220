#pragma once

#include "football/animation/Range.h"
#include "football/ball/PhysicalBallSolver.h"

namespace match {

class HighlightContextBase;

// The kicks of passes: they take the ball from one foot to the other in a given time.
namespace VeskPhysicalBallSolvers {

using football::KickDescriptor;
using football::RandomGenerator;
using football::Vector3;

struct HighKick {
  KickDescriptor kick;
  bool fits = false;  // its highest point lies where it is wanted
};

// How high the ball flies depends on how far it goes. Where no kick does that in the time, the best one is the answer.
KickDescriptor CalculateKickForHighBallWithTimeToContact(Vector3 from, Vector3 to, float timeToContact,
                                                         RandomGenerator& random, float tolerance);
HighKick CalculateKickForHighBallWithTimeToContactWithHeightCheck(
    Vector3 from, Vector3 to, float timeToContact, RandomGenerator& random, football::KickType kickType,
    football::Range heightRange, float tolerance,
    const football::SimulationParams& params = football::SimulationParams::DefaultWithMagnus());
// Finds the gravity with which the ball flies so high.
HighKick CalculateKickForHighBallWithTimeToContactAndWithHeight(Vector3 from, Vector3 to, float timeToContact,
                                                                RandomGenerator& random, football::KickType kickType,
                                                                football::Range heightRange, float tolerance);

KickDescriptor CalculateKickDescriptionForGroundPass(const HighlightContextBase& context, Vector3 ballPosition,
                                                     Vector3 passPosition, float passDuration, float tolerance);

}  // namespace VeskPhysicalBallSolvers
}  // namespace match
