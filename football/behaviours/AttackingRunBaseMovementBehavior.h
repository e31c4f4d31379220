#pragma once

#include "football/behaviours/BaseMovementBehaviour.h"

namespace football {

// Runs behind the opponents' line.
class AttackingRunBaseMovementBehavior final : public CustomBaseMovementBehavior {
 public:
  using CustomBaseMovementBehavior::CustomBaseMovementBehavior;

  float AttackingRunDesire() const { return attackingRunDesire; }  // from 0 to 1
  float DistanceToOffsideLine(Vector3 position) const;             // in metres; below 0 behind the line
  bool EvaluateIsPlayerInOffside() const;

  MovementBehaviourType Type() const override { return MovementBehaviourType::AttackingRun; }
  bool TryMovement(const InputVelocity& input, PlayerCommand& command, bool forceMovement) override;
  bool IsInProgress() const override { return resolverState.isAttackingRunInProgress; }
  void ActivateBehavior() override { resolverState.isAttackingRunInProgress = true; }
  void DeactivateBehavior() override { resolverState.isAttackingRunInProgress = false; }
  bool CanStart() override;
  bool ShouldStop() override;

 private:
  float attackingRunDesire = 0;
};

}  // namespace football
