#pragma once

#include "football/animation/BallContactSolution.h"

namespace football {

// A player who runs towards a point, simulated until he runs steadily. It then tells cheaply, as often as one likes,
// how he receives the ball further along his way:
//
//   const auto run = generator.ProcessRunningReceiveQuery(time, query);
//   const auto receive = run->GetReceiveResult(idealPosition, false);
//
// It belongs to the tick of its query, and the generator has to outlive it.
class RunningReceiveResult {
 public:
  using Parameters = DravelFootballerStateMachineParameters;
  using Result = std::shared_ptr<FootballerAnimationQueryResult>;

  // None, and an error in the log, where he doesn't get to run. Throws for a run without speed.
  static std::shared_ptr<RunningReceiveResult> SimulateRunningReceive(const ContactProblem& problem,
                                                                      const RunningReceiveQuery& query,
                                                                      const Parameters& contactWorld);

  // For SimulateRunningReceive.
  RunningReceiveResult(const ContactProblem& problem, const RunningReceiveQuery& query, const Parameters& runWorld,
                       const Parameters& contactWorld);

  // Where he is when he has begun to run steadily.
  Vector3 CurrentPlayerPosition() const { return steadyRun.transform.position; }
  float CurrentPlayerOrientation() const { return steadyRun.transform.orientation; }

  // Near that point of his way, or so many ticks after now. He stops before if that is preferred, or if the ball comes
  // from behind. Each answer is an object of its own. Throws where he can't touch the ball so.
  Result GetReceiveResult(Vector3 idealTargetPosition, bool preferStop);
  Result GetReceiveResult(int32_t runningExtensionTicks, bool preferStop);

 private:
  bool NeedsToSimulateReceive(float ballIncomingAngle, bool preferStop) const;
  Result SimulateReceive(bool preferStop) const;

  // Of the query.
  const AnimationTime time;
  const DravelTransform transform;
  const DravelFootballerStateMachineContext context;
  const PlayerStatsModel stats;
  const Vector3 ballSource;
  const ContactProblem problem;

  const Parameters runWorld;
  Parameters contactWorld;
  FootballerSimulation steadyRun;
  int32_t ticksUntilSteady = 0;
  Result cachedLastResult;  // at the beginning of the steady run
};

}  // namespace football
