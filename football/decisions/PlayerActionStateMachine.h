#pragma once

#include <array>
#include <memory>

#include "football/decisions/PlayerAction.h"

namespace football {

class DoNothingAction;
class DribbleAction;
class MovementAction;
class MoveToPointMovementAction;
class PassAction;
class PlayerCommandQueue;
class ShootAction;
class StaggerAction;
class TackleAction;
class TrapAction;

// Chooses what a field player does: the first of his controller's commands that his current action goes on with, or
// that another action can take over.
class PlayerActionStateMachine {
 public:
  explicit PlayerActionStateMachine(Humanoid& humanoid);
  ~PlayerActionStateMachine();

  void Tick(const PlayerCommandQueue& inputQueue, PlayerActionContext& context);
  // Leaves the current action and enters the other, even where both are the same.
  void TransitionToAction(PlayerActionContext& context, PlayerAction& newAction, const PlayerCommand& command);

  PlayerAction& GetAction(const PlayerCommand& command);  // that serves the command
  PlayerAction& GetAction(std::string_view name) const;   // throws for a name that none has

  football::DoNothingAction& DoNothingAction() const { return *doNothingAction; }
  football::PassAction& PassAction() const { return *passAction; }
  football::ShootAction& ShootAction() const { return *shootAction; }
  football::MovementAction& MovementAction() const { return *movementAction; }
  football::MoveToPointMovementAction& MoveToPointMovementAction() const { return *moveToPointMovementAction; }
  football::DribbleAction& DribbleAction() const { return *dribbleAction; }
  football::TackleAction& TackleAction() const { return *tackleAction; }
  football::TrapAction& TrapAction() const { return *trapAction; }
  football::StaggerAction& StaggerAction() const { return *staggerAction; }

 private:
  bool TryCommand(const PlayerCommand& command, PlayerActionContext& context);

  Humanoid& humanoid;
  std::unique_ptr<football::DoNothingAction> doNothingAction;
  std::unique_ptr<football::PassAction> passAction;
  std::unique_ptr<football::ShootAction> shootAction;
  std::unique_ptr<football::MovementAction> movementAction;
  std::unique_ptr<football::MoveToPointMovementAction> moveToPointMovementAction;
  std::unique_ptr<football::DribbleAction> dribbleAction;
  std::unique_ptr<football::TackleAction> tackleAction;
  std::unique_ptr<football::TrapAction> trapAction;
  std::unique_ptr<football::StaggerAction> staggerAction;
  std::array<PlayerAction*, 9> allActions;
};

}  // namespace football
