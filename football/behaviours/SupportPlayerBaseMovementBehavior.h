#pragma once

#include "football/behaviours/BaseMovementBehaviour.h"

namespace football {

class FEStateCollector;

// Offers himself to the team-mate on the ball.
class SupportPlayerBaseMovementBehavior final : public CustomBaseMovementBehavior {
 public:
  using CustomBaseMovementBehavior::CustomBaseMovementBehavior;

  void OnPostInitialization(FEStateCollector& collector);
  float SupportPlayerDesire() const { return resolverState.supportPlayerDesire; }

  MovementBehaviourType Type() const override { return MovementBehaviourType::SupportPlayer; }
  bool TryMovement(const InputVelocity& input, PlayerCommand& command, bool forceMovement) override;
  bool IsInProgress() const override { return resolverState.isSupportRunInProgress; }
  void ActivateBehavior() override { resolverState.isSupportRunInProgress = true; }
  void DeactivateBehavior() override { resolverState.isSupportRunInProgress = false; }
  bool CanStart() override;
  bool ShouldStop() override;
};

}  // namespace football
