#pragma once

#include "football/decisions/PlayerAction.h"

namespace football {

// Plays the pass of its command: the receiver sets out for it at once, and with the kick the pass is on its way.
class PassAction final : public PlayerAction {
 public:
  explicit PassAction(football::Humanoid& humanoid) : PlayerAction("PassAction", PlayerActionType::Pass, humanoid) {}

  // The receiver, and whoever intercepts, change what they do at once.
  void StartPassing(const std::shared_ptr<PassData>& pass);

  bool TryContinue(const PlayerCommand& command, PlayerActionContext& context) override;
  bool CanBeInterrupted(const PlayerCommand& command, const PlayerAction& newAction,
                        PlayerActionContext& context) override;
  bool TryEnter(const PlayerCommand& command, const PlayerAction& oldAction, PlayerActionContext& context) override;
  void OnLeave(const PlayerCommand& command, const PlayerAction& newAction, PlayerActionContext& context) override;
  void OnKickEvent(PlayerActionContext& context, const AnimationEvent& event,
                   const BallContactDescriptor& descriptor) override;

 private:
  void GiveUp(PlayerActionContext& context);
};

}  // namespace football
