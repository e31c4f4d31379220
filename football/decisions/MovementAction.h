#pragma once

#include "football/decisions/PlayerAction.h"

namespace football {

// Runs, walks or stands as its command says, and looks where it says. The wall of a free kick moves so too.
class MovementAction final : public PlayerAction {
 public:
  explicit MovementAction(football::Humanoid& humanoid)
      : PlayerAction("MovementAction", PlayerActionType::Movement, humanoid) {}

  // Steers him by that command, from this tick on. Where he goes counts from where he is.
  static std::shared_ptr<DravelFootballerAnimationCommand> BuildAnimationCommand(FootballPlayer& player,
                                                                                 const PlayerCommand& command);

  bool TryContinue(const PlayerCommand& command, PlayerActionContext& context) override;
  bool CanBeInterrupted(const PlayerCommand& command, const PlayerAction& newAction,
                        PlayerActionContext& context) override;
  bool TryEnter(const PlayerCommand& command, const PlayerAction& oldAction, PlayerActionContext& context) override;
  void OnLeave(const PlayerCommand&, const PlayerAction&, PlayerActionContext&) override {}

 private:
  void Apply(const PlayerCommand& command, PlayerActionContext& context);

  std::shared_ptr<DravelFootballerAnimationCommand> previous;  // only its memory counts
};

}  // namespace football
