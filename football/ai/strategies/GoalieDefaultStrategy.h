#pragma once

#include "football/ai/strategies/PlayerBehaviourStrategy.h"

namespace football {

// Where a goalkeeper wants to be.
class GoalieDefaultStrategy final : public PlayerBehaviourStrategy {
 public:
  using PlayerBehaviourStrategy::PlayerBehaviourStrategy;

  InputVelocity RequestInput(const MentalImage& mentalImage) override;
  // Whether the ball will cross his goal line between the posts, and where.
  bool CheckIfBallIsBoundForGoal(const MentalImage& mentalImage, Vector3& intersectPoint) const;
};

}  // namespace football
