/*
 * Declares the action that holds a player in a tackle, from the solved option in his command to
 * the contact or its abort. The option is kept in the shared context and not in the action.
 */
#pragma once

#include "football/decisions/PlayerAction.h"

namespace football {

// Plays the tackle of its command, and reports how it ends.
class TackleAction final : public PlayerAction {
 public:
  explicit TackleAction(football::Humanoid& humanoid)
      : PlayerAction("TackleAction", PlayerActionType::Tackle, humanoid) {}

  bool TryContinue(const PlayerCommand& command, PlayerActionContext& context) override;
  bool CanBeInterrupted(const PlayerCommand& command, const PlayerAction& newAction,
                        PlayerActionContext& context) override;
  // Has effects when it succeeds, so it isn't fit for merely asking whether a tackle is possible.
  bool TryEnter(const PlayerCommand& command, const PlayerAction& oldAction, PlayerActionContext& context) override;
  void OnLeave(const PlayerCommand& command, const PlayerAction& newAction, PlayerActionContext& context) override;
  void OnTackle(PlayerActionContext& context, const AnimationEvent& event,
                const BallContactDescriptor& descriptor) override;
  void OnBallContactAborted(PlayerActionContext& context, BallContactType type) override;

 private:
  // Needs a tackle with a target player, whom it dereferences.
  void ReportTackle(const TackleOption& tackle, BallContactType type, bool isSuccessful);
};

}  // namespace football
