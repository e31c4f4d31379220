#pragma once

#include "football/behaviours/BaseMovementBehaviour.h"

namespace football {

class FEStateCollector;
class PlayerPredicate;

// Offers himself to the team-mate on the ball.
class SupportPlayerBaseMovementBehavior final : public CustomBaseMovementBehavior {
 public:
  SupportPlayerBaseMovementBehavior(Player& player, PlayerCommandResolverState& resolverState,
                                    FEStateCollector& collector);
  ~SupportPlayerBaseMovementBehavior() override;

  float SupportPlayerDesire() const { return resolverState.supportPlayerDesire; }
  void SetSupportPlayerDesire(float value) { resolverState.supportPlayerDesire = value; }

  MovementBehaviourType Type() const override { return MovementBehaviourType::SupportPlayer; }
  bool TryMovement(const InputVelocity& input, PlayerCommand& command, bool forceMovement) override;
  bool IsInProgress() const override { return resolverState.isSupportRunInProgress; }
  void ActivateBehavior() override { resolverState.isSupportRunInProgress = true; }
  void DeactivateBehavior() override { resolverState.isSupportRunInProgress = false; }
  bool CanStart() override;
  bool ShouldStop() override;

 private:
  std::shared_ptr<PlayerPredicate> canActivate;
  std::shared_ptr<PlayerPredicate> invariant;
};

}  // namespace football
