#include "football/behaviours/AttackingRunBaseMovementBehavior.h"

namespace football {

float AttackingRunBaseMovementBehavior::DistanceToOffsideLine(Vector3) const { return 0; }

bool AttackingRunBaseMovementBehavior::EvaluateIsPlayerInOffside() const { return false; }

bool AttackingRunBaseMovementBehavior::TryMovement(const InputVelocity&, PlayerCommand& command, bool) {
  command = PlayerCommand::New(MatchContext());
  return false;
}

bool AttackingRunBaseMovementBehavior::CanStart() { return false; }

bool AttackingRunBaseMovementBehavior::ShouldStop() { return true; }

}  // namespace football
