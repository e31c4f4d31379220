#pragma once

#include <optional>

#include "football/animation/DravelFootballerStateMachine.h"
#include "football/match/PlayerStatsModel.h"

namespace football {

class FootballPlayer;

// Whom a solver simulates: a footballer as he is now. It refers to what it is made from.
struct SimulatedFootballer {
  const DravelTransform& transform;
  const DravelFootballerStateMachineContext& context;
  const PlayerStatsModel& stats;

  static SimulatedFootballer Of(const FootballPlayer& player);
};

// The touch that would come of asking for one now.
struct ContactTrial {
  const FootballerAnimationNode* clip = nullptr;
  Vector3 position;           // of the touch on the pitch, if he moved no further
  int32_t ticks = 0;          // until the tick of the touch, the clip's first one being 0
  float seconds = 0;          // the same, exactly
  float animationLength = 0;  // seconds from the clip's first tick to its end
};

// A footballer who goes on as he is told. Solvers ask copies of him what would happen if.
//
//   FootballerSimulation run(stateMachine, player);
//   while (!run.RunsSteadily(parameters)) run.Tick(parameters);
struct FootballerSimulation {
  using Parameters = DravelFootballerStateMachineParameters;

  // The state machine has to outlive it.
  FootballerSimulation(const DravelFootballerStateMachine& stateMachine, const SimulatedFootballer& player);

  void Tick(const Parameters& parametersWorld);

  // From then on each tick repeats the last one's step.
  bool RunsSteadily(const Parameters& parametersWorld) const;
  // The touch that he would make if he were asked for it in the next tick. None where he can't begin one.
  std::optional<ContactTrial> TryContact(const Parameters& contactWorld) const;

  const DravelFootballerStateMachine* stateMachine;
  DravelTransform transform;
  DravelFootballerStateMachineContext context;
  Vector3 lastStep;  // how far the last tick moved him
};

}  // namespace football
