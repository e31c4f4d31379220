#pragma once

#include <string>
#include <vector>

#include "base/Event.h"
#include "football/animation/DravelFootballerStateMachineContext.h"
#include "football/animation/DravelTransform.h"
#include "football/animation/FootballerParameters.h"
#include "football/animation/Range.h"
#include "football/match/Time.h"

// What viewers of the animation want to see again: every tick of the players' clips, and every question that a solver
// was asked. Both are off until a viewer sets their flag.
namespace football {

struct DravelStateMachineTickDescriptor {
  DravelFootballerStateMachineContext context;  // before the tick
  DravelFootballerStateMachineParameters parameters;
  DravelTransform transform;
};

class DravelStateMachineTickCollector {
 public:
  bool shouldCollectTicks = false;
  base::Event<> TickAdded;

  void RegisterTick(const DravelStateMachineTickDescriptor& tick) {
    if (!shouldCollectTicks) return;
    ticks.push_back(tick);
    TickAdded();
  }
  const std::vector<DravelStateMachineTickDescriptor>& Ticks() const { return ticks; }
  void Clear() { ticks.clear(); }

 private:
  std::vector<DravelStateMachineTickDescriptor> ticks;
};

struct SolverArgs {
  std::string solver;
  AnimationTime time;
  DravelTransform currentTransform;
  DravelFootballerStateMachineContext originalStateMachineContext;
  PlayerStatsModel statsModel;
  SpeedCategory beforeContactRunSpeed = SpeedCategory::Stop;
  DravelFootballerStateMachineParameters ballContactParamsWorld;
  float maxErrorPerSecond = 0;
  Range timeOfContactRange;
  std::string originalResult;  // the command as text, or empty
};

struct DravelSolverDescriptor {
  double solverRuntime = 0;  // milliseconds
  std::string tag;
  SolverArgs solverArgs;
};

class DravelSolverCollector {
 public:
  bool shouldCollectSolvers = false;
  base::Event<> SolverAdded;

  void RegisterSolver(DravelSolverDescriptor solver) {
    if (!shouldCollectSolvers) return;
    solverDescriptors.push_back(std::move(solver));
    SolverAdded();
  }
  const std::vector<DravelSolverDescriptor>& SolverDescriptors() const { return solverDescriptors; }
  void Clear() { solverDescriptors.clear(); }

 private:
  std::vector<DravelSolverDescriptor> solverDescriptors;
};

}  // namespace football
