#pragma once

#include "football/decisions/PlayerAction.h"

namespace football {

// Plays a shot at goal, or clears the ball. Until it is kicked a shot is announced in the match's pass context, so that
// goalkeeper and defenders see it coming.
class ShootAction final : public PlayerAction {
 public:
  explicit ShootAction(football::Humanoid& humanoid) : PlayerAction("ShootAction", PlayerActionType::Shoot, humanoid) {}

  bool TryContinue(const PlayerCommand& command, PlayerActionContext& context) override;
  bool CanBeInterrupted(const PlayerCommand& command, const PlayerAction& newAction,
                        PlayerActionContext& context) override;
  bool TryEnter(const PlayerCommand& command, const PlayerAction& oldAction, PlayerActionContext& context) override;
  void OnEnter(const PlayerCommand& command, const PlayerAction& oldAction, PlayerActionContext& context) override;
  void OnLeave(const PlayerCommand& command, const PlayerAction& newAction, PlayerActionContext& context) override;
  void OnWillKick(BallContactType type, PlayerActionContext& context) override;
  void OnKickEvent(PlayerActionContext& context, const AnimationEvent& event,
                   const BallContactDescriptor& descriptor) override;
};

}  // namespace football
