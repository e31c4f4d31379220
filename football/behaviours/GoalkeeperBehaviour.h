#pragma once

#include "football/behaviours/BasePlayerBehaviour.h"

namespace football {

// Keeps the goal: saves, takes balls off the opponents' feet, and stands where he should.
class GoalkeeperBehaviour final : public BasePlayerBehaviour {
 public:
  using BasePlayerBehaviour::BasePlayerBehaviour;

  void HandleGoalkeeping(PlayerCommandQueue& queue);
  void TryGoalkeeperSave(PlayerCommandQueue& queue);
  void TryGoalkeeperCollect(PlayerCommandQueue& queue);
  void TryGoalkeeperPositioning(PlayerCommandQueue& queue);
  bool IsBallHeadingForMyGoal() const;
};

}  // namespace football
