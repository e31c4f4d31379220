#pragma once

#include <array>

#include "football/ball/PhysicalBall.h"

namespace football {

// Where the ball will be in each of the next ticks, if nobody touches it: entry 0 is now, each further one a tick
// later. Posts, nets and players are not foreseen.
//
//   predictions.Update(ball);  // once a tick, and after each kick
//   const Vector3 soon = predictions.At(30);
//
// While the ball does what was foreseen, an update moves on by a tick instead of starting again. Both give the same.
class BallPredictions {
 public:
  static constexpr int32_t Count = 180;

  void Update(const PhysicalBall& ball);

  const std::array<Vector3, Count>& Positions() const { return positions; }
  Vector3 At(int32_t tick) const { return positions[size_t(std::clamp(tick, 0, Count - 1))]; }

  void VisitFields(StateFields& fields);

 private:
  void StartFrom(const PhysicalBallState& ball);
  void MoveOn();

  std::array<Vector3, Count> positions = {};
  // The ball as it should be in the tick after the last update, and in that of the last entry.
  PhysicalBallState next;
  PhysicalBallState last;
  bool isForeseen = false;
};

}  // namespace football
