#pragma once

#include "football/behaviours/BasePlayerBehaviour.h"

namespace football {

// Goes on to take a pass that comes to him.
class PassReceiveBehaviour final : public BasePlayerBehaviour {
 public:
  using BasePlayerBehaviour::BasePlayerBehaviour;

  void HandleTrap(PlayerCommandQueue& queue);
};

}  // namespace football
