#pragma once

#include "football/ai/rigging/RiggingTypes.h"
#include "football/behaviours/BasePlayerBehaviour.h"
#include "football/decisions/ShootSolverAPI.h"

namespace football {

class FEStateCollector;

enum class IncomingBallForShootType : int32_t { Ground, Volley, Header, JumpingHeader };

// Decides whether to shoot, and where to. How good the shot is, the game may have decided; else it is a matter of luck
// and of the team's difficulty.
class ShootBehaviour final : public BasePlayerBehaviour {
 public:
  enum class ShootSolvedStatus : int32_t { None, Solved, FailedToSolve };
  struct ShootLogData {
    AIShootingIdea idea;
    std::shared_ptr<ShootOption> solvedShoot;
    ShootSolvedStatus solvedStatus = ShootSolvedStatus::None;
  };

  ShootBehaviour(Player& player, PlayerCommandResolverState& resolverState, FEStateCollector& collector);

  void HandleShoot(PlayerCommandQueue& queue);
  bool ShouldTryShoot(bool forceShoot) const;

  // A solved shot, or none.
  std::shared_ptr<ShootOption> HandleShootAt(Vector3 targetPosition, float shootingPower);
  std::shared_ptr<ShootOption> HandleShootAt(const AIShootingIdea& idea);
  std::optional<PlayerCommand> GenerateShootingPlayerCommand(float desiredShotPower, BallContactKickType kickType);
  // Draws the target and the curve.
  AIShootingIdea GetBestIdea(IncomingBallForShootType type);
  AIShootingIdea GetBestIdea(float height);

  static float CalculateNormalizedShotSpeed(const Player& player, float multiplier);
  static Vector3 LimitShootingTargetWithAngle(Vector3 from, Vector3 target, float maxAngle);

  // The last shot that he thought of, while the settings want it.
  const std::optional<ShootLogData>& Log() const { return log; }

 private:
  struct ShootingContextState {
    int32_t nextFreeId = 0;
    BallContactKickType ballContactKickType = BallContactKickType::Kick;

    void VisitFields(StateFields& fields);
  };

  std::shared_ptr<ShootOption> SolveShoot(const AIShootingIdea& idea) const;
  Vector3 DecideTheShootTargetPosition();
  ShootOutcome DetermineNonRiggedOutcome() const;
  float CalculateSideSign() const;

  ShootingContextState state;
  std::optional<ShootLogData> log;
};

}  // namespace football
