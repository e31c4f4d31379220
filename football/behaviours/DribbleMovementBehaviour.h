#pragma once

#include "football/behaviours/BasePlayerBehaviour.h"

namespace football {

// Says where the player on the ball should run with it.
class DribbleMovementBehaviour final : public BasePlayerBehaviour {
 public:
  using BasePlayerBehaviour::BasePlayerBehaviour;

  // Now, or for a touch so many seconds ahead, or at that place.
  InputVelocity GetBestDribbleMovement(std::optional<float> futureSecEstimate = {},
                                       std::optional<Vector3> futurePositionEstimate = {});
};

}  // namespace football
