#pragma once

#include "football/animation/FootballerQueries.h"
#include "football/behaviours/BasePlayerBehaviour.h"

namespace football {

struct MovementLogData;

// One reason for a player to run somewhere. MainMovementBehaviour asks them in turn.
class BaseMovementBehaviour : public BasePlayerBehaviour {
 public:
  using BasePlayerBehaviour::BasePlayerBehaviour;

  virtual MovementBehaviourType Type() const = 0;
  // Makes the command, or declines and leaves it alone. When forced it doesn't ask itself whether it should.
  virtual bool TryMovement(const InputVelocity& input, PlayerCommand& command, bool forceMovement) = 0;

  // In front of the opponent, and near enough to hold him up.
  static bool IsPlayerInJockeyArea(const Player& player, const Player& opposingPlayer);

 protected:
  football::MovementLogData& MovementLogData() const;
  Player& TeamBallRetainer() const;
  Player& OpponentPossessionPlayer() const;
  Vector3 GetAutoLookDirection() const;  // to where the ball will be

  // The way to a place on which all other players are in his way, as little as they can be.
  Vector3 RunAroundOthers(Vector3 target) const;
  PlayerCommand NewMovement() const;
  // His own wish and the behaviour's, as much as its bias says.
  PlayerCommand MixManualAndAutoMovement(const InputVelocity& input, const AutoMovement& autoMovement) const;
  // Makes him face the player on the ball while he is in front of him, and a little longer.
  void ApplyJockeyLogic(PlayerCommand& command);
  // Whether the ball is his to win, though an opponent may be there first.
  bool NotInBestPossessionShouldGoForTheBall() const;
  // Where to meet the ball on its way: as soon as he can where he is in haste, else where it suits that wish best. The
  // time is in milliseconds.
  GetToBallResult GetToBallMovement(Vector3 desiredDirection, SpeedCategory speed, bool hasHaste) const;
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
