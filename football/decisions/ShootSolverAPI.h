#pragma once

#include <memory>

#include "football/match/ActionOptions.h"

namespace football {

class Humanoid;
class RandomGenerator;

enum class ShootingStyle : int32_t { Regular, Finesse, Chip, Header };

// A shot that might be worth while.
struct AIShootingIdea {
  int32_t id = 0;
  ShootingStyle style = ShootingStyle::Regular;
  Vector3 targetPosition;
  float desiredPower = 0;  // from 0 for 10 m/s to 1 for the player's own
  Vector3 desiredCurve;
};

// Finds how the ball has to leave the foot of a shot, and the animation that kicks it so.
class ShootSolverAPI {
 public:
  explicit ShootSolverAPI(Humanoid& humanoid) : humanoid(humanoid) {}

  bool EnteringShootAllowed() const;

  // None for a header.
  static std::shared_ptr<KickDescriptor> GetKickDesciptor(FootballPlayer& player, Vector3 fromPosition,
                                                          const AIShootingIdea& idea);
  static std::shared_ptr<KickDescriptor> GetKickDesciptor(FootballPlayer& player, Vector3 fromPosition,
                                                          const PlayerCommand& command);
  // Both start from a ball on the grass at least. Where there is next to no curve, chance gives a little; the first one
  // only when it is wanted.
  static KickDescriptor CalculateKickDescriptorWithSpeed(Vector3 from, Vector3 target, float initialSpeed,
                                                         Vector3 curve, RandomGenerator& random, bool useRandom);
  static KickDescriptor CalculateKickDescriptorForChip(Vector3 from, Vector3 target, float angle, Vector3 curve,
                                                       RandomGenerator& random);
  static std::shared_ptr<FootballerAnimationQueryResult> SolveKickCommand(
      FootballPlayer& player, const std::shared_ptr<KickDescriptor>& kickDescriptor, SpeedCategory speed);

 private:
  Humanoid& humanoid;
};

}  // namespace football
