#pragma once

#include "football/behaviours/BaseMovementBehaviour.h"

namespace football {

class PlayerPredicate;

// Runs behind the opponents' line, to the best of some places beyond it.
class AttackingRunBaseMovementBehavior final : public CustomBaseMovementBehavior {
 public:
  AttackingRunBaseMovementBehavior(Player& player, PlayerCommandResolverState& resolverState);
  ~AttackingRunBaseMovementBehavior() override;

  // From 0 to 1, as of the last Calculate.
  float AttackingRunDesire() const { return attackingRunDesire; }
  void CalculateAttackingRunDesire() { attackingRunDesire = DesireToExecuteAttackingRun(); }

  float DistanceToOffsideLine(Vector3 position) const;  // in metres; below 0 behind the line
  bool EvaluateIsPlayerInOffside() const;

  MovementBehaviourType Type() const override { return MovementBehaviourType::AttackingRun; }
  bool TryMovement(const InputVelocity& input, PlayerCommand& command, bool forceMovement) override;
  bool IsInProgress() const override { return resolverState.isAttackingRunInProgress; }
  void ActivateBehavior() override { resolverState.isAttackingRunInProgress = true; }
  void DeactivateBehavior() override;
  bool CanStart() override;
  bool ShouldStop() override;

 private:
  float DesireToExecuteAttackingRun() const;
  float GetFocusPassingFactor() const;
  void GenerateAttackingRunTargetPositions() const;  // into his log
  float Rate(Vector3 target) const;

  float attackingRunDesire = 0;
  std::shared_ptr<PlayerPredicate> canStart;
  std::shared_ptr<PlayerPredicate> invariant;
};

}  // namespace football
