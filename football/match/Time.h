#pragma once

#include <cstdint>

namespace base {
template <class Class>
class Description;
}

namespace football {

class StateFields;

// The length of a tick in seconds. It is not 1/60.
constexpr float TickDuration = 0.016667f;
constexpr float TickDuration_ms = 16.667f;
// The tolerance when times of commands are compared.
constexpr float HalfTick = 0.0083335f;

// What every tick and every query of the engine is told about the clock.
struct AnimationTime {
  float time = 0;  // seconds since the match began
  float deltaTime = 0;
  int32_t ticks = 0;

  void VisitFields(StateFields& fields);
  friend bool operator==(const AnimationTime&, const AnimationTime&) = default;
};

void Describe(base::Description<AnimationTime>& type);

// The match's clock. Its time is a running sum in single precision: ticks * duration gives other times, and a replay
// would drift from them.
struct MatchTime {
  float fixedTickDuration = TickDuration;
  AnimationTime currentAnimationTime = {0, TickDuration, 0};

  void Tick() {
    AnimationTime& now = currentAnimationTime;
    now = {now.time + fixedTickDuration, fixedTickDuration, now.ticks + 1};
  }

  void VisitFields(StateFields& fields);
};

}  // namespace football
