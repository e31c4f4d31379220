#pragma once

#include "football/behaviours/PlayerController.h"

namespace football {

// Control the players of a corner or a free kick, until the ball is kicked.
class CornerKickController final : public PlayerController {
 public:
  void RequestCommand(PlayerCommandQueue& queue) override;
};

class FreeKickController final : public PlayerController {
 public:
  void RequestCommand(PlayerCommandQueue& queue) override;
};

}  // namespace football
