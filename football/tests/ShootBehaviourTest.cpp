#include "football/behaviours/ShootBehaviour.h"

#include <gtest/gtest.h>

#include "football/tests/ThinkingMatch.h"

namespace football {
namespace {

TEST(ShootBehaviour, ShootsOnlyNearTheGoal) {
  ThinkingMatch thinking;
  Player& shooter = thinking.AIPlayer(9);  // he has the ball
  ASSERT_TRUE(shooter.HasBall());
  const float goal = shooter.Team().OpponentGoalPosition().x;
  for (const auto& [fromGoal, shoots] : {std::pair{21.2f, false}, std::pair{20.2f, true}}) {
    thinking.Place(9, {goal + fromGoal * float(shooter.Team().GetSide()), 0, 0});
    EXPECT_EQ(shooter.ShootBehaviour().ShouldTryShoot(false), shoots) << fromGoal;
  }
}

TEST(ShootBehaviour, AimsNoHigherThanTheAngleAllows) {
  const Vector3 target = ShootBehaviour::LimitShootingTargetWithAngle({}, {20, 0.5f, 0}, 1);
  EXPECT_NEAR(target.y, 0.35f, 0.01f);
  EXPECT_EQ(target.x, 20);
  EXPECT_EQ(ShootBehaviour::LimitShootingTargetWithAngle({}, {20, 0.5f, 0}, 25).y, 0.5f);
}

}  // namespace
}  // namespace football
