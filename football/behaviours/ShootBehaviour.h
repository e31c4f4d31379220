#pragma once

#include "football/behaviours/BasePlayerBehaviour.h"
#include "football/decisions/ShootSolverAPI.h"

namespace football {

class FEStateCollector;

enum class IncomingBallForShootType : int32_t { Ground, Volley, Header, JumpingHeader };

// Decides whether to shoot, and where to.
class ShootBehaviour final : public BasePlayerBehaviour {
 public:
  ShootBehaviour(Player& player, PlayerCommandResolverState& resolverState, FEStateCollector& collector);

  void HandleShoot(PlayerCommandQueue& queue, const InputVelocity& input);
  bool ShouldTryShoot(bool forceShoot);

  // A solved shot, or none.
  std::shared_ptr<ShootOption> HandleShootAt(Vector3 targetPosition, float shootingPower, float orientation);
  std::shared_ptr<ShootOption> HandleShootAt(const AIShootingIdea& idea);
  std::optional<PlayerCommand> GenerateShootingPlayerCommand(const InputVelocity& input, float desiredShotPower,
                                                             BallContactKickType kickType);
  AIShootingIdea GetBestIdea(IncomingBallForShootType type);
  AIShootingIdea GetBestIdea(float height);

  static float CalculateNormalizedShotSpeed(const Player& player, float multiplier);
  static Vector3 LimitShootingTargetWithAngle(Vector3 from, Vector3 target, float maxAngle);
};

}  // namespace football
