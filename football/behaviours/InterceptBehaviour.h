#pragma once

#include "football/behaviours/BasePlayerBehaviour.h"

namespace football {

// Steps into the opponents' passes and takes loose balls.
class InterceptBehaviour final : public BasePlayerBehaviour {
 public:
  using BasePlayerBehaviour::BasePlayerBehaviour;

  void HandleIntercept(PlayerCommandQueue& queue);
  // Whether there is a ball to take, and the kick that it comes from; a loose ball comes from none.
  std::pair<bool, std::shared_ptr<IKickData>> TryGetInterceptionTarget();
};

}  // namespace football
