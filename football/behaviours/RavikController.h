#pragma once

#include "football/behaviours/PlayerController.h"

namespace football {

// The AI's controller: it asks the player's behaviours in their order, those that matter most first, and how he moves
// last.
class RavikController : public PlayerController {
 public:
  void RequestCommand(PlayerCommandQueue& queue) override;

 private:
  void RequestFieldPlayerCommand(PlayerCommandQueue& queue);
  void StopPlayer(PlayerCommandQueue& queue);
  // On the ball: shots and passes, and where he dribbles.
  void DecideOnBall(PlayerCommandQueue& queue, InputVelocity& input);
  void DecideOnPossession(PlayerCommandQueue& queue);
};

// Stands and looks at the ball.
class IdleController final : public PlayerController {
 public:
  void RequestCommand(PlayerCommandQueue& queue) override;
};

}  // namespace football
