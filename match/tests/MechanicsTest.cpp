#include <gtest/gtest.h>

#include "match/mechanics/InterceptSystem.h"
#include "match/mechanics/SlingshotUtil.h"
#include "match/mechanics/VeskPhysicalBallSolvers.h"
#include "match/settings/SimulationSettings.h"
#include "match/tests/HighlightStage.h"

namespace match {
namespace {

TEST(Triangle2, HoldsItsSidesAndWhatLiesBetweenThem) {
  for (const Triangle2& triangle : {Triangle2{{0, 0}, {10, 4}, {10, -4}}, Triangle2{{10, -4}, {10, 4}, {0, 0}}}) {
    for (const Vector2 inside : {Vector2{5, 0}, Vector2{0, 0}, Vector2{10, 4}, Vector2{5, 2}})
      EXPECT_TRUE(triangle.Contains(inside)) << inside.x << ' ' << inside.y;
    for (const Vector2 outside : {Vector2{5, 2.1f}, Vector2{10.1f, 0}, Vector2{-1, 0}})
      EXPECT_FALSE(triangle.Contains(outside)) << outside.x << ' ' << outside.y;
    EXPECT_EQ(triangle.Scaled(0).v1, triangle.Center());
    EXPECT_EQ(triangle.Scaled(1).v1, triangle.v1);
  }
  EXPECT_FALSE(Triangle2{}.Contains({3, 1})) << "a tap on the passer himself opens no zone";
}

struct MechanicsTest : testing::Test {
  HighlightStage stage;
};

TEST_F(MechanicsTest, LoftedPassesArriveInTimeAndFlyAsHighAsTheirLengthWants) {
  football::RandomGenerator random(3);
  const PassingSettings& settings = SimulationSettings::I().passingSettings;
  for (const float length : {12.f, 20.f, 35.f}) {
    for (const float duration : {0.08f * length, 0.05f * length + 0.5f}) {
      const Vector3 from = {1, 0, 2}, to = {1 + length, 0.5f, 2};
      const football::KickDescriptor kick =
          VeskPhysicalBallSolvers::CalculateKickForHighBallWithTimeToContact(from, to, duration, random, 0.01f);
      football::PhysicalBall ball(football::SimulationParams::DefaultWithMagnus());
      ball.KickFromPosition({1, football::BallRadius, 2}, kick);
      float height = 0;
      for (float time = 0; time < duration - football::HalfTick; time += football::TickDuration) {
        ball.Step();
        height = std::max(height, ball.Position().y);
      }
      EXPECT_LT(Distance(ball.Position(), to), 0.5f) << length << " m in " << duration << " s";
      EXPECT_GT(height, settings.passDistanceToMinHightForHighBall.Evaluate(length) - 0.3f) << length << " m";
      EXPECT_LT(height, settings.passDistanceToMaxHightForHighBall.Evaluate(length) + 0.3f) << length << " m";
    }
  }
}

// What decides a save is how large the parts of the target are at that moment.
TEST_F(MechanicsTest, SavesAreAsLikelyAsTheTargetIsLarge) {
  RainbowTargetSettings settings;
  settings.greenProbability = 0.9f;
  settings.yellowProbability = {0.2f, 0.6f};
  const GoalkeeperRainbowTarget& target = *MatchSceneReferences::Instance()->goalkeeperRainbowTarget;
  struct Case {
    float green, yellow, distance, expected;
  };
  const Case cases[] = {
      {1, 2, 0.4f, 0.9f}, {1, 2, 0.5f, 0.9f}, {1, 2, 0.6f, 0.4f}, {1, 2, 1.1f, 0},
      {0, 2, 0.1f, 0.4f}, {0, 0, 0, 0},       {2, 1, 0.4f, 0.4f}, {2, 1, 0.6f, 0.9f},
  };
  for (const Case& c : cases) {
    target.greenPart->SetLocalScale({1, c.green, 1});
    target.yellowPart->SetLocalScale({1, c.yellow, 1});
    EXPECT_FLOAT_EQ(settings.GetProbability(c.distance, 0.5f), c.expected) << c.green << ' ' << c.yellow;
  }
}

TEST(SlingshotUtil, RatesADuelByTheDifferenceOfTheTeams) {
  const std::pair<int32_t, int32_t> cases[] = {{20, 1}, {10, 1}, {9, 1},  {3, 4},   {1, 5},
                                               {0, 5},  {-3, 6}, {-9, 9}, {-20, 10}};
  for (const auto& [difference, difficulty] : cases)
    EXPECT_EQ(SlingshotUtil::CalculateOvrBasedDifficulty(70 + difference, 70), difficulty) << difference;
}

}  // namespace
}  // namespace match
