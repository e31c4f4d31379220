#pragma once

#include "football/ai/strategies/PlayerBehaviourStrategy.h"

namespace football {

// Where a goalkeeper wants to be: before his goal while the ball is far away, else on the line that halves the angle in
// which the ball sees the posts, further out where nobody covers the attacker. Whoever kicks a ball that is bound for
// his goal finds him on its way.
class GoalieDefaultStrategy final : public PlayerBehaviourStrategy {
 public:
  using PlayerBehaviourStrategy::PlayerBehaviourStrategy;

  InputVelocity RequestInput(const MentalImage& mentalImage) override;
  // Whether the ball will cross his goal line between the posts, and where.
  bool CheckIfBallIsBoundForGoal(const MentalImage& mentalImage, Vector3& intersectPoint) const;

 private:
  struct Target {
    Vector3 place;
    float maxVelocity = 7;
  };
  Target OnTheWayOfTheShot(const MentalImage& mentalImage, Vector3 crossing) const;
  Target BetweenBallAndGoal(Vector3 ball) const;

  float GetHalfLength() const;
  float GetOutFactor(Vector3 ball, Vector3& aim) const;
  // How far a defender is from where he could cover an attacker, and how far that is from the attacker.
  struct Cover {
    float toAttacker;
    float toDefender;
  };
  Cover FindCover(const Player& attacker, float reach, float scale) const;
};

}  // namespace football
