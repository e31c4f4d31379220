#pragma once

#include <optional>

#include "football/ball/KickDescriptor.h"
#include "football/match/MatchTypes.h"
#include "football/match/RandomGenerator.h"

// Finds the kick that takes a ball from one place to another. No formula knows that: each search lets balls fly until
// one arrives. Where none does, the best one, or a plain kick that way, is the answer.
//
//   const Vector3 spin = RandomAngularVelocity(to - from, random);
//   const KickDescriptor kick = CalculateKickForGroundPass(from, to, 0, 1.2f, spin);
//
// Times are seconds until the ball arrives, and angles radians above the ground unless a name says degrees. An error of
// so many metres is tolerated.
namespace football::PhysicalBallSolver {

constexpr float Tolerance = 0.01f;

// The little spin that no foot avoids: about the vertical axis and across the direction, each between min and max rad/s
// and either way round. Draws four times. A direction straight up or down has nothing across it.
Vector3 RandomAngularVelocity(Vector3 direction, RandomGenerator& random, float min = 2, float max = 7);

KickDescriptor CalculateKickForGroundPass(Vector3 from, Vector3 to, float verticalAngle, float timeToContact,
                                          Vector3 spin,
                                          const SimulationParams& params = SimulationParams::DefaultWithMagnus(),
                                          float tolerance = Tolerance);

// The exact way to lift the ball to a target, without a bounce: it looks for the launch angle.
KickDescriptor CalculateKickForHighBallWithTimeToContactUsingSimulation(
    Vector3 from, Vector3 to, float timeToContact, Vector3 spin,
    const SimulationParams& params = SimulationParams::DefaultWithMagnus(), float tolerance = Tolerance);

// The fast way: it knows how steeply to start, and may let the ball bounce. Heights and time have to lie within the
// ranges of GetInitialVerticalVelocity. Draws the spin itself, from the velocity that it found.
KickDescriptor CalculateKickForHighBallUsingPrecalculatedTable(Vector3 from, Vector3 to, float timeToContact,
                                                               RandomGenerator& random, float tolerance = Tolerance);

enum class HorizontalSpinType : int32_t { Regular, LeftSpin, RightSpin };

// Of the allowed kinds of kick the one that stays lowest: Bounce is the fast way, Regular the exact one, and BottomSpin
// the exact one with backspin, for balls that would go very high. None when none is allowed.
std::optional<KickDescriptor> CalculateKickForHighBallWithTimeToContact(
    Vector3 from, Vector3 to, float timeToContact, RandomGenerator& random, KickType allowed,
    HorizontalSpinType spinType, float spinSpeed, float tolerance = Tolerance,
    const SimulationParams& params = SimulationParams::DefaultWithMagnus());

// How high the kick takes a ball from the ground within the time.
float GetMaxHeight(const KickDescriptor& kick, float timeToContact);

// A bounce on the way is allowed at once, or when there is no other way.
KickDescriptor CalculateKickForHighBallWithInitialSpeedUsingSimulation(Vector3 from, Vector3 to, float initialSpeed,
                                                                       Vector3 spin, float tolerance = Tolerance,
                                                                       bool bounceWithGroundAllowed = false);

KickDescriptor CalculateKickForHighBallWithAngleUsingSimulation(Vector3 from, Vector3 to, float angleDegrees,
                                                                Vector3 spin, float tolerance = Tolerance);

}  // namespace football::PhysicalBallSolver
