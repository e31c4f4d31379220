/*
 * An action that lasts while commands bring a dribble option. It holds no state itself: what he
 * plays is kept in the context's dribbleData, which TryContinue sets and OnLeave clears.
 */
#pragma once

#include "football/decisions/PlayerAction.h"

namespace football {

// Plays the dribble of its command.
class DribbleAction final : public PlayerAction {
 public:
  explicit DribbleAction(football::Humanoid& humanoid)
      : PlayerAction("DribbleAction", PlayerActionType::Movement, humanoid) {}

  // Static, and leaves dribbleData alone: whoever calls it must record the option himself.
  static void SetAnimationCommandFromOption(PlayerActionContext& context, const DribbleOption& option);

  bool TryContinue(const PlayerCommand& command, PlayerActionContext& context) override;
  bool CanBeInterrupted(const PlayerCommand& command, const PlayerAction& newAction,
                        PlayerActionContext& context) override;
  bool TryEnter(const PlayerCommand& command, const PlayerAction& oldAction, PlayerActionContext& context) override;
  void OnLeave(const PlayerCommand& command, const PlayerAction& newAction, PlayerActionContext& context) override;
};

}  // namespace football
