#pragma once

#include <memory>
#include <vector>

#include "base/Callback.h"
#include "football/ball/BallState.h"

namespace football {

// One state of the ball a tick. Once made it isn't changed, so kicks, balls and solvers share it.
using BallTrajectory = std::vector<BallState>;

// A trajectory that a ball repeats instead of flying by physics.
class PrecalculatedTrajectory {
 public:
  PrecalculatedTrajectory() = default;
  explicit PrecalculatedTrajectory(std::shared_ptr<const BallTrajectory> states);  // throws for none

  bool IsFinished() const { return !ballStates || tickIndex >= int32_t(ballStates->size()); }
  const BallState& CurrentBallState() const;  // once finished the last one; throws for an empty trajectory
  void IncTick() { ++tickIndex; }

  void VisitFields(StateFields& fields);

  friend bool operator==(const PrecalculatedTrajectory&, const PrecalculatedTrajectory&) = default;

 private:
  std::shared_ptr<const BallTrajectory> ballStates;
  int32_t tickIndex = 0;
};

void VisitField(StateFields& fields, std::shared_ptr<const BallTrajectory>& trajectory);

namespace PrecalculatedUtil {

BallState Lerp(const BallState& from, const BallState& to, float t);

// The same path, that many times as fast.
BallTrajectory TimeStretchTrajectory(const BallTrajectory& trajectory, float timescale);

// The same path in `newTime` seconds. An easing takes the share of the time, from 0 to 1, to the share of the path.
BallTrajectory CalculateTrajectoryWithTime(const BallTrajectory& trajectory, float newTime);
BallTrajectory CalculateTrajectoryWithTime(const BallTrajectory& trajectory, float newTime,
                                           const base::Callback<float(float)>& easing);

}  // namespace PrecalculatedUtil
}  // namespace football
