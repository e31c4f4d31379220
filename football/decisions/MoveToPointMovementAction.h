#pragma once

#include "football/decisions/PlayerAction.h"

namespace football {

// Runs to a point, and near it finds the steps that end there.
class MoveToPointMovementAction final : public PlayerAction {
 public:
  explicit MoveToPointMovementAction(football::Humanoid& humanoid)
      : PlayerAction("MoveToPointMovementAction", PlayerActionType::Movement, humanoid) {}

  bool TryContinue(const PlayerCommand& command, PlayerActionContext& context) override;
  bool CanBeInterrupted(const PlayerCommand& command, const PlayerAction& newAction,
                        PlayerActionContext& context) override;
  bool TryEnter(const PlayerCommand& command, const PlayerAction& oldAction, PlayerActionContext& context) override;
  void OnLeave(const PlayerCommand& command, const PlayerAction& newAction, PlayerActionContext& context) override;

 private:
  void Move(const PlayerCommand& command, PlayerActionContext& context);
  // Whether the steps are known, or were found now.
  bool MoveWithSolver(const PlayerCommand& command, PlayerActionContext& context);
  bool TrySolve(const PlayerCommand& command, float orientation, SpeedCategory speed, PlayerActionContext& context);
  void MoveSimply(const PlayerCommand& command, PlayerActionContext& context);
};

}  // namespace football
