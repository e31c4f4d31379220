#pragma once

#include <optional>
#include <span>

#include "football/animation/DravelTransform.h"

namespace football {

class DravelAnimationController;

// Bodies have mass: where a player's clips, his drift or a push change his way faster than legs can, what is seen of
// him leaves it for a moment and comes back. He is there by the time he touches a ball. Nobody is shown in another one,
// or running past the ball that he is about to kick.
//
//   const DravelTransform offset = inertia.Follow(controller, controller.CurrentTransform());  // each tick
class BodyInertia {
 public:
  // From where he is to where he is shown.
  DravelTransform Follow(const DravelAnimationController& controller, const DravelTransform& place);

  struct Around {
    float timeToTouch = -1;                            // seconds; negative: he touches no ball
    std::span<const Vector3> others = {};              // where the other players are
    std::optional<Vector3> ballToKick = std::nullopt;  // while he still runs with it
  };
  DravelTransform Follow(const DravelTransform& place, const Around& around);

 private:
  struct Limits {
    float strength;       // by which the speed changes in a second
    float fastest;        // he comes back no faster than that,
    float fastestReturn;  // but right before a touch with this speed besides his own
    float farthest;
  };

  // Of his place, or of the way he faces.
  struct Motion {
    std::optional<Vector3> speed;  // of the player himself, once it is known
    float lastChange = 0;          // of it, by his own strength
    Vector3 offset;                // from there to what is seen
    Vector3 change;                // of the offset, in a second

    void Tick(Vector3 step, const Limits& limits, float comesBackIn);
    void KeepWithin(Vector3 direction, float most);
  };

  void KeepBehind(Vector3 ball, Vector3 way, float timeToTouch);

  static const Limits Legs, Turns;

  std::optional<DravelTransform> last;
  Motion place, facing;
};

DravelTransform Sum(const DravelTransform& place, const DravelTransform& offset);
DravelTransform Lerp(const DravelTransform& from, const DravelTransform& to, float t);

}  // namespace football
