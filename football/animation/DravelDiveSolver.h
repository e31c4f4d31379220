#pragma once

#include "football/animation/DravelGoalkeeperStateMachine.h"
#include "football/animation/GoalkeeperQueries.h"
#include "football/ball/PhysicalBallSimulation.h"

namespace football {

// A goalkeeper whom a solver moves about.
struct SimulatedGoalkeeper {
  DravelGoalkeeperStateMachineContext context;
  DravelTransform transform;
};

// Finds out when a goalkeeper has to dive, and what he does until then, by letting copies of him dive after every
// possible time of waiting until hands and ball come together.
class DravelDiveSolver {
 public:
  using Parameters = DravelGoalkeeperStateMachineParameters;

  DravelDiveSolver(const DravelGoalkeeperStateMachine& stateMachine, MatchMemory& memory)  // both outlive it
      : stateMachine(stateMachine), memory(memory) {}

  // The command without its drift, or none: he can't dive now, or would do better to wait.
  std::shared_ptr<DravelGoalkeeperAnimationCommand> SolveDive(const AnimationTime& time,
                                                              const SimulatedGoalkeeper& goalkeeper,
                                                              const ShotInterceptionSolverResult& interception,
                                                              PhysicalBallSimulation& shot) const;

  // The dive that reaches the contact point, in bands of side and height.
  static Parameters GetDiveInputParams(const ShotInterceptionSolverResult& interception);

 private:
  struct Dive {
    Vector3 position;       // where the ball would be touched
    int32_t startTick = 0;  // with which the clip of the save begins
    int32_t ticks = 0;      // until the touch
    Parameters parameters;
  };
  struct Plan {
    int32_t startTick = -1;  // so many ticks he waits
    int32_t mismatch = 0;    // by which the ball comes later than he
    int32_t sidestepTick = -1;
    int32_t idleTick = -1;
    Parameters dive;
  };
  struct Waiting {
    Parameters sidestep;
    Parameters idle;
  };

  std::optional<Dive> SimulateDive(SimulatedGoalkeeper goalkeeper, ShotInterceptionSolverResult& interception) const;
  Plan FindStart(SimulatedGoalkeeper goalkeeper, ShotInterceptionSolverResult interception, const Waiting& waiting,
                 bool sidesteps, PhysicalBallSimulation& shot) const;

  const DravelGoalkeeperStateMachine& stateMachine;
  MatchMemory& memory;
};

}  // namespace football
