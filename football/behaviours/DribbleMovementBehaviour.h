#pragma once

#include "football/behaviours/BasePlayerBehaviour.h"

namespace football {

// Says where the player on the ball should run with it: away from opponents and lines, and towards the goal. He either
// stops or runs.
class DribbleMovementBehaviour final : public BasePlayerBehaviour {
 public:
  using BasePlayerBehaviour::BasePlayerBehaviour;

  // Now, or for a touch so many seconds ahead, or at that place.
  InputVelocity GetBestDribbleMovement(std::optional<float> futureSecEstimate = {},
                                       std::optional<Vector3> futurePositionEstimate = {});

 private:
  struct Contact {
    float secondsAhead;
    Vector3 position;
  };
  Contact GetEstimatedContactPosition(std::optional<float> futureSecEstimate,
                                      std::optional<Vector3> futurePositionEstimate) const;
  void AddPlayerSpots(float secondsAhead);
  void AddLineSpots();
  void AddGoalSpot();
  float GetSpeedCapBasedOnCollisionWithRepel(Vector3 position, Vector3 direction) const;
};

}  // namespace football
