#pragma once

#include "football/behaviours/BaseMovementBehaviour.h"

namespace football {

// Runs to a ball that is his.
class GoForTheBallBaseMovementBehaviour final : public BaseMovementBehaviour {
 public:
  using BaseMovementBehaviour::BaseMovementBehaviour;

  MovementBehaviourType Type() const override { return MovementBehaviourType::GoForTheBall; }
  bool TryMovement(const InputVelocity& input, PlayerCommand& command, bool forceMovement) override;

  // How he goes to the ball at his feet, or a little further on.
  PlayerCommand CreateBallControlMovementCommand(float desiredVelocity) const;
};

// Races for a ball that an opponent may have first.
class TryToGetToTheBallBaseMovementBehaviour final : public BaseMovementBehaviour {
 public:
  using BaseMovementBehaviour::BaseMovementBehaviour;

  MovementBehaviourType Type() const override { return MovementBehaviourType::TryGetToTheBall; }
  bool TryMovement(const InputVelocity& input, PlayerCommand& command, bool forceMovement) override;

 private:
  AutoMovement CalculateMovementToBall(const InputVelocity& input) const;
};

// Gets between the player on the ball and the goal, and there does as he does.
class ApproachAndMirrorBaseMovementBehaviour final : public BaseMovementBehaviour {
 public:
  using BaseMovementBehaviour::BaseMovementBehaviour;

  MovementBehaviourType Type() const override { return MovementBehaviourType::ApproachAndMirror; }
  bool TryMovement(const InputVelocity& input, PlayerCommand& command, bool forceMovement) override;

 private:
  AutoMovement ApproachAndMirrorIfNeeded(Vector3 inputDirection, bool forceMirroring) const;
  Vector3 GetOpponentMovementDirection(const Player& opponent) const;
};

}  // namespace football
