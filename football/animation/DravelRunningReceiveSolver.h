#pragma once

#include "football/animation/FootballerAnimationCommandGenerator.h"

namespace football {

// A player who runs on steadily, and may take a ball at any place of his way. The run was found once, so each further
// place costs next to nothing. It holds only in the tick in which it was asked for.
class RunningReceiveResult {
 public:
  using Parameters = DravelFootballerStateMachineParameters;
  using Result = FootballerAnimationCommandGenerator::Result;

  // The steady part of a run, from its first tick on.
  struct SteadyRun {
    DravelFootballerStateMachineContext context;
    DravelTransform transform;
    Vector3 rootMotionPerTick;
    int32_t ticksBefore = 0;
  };

  RunningReceiveResult(const FootballerAnimationCommandGenerator& generator, MatchMemory& memory,
                       const AnimationTime& time, const FootballPlayer& player, Vector3 ballSourcePosition,
                       const Parameters& runParams, const Parameters& ballContactParams, const SteadyRun& run);

  // Near the place, or so many ticks further on. He stops for it where that is preferred or the ball comes from behind.
  // Throws where his clips don't let him take it.
  Result GetReceiveResult(Vector3 idealTargetPosition, bool preferStop);
  Result GetReceiveResult(int32_t runningExtensionTicks, bool preferStop);

 private:
  // Angles are those of the ball's way.
  bool NeedsToSimulateReceive(float ballAngle, bool preferStop) const;
  Result SimulateReceive(float ballAngle, bool preferStop) const;
  int32_t CountStopTicks(const Parameters& stop) const;

  const FootballerAnimationCommandGenerator& generator;
  MatchMemory& memory;
  const AnimationTime time;
  const FootballPlayer& player;
  const Vector3 ballSourcePosition;
  const Parameters runParams;
  Parameters ballContactParams;
  const SteadyRun run;
  Result cachedLastResult;
};

// Lets a copy of a player run until he runs steadily.
class DravelRunningReceiveSolver {
 public:
  // None where he doesn't get there in five seconds. Throws for a stop.
  static std::shared_ptr<RunningReceiveResult> SimulateRunningReceive(
      const FootballerAnimationCommandGenerator& generator, MatchMemory& memory, const AnimationTime& time,
      const FootballPlayer& player, SpeedCategory speed, const RunningReceiveResult::Parameters& ballContactParams,
      Vector3 targetPosition, Vector3 ballSourcePosition);
};

}  // namespace football
