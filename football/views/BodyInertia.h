#pragma once

#include <optional>

#include "football/animation/DravelTransform.h"

namespace football {

class DravelAnimationController;

// Bodies have mass: where a player's clips, his drift or a push change his way faster than legs can, what is seen of
// him leaves it for a moment and comes back. He is there by the time he touches a ball.
//
//   const DravelTransform offset = inertia.Follow(controller.CurrentTransform(), TimeToTouch(controller));  // each
//   tick
class BodyInertia {
 public:
  // From where he is to where he is shown.
  DravelTransform Follow(const DravelTransform& place, float timeToTouch);  // negative: he touches none

 private:
  // Of his place, or of the way he faces.
  struct Motion {
    std::optional<Vector3> speed;  // of the player himself, once it is known
    float lastChange = 0;          // of it, by his own strength
    Vector3 offset;                // from there to what is seen
    Vector3 change;                // of the offset, in a second

    void Tick(Vector3 step, float strength, float fastestReturn, float farthest, float comesBackIn);
  };

  std::optional<DravelTransform> last;
  Motion place, facing;
};

// Seconds; 0 while he holds it in his hands, and negative while he isn't about to touch it.
float TimeToTouch(const DravelAnimationController& controller);

DravelTransform Sum(const DravelTransform& place, const DravelTransform& offset);
DravelTransform Lerp(const DravelTransform& from, const DravelTransform& to, float t);

}  // namespace football
