#include <gtest/gtest.h>

#include "screens/match/BotController.h"

namespace screens {
namespace {

TEST(BotController, ShootsAtBothSidesOfTheGoal) {
  constexpr match::Vector2 Goal = {7.3f, 2.44f};
  constexpr int Shots = 2000, Parts = 4;
  football::RandomGenerator random(7);
  int hits[Parts] = {};  // from post to post
  for (int i = 0; i < Shots; ++i) {
    const float share = BotController::ChooseTarget(random, Goal).z / Goal.x + 0.5f;
    ASSERT_TRUE(share > 0 && share < 1);
    ++hits[int(share * Parts)];
  }
  EXPECT_NEAR(hits[0], hits[3], Shots / 10);
  EXPECT_NEAR(hits[1], hits[2], Shots / 10);
  EXPECT_GT(hits[1], Shots / 10);
}

}  // namespace
}  // namespace screens
