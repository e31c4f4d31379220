#pragma once

#include <memory>
#include <optional>

#include "football/animation/FootballerQueries.h"
#include "football/match/ActionOptions.h"
#include "football/match/Time.h"

namespace football {

class Humanoid;

enum class DribbleSolveResult : int32_t {
  None,
  Successful,
  SuccessfulInPlace,
  FailSameCommand,
  FailedToSolve,
  FailSliding,
};

// Finds the animation of a dribble, and how a touch has to play the ball so that the next one meets it.
class DribbleSolverAPI {
 public:
  explicit DribbleSolverAPI(Humanoid& humanoid) : humanoid(humanoid) {}

  std::optional<float> LastAttemptTime() const { return lastAttemptTime; }
  DribbleSolveResult LastSolveResult() const { return lastSolveResult; }

  // None also where he dribbles so already. The offset is in metres, and without a limit unless it is positive.
  std::shared_ptr<DribbleOption> SolveDribble(const AnimationTime& time, Vector3 direction, SpeedCategory speed,
                                              float maxHorizontalOffset = -1, std::optional<Vector3> lookAt = {},
                                              TrickType trickType = TrickType::None, bool allowForceInterrupt = false);
  float GetDribbleTime() const;  // seconds until the next touch, by how he runs and is told to
  // Without a result where there is none.
  DribbleKickResult GetDribbleKickDescriptor(const AnimationTime& time, float dribbleTime);

 private:
  Humanoid& humanoid;
  std::optional<float> lastAttemptTime;
  DribbleSolveResult lastSolveResult = DribbleSolveResult::None;
};

}  // namespace football
