#pragma once

#include <memory>
#include <optional>

#include "football/animation/FootballerAnimationCommand.h"
#include "football/match/Time.h"

namespace football {

// What the solvers of ball contacts find: run so, perhaps stop, and begin the clip of the touch at that time.
struct DravelFootballerBallContactSolutionParams {
  float stopTime = -1;  // negative without a stop
  float kickStartTime = -1;
  float ballContactTime = -1;
  Vector3 ballPositionAtContactTime;
  Vector3 contactPositionHorizontalDiff;  // to be made up for by a drift during the window
  float horizontalOffsetStartTime = 0;
  float horizontalOffsetEndTime = 0;
  float contactPositionVerticalDiff = 0;
  DravelFootballerStateMachineParameters beforeContactParamsWorld;
  float ballContactHeight = 0;

  // None in a window that is too short for one.
  Vector3 HorizontalOffsetPerSecond() const;
};

namespace DravelSolverUtility {

// The command for a solution, or none for none.
std::shared_ptr<DravelFootballerAnimationCommand> GenerateCommandFromParameter(
    MatchMemory& memory, const AnimationTime& time,
    const std::optional<DravelFootballerBallContactSolutionParams>& solution,
    const DravelFootballerStateMachineParameters& nextBallContactParamsWorld, const PlayerStatsModel& stats,
    BehaviourType behaviour);

// The drift that closes a gap until the end of a window: none where the window is shorter than half a tick.
Vector3 OffsetPerSecond(Vector3 difference, float seconds);

}  // namespace DravelSolverUtility

}  // namespace football
