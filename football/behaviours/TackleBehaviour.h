#pragma once

#include "football/behaviours/BasePlayerBehaviour.h"

namespace football {

// Tackles the opponent on the ball.
class TackleBehaviour final : public BasePlayerBehaviour {
 public:
  using BasePlayerBehaviour::BasePlayerBehaviour;

  void HandleTackle(PlayerCommandQueue& queue);
  void HandleTackle(PlayerCommandQueue& queue, bool isSlidingTackle, float slidingThreshold,
                    TackleOutcome desiredOutcome);

 private:
  TackleOutcome DetermineTackleOutcome(bool forceSuccess) const;
};

}  // namespace football
