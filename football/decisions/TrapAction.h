#pragma once

#include "football/decisions/PlayerAction.h"

namespace football {

// Takes a ball that comes: his own pass, or one that he steps into.
class TrapAction final : public PlayerAction {
 public:
  explicit TrapAction(football::Humanoid& humanoid) : PlayerAction("TrapAction", PlayerActionType::Trap, humanoid) {}

  bool TryContinue(const PlayerCommand& command, PlayerActionContext& context) override;
  bool CanBeInterrupted(const PlayerCommand& command, const PlayerAction& newAction,
                        PlayerActionContext& context) override;
  bool TryEnter(const PlayerCommand& command, const PlayerAction& oldAction, PlayerActionContext& context) override;
  void OnLeave(const PlayerCommand& command, const PlayerAction& newAction, PlayerActionContext& context) override;
};

}  // namespace football
