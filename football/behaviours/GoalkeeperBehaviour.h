#pragma once

#include <optional>

#include "football/behaviours/BasePlayerBehaviour.h"

namespace football {

// Keeps the goal: saves, takes balls off the opponents' feet, and stands where he should.
class GoalkeeperBehaviour final : public BasePlayerBehaviour {
 public:
  using BasePlayerBehaviour::BasePlayerBehaviour;

  void HandleGoalkeeping(PlayerCommandQueue& queue);
  // Once for each touch of the ball, as soon as nobody has it any more.
  void TryGoalkeeperSave(PlayerCommandQueue& queue);
  void TryGoalkeeperCollect(PlayerCommandQueue& queue);
  void TryGoalkeeperPositioning(PlayerCommandQueue& queue);
  // Between the posts, or a metre beside them.
  bool IsBallHeadingForMyGoal() const;

 private:
  std::optional<float> FindBallCrossing() const;  // where it crosses his goal line, if it does
  std::optional<PlayerCommand> CalculatePositioningCommand() const;
};

}  // namespace football
