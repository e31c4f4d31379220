#pragma once

#include "football/ball/AnimateWave.h"
#include "football/ball/PhysicalColliderView.h"
#include "football/match/PitchDescription.h"

namespace football {

// Lets a net ripple where the ball hits one of its four parts. It sits on the node of that part's collider, whose x
// runs along it and whose y up it: along the top, from the back of the goal to its front.
class NetCollider final : public PhysicalCollisionListener {
 public:
  enum class Segment : int32_t { Left, Right, Top, Back };  // as the goalkeeper sees them
  enum class PitchSide : int32_t { Left, Right };

  Segment segment = Segment::Back;
  PitchSide pitchSide = PitchSide::Left;
  base::Handle<AnimateWave> animateWave;  // without it nothing happens

  void OnCollision(Vector3 hitPosition, Vector3 velocity) override;
};

// Hangs a net behind a goal line, which stops the ball and ripples. All four parts are one mesh and share one ripple.
AnimateWave& AddGoalNet(const PitchDescription& pitch, bool leftSideOfPitch);

}  // namespace football
