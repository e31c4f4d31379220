/*
 * An action that is always willing: it can be entered from any other, goes on for as long as
 * nothing replaces it, and never resists being replaced. Its only effect is the command set in
 * OnEnter.
 */
#pragma once

#include "football/decisions/PlayerAction.h"

namespace football {

// Stands, and lets anything else begin.
class DoNothingAction final : public PlayerAction {
 public:
  explicit DoNothingAction(football::Humanoid& humanoid)
      : PlayerAction("DoNothingAction", PlayerActionType::None, humanoid) {}

  bool TryContinue(const PlayerCommand&, PlayerActionContext&) override { return true; }
  bool CanBeInterrupted(const PlayerCommand&, const PlayerAction&, PlayerActionContext&) override { return true; }
  bool TryEnter(const PlayerCommand&, const PlayerAction&, PlayerActionContext&) override { return true; }
  void OnEnter(const PlayerCommand& command, const PlayerAction& oldAction, PlayerActionContext& context) override;
  // Nothing to undo, since OnEnter keeps no state of its own.
  void OnLeave(const PlayerCommand&, const PlayerAction&, PlayerActionContext&) override {}
};

}  // namespace football
