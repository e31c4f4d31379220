#pragma once

#include <memory>
#include <optional>

#include "football/animation/FootballerQueries.h"
#include "football/animation/FootballerSimulation.h"
#include "football/ball/PhysicalBallSimulation.h"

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
  DravelFootballerStateMachineParameters beforeContactParamsWorld;
  float ballContactHeight = 0;

  // None in a window that is too short for one.
  Vector3 HorizontalOffsetPerSecond() const;
};

// What the solvers of touches start from: a player, a ball that flies on, and now.
struct ContactProblem {
  using Command = std::shared_ptr<DravelFootballerAnimationCommand>;

  const DravelFootballerStateMachine& stateMachine;
  const AnimationTime& time;
  SimulatedFootballer player;
  PhysicalBallSimulation& ball;
  MatchMemory& memory;

  FootballerSimulation Simulation() const { return {stateMachine, player}; }
  float TimeOf(int32_t tick) const { return time.time + float(tick) * TickDuration; }
  Command NewCommand(BehaviourType behaviour) const;  // without entries
  std::shared_ptr<FootballerAnimationQueryResult> NewResult(Command command,
                                                            const ActualBallContactPositionResult& contact) const;

  // Where a command, carried out by the player, really touches the ball: for the first time, or for the second. None
  // where it doesn't within 15 seconds.
  std::optional<ActualBallContactPositionResult> CalculateActualBallContactPosition(
      DravelFootballerAnimationCommand& command, int32_t contactIndex = 1, bool applyOffsetting = false) const;
  // Lets the player drift to where the ball will be then.
  void UpdateHorizontalOffset(ActualBallContactPositionResult& contact,
                              DravelFootballerAnimationCommand& command) const;
};

namespace DravelSolverUtility {

// The command for a solution, or none for none.
ContactProblem::Command GenerateCommandFromParameter(
    const ContactProblem& problem, const std::optional<DravelFootballerBallContactSolutionParams>& solution,
    const DravelFootballerStateMachineParameters& contactWorld, BehaviourType behaviour);

// The drift that closes a gap until the end of a window: none where the window is shorter than half a tick.
Vector3 OffsetPerSecond(Vector3 difference, float seconds);

}  // namespace DravelSolverUtility

}  // namespace football
