/*
 * Keeps a player in his stumble until CanBeInterrupted lets another action take over. It accepts
 * being entered and continued without conditions, and clears its part of the context when left.
 */
#pragma once

#include "football/decisions/PlayerAction.h"

namespace football {

// Stumbles, after somebody ran into him or tackled him. No command asks for it.
class StaggerAction final : public PlayerAction {
 public:
  explicit StaggerAction(football::Humanoid& humanoid)
      : PlayerAction("StaggerAction", PlayerActionType::TackleReact, humanoid) {}

  bool TryContinue(const PlayerCommand&, PlayerActionContext&) override { return true; }
  bool CanBeInterrupted(const PlayerCommand& command, const PlayerAction& newAction,
                        PlayerActionContext& context) override;
  bool TryEnter(const PlayerCommand&, const PlayerAction&, PlayerActionContext&) override { return true; }
  void OnLeave(const PlayerCommand&, const PlayerAction&, PlayerActionContext& context) override {
    context.stagger = {};
  }
  // An aborted ball contact has no bearing on a stumble, so it goes on.
  void OnBallContactAborted(PlayerActionContext&, BallContactType) override {}
};

}  // namespace football
