#pragma once

#include <vector>

#include "football/animation/RuntimeKeyFrame.h"

namespace football {

// Bodies have weight: where a clip gives way to another at once, or in the middle of a third, what is seen of the
// player goes on for a moment and then comes to the new clip. He is there by the time he touches a ball.
//
//   inertia.Smooth(pose, timeToTouch);  // once a tick, with the pose as his clips have it
class PoseInertia {
 public:
  void Smooth(RuntimePose& pose, float timeToTouch);  // negative: he touches none

 private:
  struct Joint {
    Quaternion clip, clipStep;    // where his clips had it, and how it turned there in the last tick
    Quaternion shown, shownStep;  // the same of what was seen
    Quaternion offset;            // between them, when he was last surprised
  };

  bool IsSurprised(const RuntimePose& pose) const;
  float NextShare();  // of the offsets

  std::vector<Joint> joints;
  Vector3 hips, hipsStep, shownHips, shownHipsStep, hipsOffset;
  bool wasSurprised = true;
  float ticks = 0, ticksLeft = 0;  // in which the offsets go
};

}  // namespace football
