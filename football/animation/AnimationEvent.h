#pragma once

#include <cstdint>

#include "football/match/Vectors.h"

namespace football {

class StateFields;

enum class AnimationEventType : int32_t {
  None,
  Kick,         // the ball is touched now
  WillKick,     // a clip with a touch has begun
  AboutToKick,  // it is touched in the next tick
};

// What a player's clip has reached in a tick.
struct AnimationEvent {
  float animationTime = 0;  // of the clip
  AnimationEventType type = AnimationEventType::None;
  Vector3 ballContactOffset;
  float ballKickSpeed = 0;  // with which the clip itself would send the ball away

  void VisitFields(StateFields& fields);
};

}  // namespace football
