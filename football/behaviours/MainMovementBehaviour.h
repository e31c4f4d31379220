#pragma once

#include "football/behaviours/BallMovementBehaviours.h"

namespace football {

class AttackingRunBaseMovementBehavior;
class FEStateCollector;
class HuntBaseMovementBehaviour;
class SupportPlayerBaseMovementBehavior;

// Moves a player who does nothing better. The first of his movement behaviours that has a reason decides where to.
class MainMovementBehaviour final : public BasePlayerBehaviour {
 public:
  MainMovementBehaviour(Player& player, PlayerCommandResolverState& resolverState, FEStateCollector& collector);
  ~MainMovementBehaviour() override;

  void HandleMovement(PlayerCommandQueue& queue, const InputVelocity& input);

  AttackingRunBaseMovementBehavior& AttackingRunMovement() const { return *attackingRunMovement; }
  SupportPlayerBaseMovementBehavior& SupportPlayerMovement() const { return *supportPlayerMovement; }
  HuntBaseMovementBehaviour& HuntMovement() const { return *huntMovement; }
  GoForTheBallBaseMovementBehaviour& GoForTheBallMovement() { return goForTheBallMovement; }
  ApproachAndMirrorBaseMovementBehaviour& ApproachAndMirrorMovement() { return approachAndMirrorMovement; }

  bool HuntingEnabled() const { return resolverState.huntingEnabled; }
  void SetHuntingEnabled(bool value) { resolverState.huntingEnabled = value; }

  // Where the behaviours leave how they came to it: with the match's reporter, if there is one.
  football::MovementLogData& MovementLogData() const;

  // Makes him run to that point by himself, and end there.
  static PlayerCommand CreateMoveToPointCommand(const Player& player, Vector3 targetPos, SpeedCategory speedCategory);

 private:
  void ForgetMovement();

  std::unique_ptr<football::MovementLogData> movementLogData;
  std::unique_ptr<SupportPlayerBaseMovementBehavior> supportPlayerMovement;
  std::unique_ptr<AttackingRunBaseMovementBehavior> attackingRunMovement;
  std::unique_ptr<HuntBaseMovementBehaviour> huntMovement;
  GoForTheBallBaseMovementBehaviour goForTheBallMovement;
  TryToGetToTheBallBaseMovementBehaviour tryToGetToTheBallMovement;
  ApproachAndMirrorBaseMovementBehaviour approachAndMirrorMovement;
  StrategyOutputBaseMovementBehaviour strategyOutputMovement;
  std::array<BaseMovementBehaviour*, 7> movementSequencer;  // in the order in which they are asked
};

}  // namespace football
