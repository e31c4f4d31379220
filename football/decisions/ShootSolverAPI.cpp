/*
 * Works out the velocity and spin a shot needs and then looks for an animation that delivers them.
 * Ideas of the AI and commands of a controller are both reduced to a WantedKick, which Solve turns
 * into a kick descriptor by simulating the ball's flight. Chips are solved for a launch angle,
 * other shots for an initial speed. SolveKickCommand is the second step: it queries a contact for
 * the descriptor and attaches it to the command found.
 */
#include "football/decisions/ShootSolverAPI.h"

#include "football/ai/ProxyAiSettings.h"
#include "football/animation/FootballerAnimationCommandGenerator.h"
#include "football/ball/PhysicalBallSolver.h"
#include "football/decisions/Humanoid.h"
#include "football/match/FootballMatchContext.h"
#include "football/match/FootballMath.h"
#include "football/match/FootballPlayer.h"

namespace football {
namespace {

constexpr float MinShotSpeed = 10;  // m/s, of a shot without power

// Lifts the ball's centre to at least one radius, so that the simulated flight doesn't begin
// inside the ground.
Vector3 OffTheGround(Vector3 ball) { return {ball.x, std::max(ball.y, BallRadius), ball.z}; }

// The limit is on the squared length, so curves shorter than about 0.32 count as none: 0.3 gives
// 0.09 and gets a random spin, 0.4 gives 0.16 and is kept.
Vector3 SpinFor(Vector3 from, Vector3 target, Vector3 curve, RandomGenerator& random) {
  return curve.SquaredLength() < 0.1f ? PhysicalBallSolver::RandomAngularVelocity(target - from, random) : curve;
}

struct WantedKick {
  Vector3 target;
  float power;
  Vector3 curve;
  bool isChip;
};

std::shared_ptr<KickDescriptor> Solve(FootballPlayer& player, Vector3 from, const WantedKick& kick) {
  FootballMatchContext& match = player.MatchContext();
  RandomGenerator& random = match.randomGenerator;
  // The angle depends on the horizontal distance alone, and the wanted power plays no part in a
  // chip.
  if (kick.isChip) {
    const float distance = GFUtil::DistHorizontal(from, kick.target);
    const float angle = match.proxyAiSettings->shotDistanceToChipShotAngle.Evaluate(distance);
    return match.memory.New<KickDescriptor>(
        ShootSolverAPI::CalculateKickDescriptorForChip(from, kick.target, angle, kick.curve, random));
  }
  // Blends from the minimum speed to the player's own: with a shootingPower of 30, power 0 gives
  // 10 m/s, 0.5 gives 20 and 1 gives 30. Power isn't clamped here, so 1.2 would give 34.
  const float speed = MinShotSpeed + kick.power * (player.Stats().shootingPower - MinShotSpeed);
  return match.memory.New<KickDescriptor>(
      ShootSolverAPI::CalculateKickDescriptorWithSpeed(from, kick.target, speed, kick.curve, random, true));
}

}  // namespace

// Asks both the humanoid's current action and the player's body, since a kick may be in progress
// or a stagger may hold him whatever the action is.
bool ShootSolverAPI::EnteringShootAllowed() const {
  const FootballPlayer& player = humanoid.FootballPlayer();
  return !humanoid.IsPassing() && !humanoid.IsShooting() && !player.IsKickInProgress() && !player.Staggered();
}

// Headers are turned down before anything is solved, so callers have to expect null.
std::shared_ptr<KickDescriptor> ShootSolverAPI::GetKickDesciptor(FootballPlayer& player, Vector3 fromPosition,
                                                                 const AIShootingIdea& idea) {
  if (idea.style == ShootingStyle::Header) return nullptr;
  return Solve(player, fromPosition,
               {idea.targetPosition, idea.desiredPower, idea.desiredCurve, idea.style == ShootingStyle::Chip});
}

std::shared_ptr<KickDescriptor> ShootSolverAPI::GetKickDesciptor(FootballPlayer& player, Vector3 fromPosition,
                                                                 const PlayerCommand& command) {
  const TouchInfo& touch = command.touchInfo;
  return Solve(player, fromPosition,
               {touch.shotTargetPosition, touch.desiredPower, touch.desiredCurve, touch.isChipShot});
}

// Without useRandom the curve is used as it is, even if it is zero, and the random generator isn't
// touched. The lifted start serves both spin and flight.
KickDescriptor ShootSolverAPI::CalculateKickDescriptorWithSpeed(Vector3 from, Vector3 target, float initialSpeed,
                                                                Vector3 curve, RandomGenerator& random,
                                                                bool useRandom) {
  const Vector3 start = OffTheGround(from);
  return PhysicalBallSolver::CalculateKickForHighBallWithInitialSpeedUsingSimulation(
      start, target, initialSpeed, useRandom ? SpinFor(start, target, curve, random) : curve);
}

KickDescriptor ShootSolverAPI::CalculateKickDescriptorForChip(Vector3 from, Vector3 target, float angle, Vector3 curve,
                                                              RandomGenerator& random) {
  const Vector3 start = OffTheGround(from);
  return PhysicalBallSolver::CalculateKickForHighBallWithAngleUsingSimulation(start, target, angle,
                                                                              SpinFor(start, target, curve, random));
}

// The descriptor must not be null. A null result means that no animation was found, and it is
// passed on to the caller.
std::shared_ptr<FootballerAnimationQueryResult> ShootSolverAPI::SolveKickCommand(
    FootballPlayer& player, const std::shared_ptr<KickDescriptor>& kickDescriptor, SpeedCategory speed) {
  FootballMatchContext& match = player.MatchContext();
  // The query carries only the outgoing velocity; the spin reaches the command with the descriptor
  // below. Any speed but Stop becomes Run after the contact, and he keeps his present orientation.
  BallContactQuery query = {
      .footballPlayer = &player,
      .ballOutgoingVelocity = base::Deref(kickDescriptor).velocity,
      .speedAfterContact = speed == SpeedCategory::Stop ? SpeedCategory::Stop : SpeedCategory::Run,
      .orientationAfterContact = player.Orientation(),
      .isHighBall = true,
      .contactType = BallContactType::Kick,
      .allowForceInterrupt = true};
  auto result = base::Deref(match.footballerCommandGenerator).ProcessBallContactQuery(match.CurrentTime(), query);
  if (result) result->command->kickDescriptor = kickDescriptor;
  return result;
}

}  // namespace football
