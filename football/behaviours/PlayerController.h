#pragma once

#include "football/animation/AnimationTypes.h"
#include "football/match/PlayerCommand.h"

namespace football {

class Player;

// Decides what one player does: the AI, a scenario, or the user. In each tick it is asked for commands, the preferred
// first, and the player's humanoid takes the first that he can carry out.
class PlayerController {
 public:
  PlayerController() = default;
  virtual ~PlayerController() = default;
  PlayerController(const PlayerController&) = delete;
  PlayerController& operator=(const PlayerController&) = delete;

  // The AI's player, when it takes the controller on.
  virtual void SetPlayer(Player& value) { player = &value; }
  virtual void RequestCommand(PlayerCommandQueue& queue) = 0;

  // The animation played on, but the ball wasn't touched.
  virtual void OnBallContactAborted(BallContactType /*type*/) {}

 protected:
  Player* player = nullptr;
};

// Wants nothing, so that the player does as he did.
class DummyGameHumanController final : public PlayerController {
 public:
  void RequestCommand(PlayerCommandQueue&) override {}
};

}  // namespace football
