#pragma once

#include "football/behaviours/BaseMovementBehaviour.h"

namespace football {

// Presses the opponent on the ball: the nearest ones run to where they can stop him on his way to the goal.
class HuntBaseMovementBehaviour final : public BaseMovementBehaviour {
 public:
  using BaseMovementBehaviour::BaseMovementBehaviour;

  MovementBehaviourType Type() const override { return MovementBehaviourType::Hunting; }
  bool TryMovement(const InputVelocity& input, PlayerCommand& command, bool forceMovement) override;

 private:
  bool ShouldPlayerHunt() const;
  float GetHuntingRange() const;
  Vector3 GetDefendPosition(const Player& opponent) const;
  PlayerCommand GetHuntingMovementCommand(Vector3 defendPosition) const;
};

}  // namespace football
