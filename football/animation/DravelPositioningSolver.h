#pragma once

#include <memory>
#include <optional>

#include "football/animation/FootballerAnimationCommand.h"
#include "football/animation/FootballerSimulation.h"

namespace football {

// Finds out how a footballer gets to a point, by letting copies of him run in one direction after the other until he
// passes it closely. What is still missing becomes a drift.
class DravelPositioningSolver {
 public:
  using Command = std::shared_ptr<DravelFootballerAnimationCommand>;
  using Parameters = DravelFootballerStateMachineParameters;

  static constexpr int32_t DefaultMaxIterations = 30;
  static constexpr int32_t MaxTicksForMainSimulation = 300;

  // What one search has found.
  struct DravelPositionSolutionParams {
    float arriveTime = 0;
    Vector3 positionHorizontalDiff;  // from where he gets to the target
    Parameters locomotionParamsWorld;
    Parameters stopParamsWorld;  // with a stop
    float stopParamsTime = 0;
  };

  // Both outlive the solver.
  DravelPositioningSolver(const DravelFootballerStateMachine& stateMachine, MatchMemory& memory)
      : stateMachine(stateMachine), memory(memory) {}

  // Past the target, and on.
  Command SolveWithRunSpeed(const AnimationTime& time, const SimulatedFootballer& player, Vector3 targetPosition,
                            SpeedCategory speed, TurnAngleSharpness sharpness, int32_t maxIterations,
                            std::optional<float> lookDirectionWorld = {}, bool immediatelyInterrupt = false) const;
  // At the target in so many seconds.
  Command SolveWithArriveTime(const AnimationTime& time, const SimulatedFootballer& player, Vector3 targetPosition,
                              std::optional<float> targetOrientation, float arrivalTime, TurnAngleSharpness sharpness,
                              int32_t maxIterations) const;
  // To a stop at the target. None where the drift would have to be faster than allowed.
  Command SolveWithStopAndRunSpeed(const AnimationTime& time, const SimulatedFootballer& player, Vector3 targetPosition,
                                   std::optional<float> targetOrientation, SpeedCategory speed,
                                   TurnAngleSharpness sharpness, float maxErrorPerSecond) const;

  // The search for the direction alone. Fewer iterations than one mean the default.
  DravelPositionSolutionParams FindRunDirection(const AnimationTime& time, const SimulatedFootballer& player,
                                                Vector3 targetPosition, SpeedCategory speed,
                                                TurnAngleSharpness sharpness, int32_t maxIterations,
                                                std::optional<float> lookDirectionWorld = {},
                                                bool immediatelyInterrupt = false) const;

 private:
  // Where a run passes the target most closely.
  DravelPositionSolutionParams Solve1DPosition(float time, const SimulatedFootballer& player,
                                               const Parameters& parametersWorld, Vector3 target) const;
  // When a run has to stop for it. None where he can't come to a stop.
  std::optional<DravelPositionSolutionParams> Solve1DPositionWithStop(float time, const SimulatedFootballer& player,
                                                                      const Parameters& runParamsWorld,
                                                                      const Parameters& stopParamsWorld,
                                                                      Vector3 target) const;
  std::optional<DravelPositionSolutionParams> FindRunDirectionWithStop(
      float time, const SimulatedFootballer& player, Vector3 target, std::optional<float> targetOrientation,
      SpeedCategory speed, TurnAngleSharpness sharpness, int32_t maxIterations, float maxErrorPerSecond) const;

  // Straight there, or to a stop first and then there.
  Command SolveWithoutMidStop(const AnimationTime& time, const SimulatedFootballer& player, Vector3 target,
                              std::optional<float> targetOrientation, SpeedCategory speed, TurnAngleSharpness sharpness,
                              float maxErrorPerSecond) const;
  Command SolveWithMidStop(const AnimationTime& time, const SimulatedFootballer& player, Vector3 target,
                           std::optional<float> targetOrientation, SpeedCategory speed, TurnAngleSharpness sharpness,
                           float maxErrorPerSecond) const;
  // The drift that the command needs, found by carrying it out until the player stands.
  void CalculateActualHorizontalOffset(const AnimationTime& time, const SimulatedFootballer& player, Vector3 target,
                                       DravelFootballerAnimationCommand& command) const;

  Command NewCommand(const AnimationTime& time, const PlayerStatsModel& stats, Vector3 gap, float arriveTime) const;

  const DravelFootballerStateMachine& stateMachine;
  MatchMemory& memory;
};

}  // namespace football
