#pragma once

#include "football/behaviours/BaseMovementBehaviour.h"

namespace football {

// Presses the opponent on the ball.
class HuntBaseMovementBehaviour final : public BaseMovementBehaviour {
 public:
  using BaseMovementBehaviour::BaseMovementBehaviour;

  MovementBehaviourType Type() const override { return MovementBehaviourType::Hunting; }
  bool TryMovement(const InputVelocity& input, PlayerCommand& command, bool forceMovement) override;
};

}  // namespace football
