#pragma once

#include "football/behaviours/BasePlayerBehaviour.h"

namespace football {

struct MovementLogData;

// One reason for a player to run somewhere. MainMovementBehaviour asks them in turn.
class BaseMovementBehaviour : public BasePlayerBehaviour {
 public:
  using BasePlayerBehaviour::BasePlayerBehaviour;

  virtual MovementBehaviourType Type() const = 0;
  // Fills the command, or declines and leaves a new one that stands still. When forced it doesn't ask itself whether
  // it should.
  virtual bool TryMovement(const InputVelocity& input, PlayerCommand& command, bool forceMovement) = 0;

  // In front of the opponent, and near enough to hold him up.
  static bool IsPlayerInJockeyArea(const Player& player, const Player& opposingPlayer);

 protected:
  football::MovementLogData& MovementLogData() const;
  Player& TeamBallRetainer() const;
  Player& OpponentPossessionPlayer() const;
  Vector3 GetAutoLookDirection() const;  // to where the ball will be
};

// One that goes on until something ends it. The team decides who begins.
class CustomBaseMovementBehavior : public BaseMovementBehaviour {
 public:
  using BaseMovementBehaviour::BaseMovementBehaviour;

  virtual bool IsInProgress() const = 0;
  virtual void ActivateBehavior() = 0;
  virtual void DeactivateBehavior() = 0;
  virtual bool CanStart() = 0;
  virtual bool ShouldStop() = 0;
};

// Follows the player's place in the team's plan. It always accepts.
class StrategyOutputBaseMovementBehaviour final : public BaseMovementBehaviour {
 public:
  using BaseMovementBehaviour::BaseMovementBehaviour;

  MovementBehaviourType Type() const override { return MovementBehaviourType::StrategyOutput; }
  bool TryMovement(const InputVelocity& input, PlayerCommand& command, bool forceMovement) override;
};

}  // namespace football
