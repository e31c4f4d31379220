#include "football/ball/PhysicalBallSolver.h"

#include <gtest/gtest.h>

#include "base/Exception.h"
#include "base/Rounding.h"
#include "football/ball/BallVerticalVelocity.h"
#include "football/ball/PhysicalBall.h"
#include "football/match/FootballMath.h"

namespace football::PhysicalBallSolver {
namespace {

constexpr Vector3 From = {-10, BallRadius, 5};

// Where the kicked ball really is after the time, or when it has come as far as the target.
Vector3 Fly(const KickDescriptor& kick, float time) {
  PhysicalBall ball;
  ball.KickFromPosition(From, kick);
  ball.Tick(time);
  return ball.Position();
}
Vector3 FlyAsFar(const KickDescriptor& kick, Vector3 target) {
  PhysicalBall ball;
  ball.KickFromPosition(From, kick);
  while (GFUtil::DistHorizontal(From, ball.Position()) < GFUtil::DistHorizontal(From, target)) ball.Step();
  return ball.Position();
}

TEST(PhysicalBallSolver, KicksArriveWhenAndWhereTheyShould) {
  struct Case {
    Vector3 to;
    float time;
  };
  const Case cases[] = {
      {{5, BallRadius, 5}, 1}, {{-10, BallRadius, -25}, 2.2f}, {{25, 1.2f, 12}, 2}, {{-38, 2, -3}, 2.6f}};
  RandomGenerator random(7);
  for (const auto& [to, time] : cases) {
    SCOPED_TRACE(testing::Message() << to.x << " " << to.y << " " << to.z);
    const Vector3 spin = RandomAngularVelocity(to - From, random);

    const auto pass = CalculateKickForGroundPass(From, to, 0, time, spin);
    EXPECT_TRUE(pass.computedPathEnvelope.successful);
    EXPECT_LT(GFUtil::DistHorizontal(Fly(pass, time + TickDuration), to), 0.05f);

    const auto lifted = CalculateKickForHighBallWithTimeToContactUsingSimulation(From, to, time, spin);
    EXPECT_LT(Distance(Fly(lifted, time + TickDuration), to), 0.05f);
    EXPECT_EQ(lifted.computedPathEnvelope.bounceCount, 0);

    const auto shot = CalculateKickForHighBallWithInitialSpeedUsingSimulation(From, to, 28, spin);
    EXPECT_FLOAT_EQ(shot.velocity.Length(), 28);
    EXPECT_LT(Distance(FlyAsFar(shot, to), to), 0.5f);  // it passes there between two ticks

    const auto chip = CalculateKickForHighBallWithAngleUsingSimulation(From, to, 35, spin);
    EXPECT_LT(Distance(FlyAsFar(chip, to), to), 0.5f);

    const auto quick = CalculateKickForHighBallUsingPrecalculatedTable(From, to, time, random);
    const Vector3 miss = to - Fly(quick, time);
    EXPECT_LT(GFUtil::DistHorizontal(miss, {}), 0.05f);
    EXPECT_NEAR(miss.y, quick.positionDelta.y * time, 0.01f);  // it is known by how much the table is off
    EXPECT_LT(std::abs(miss.y), 1.5f);
  }
}

TEST(PhysicalBallSolver, AimsAgainstTheCurl) {
  const Vector3 to = {15, 1, 5};
  const auto curled = CalculateKickForHighBallWithInitialSpeedUsingSimulation(From, to, 25, {0, 45, 0});
  EXPECT_GT(std::abs(curled.velocity.z), 1);
  EXPECT_LT(std::abs(FlyAsFar(curled, to).z - to.z), 0.2f);
}

TEST(PhysicalBallSolver, TakesTheLowestOfTheAllowedKicks) {
  const Vector3 to = {25, 0.5f, 5};
  const auto peak = [&](KickType allowed) {
    RandomGenerator random(3);
    const auto kick =
        CalculateKickForHighBallWithTimeToContact(From, to, 2.4f, random, allowed, HorizontalSpinType::LeftSpin, 60);
    return kick ? GetMaxHeight(*kick, 2.4f) : -1;
  };
  const float regular = peak(KickType::Regular);
  const float bounce = peak(KickType::Bounce);
  EXPECT_GT(regular, 1);
  EXPECT_EQ(peak(KickType::Regular | KickType::Bounce), std::min(regular, bounce));
  EXPECT_GT(peak(KickType::BottomSpin), 0);
  EXPECT_EQ(peak(KickType()), -1);
}

TEST(PhysicalBallSolver, AnswersWhatCannotBeReached) {
  for (const Vector3 to : {From, From + Vector3{0, 2, 0}, From + Vector3{300, 0, 0}}) {
    SCOPED_TRACE(to.x);
    for (const auto& kick : {CalculateKickForGroundPass(From, to, 0.2f, 1, {}),
                             CalculateKickForHighBallWithTimeToContactUsingSimulation(From, to, 0.5f, {}),
                             CalculateKickForHighBallWithInitialSpeedUsingSimulation(From, to, 10, {}),
                             CalculateKickForHighBallWithAngleUsingSimulation(From, to, 10, {})})
      EXPECT_TRUE(std::isfinite(kick.velocity.Length()));
  }
  EXPECT_EQ(CalculateKickForGroundPass(From, From, 0, 1, {}).velocity, Vector3());
  const Vector3 farAway = From + Vector3{300, 0, 0};
  EXPECT_FLOAT_EQ(CalculateKickForHighBallWithAngleUsingSimulation(From, farAway, 10, {}).velocity.Length(), 25);

  RandomGenerator random(1), other(1);
  EXPECT_TRUE(std::isfinite(RandomAngularVelocity({0, 1, 0}, random).Length()));
  for (int draw = 0; draw < 4; ++draw) other.Integer();
  EXPECT_EQ(random.Integer(), other.Integer());
}

TEST(BallVerticalVelocity, IsThatOfTheBallAsItFlies) {
  for (const auto& [arrival, start, time] :
       std::vector<std::array<float, 3>>{{0.1f, 0.11f, 1.5f}, {2, 0.11f, 1}, {3.5f, 2.5f, 2}, {1.1f, 1.01f, 0.5f}}) {
    PhysicalBall ball;
    ball.SetPosition({0, start, 0});
    ball.SetVelocity({0, GetInitialVerticalVelocity(arrival, start, time), 0});
    for (int step = 0; step < base::ToNearestEven(time * 60); ++step) ball.Step();
    EXPECT_NEAR(ball.Position().y, std::max(arrival, BallRadius), 0.15f) << arrival << " " << time;
    EXPECT_LE(ball.Velocity().y, 0);
  }
  EXPECT_NO_THROW(GetInitialVerticalVelocity(3.5f, 2.5f, 7));
  EXPECT_THROW(GetInitialVerticalVelocity(3.51f, 1, 1), base::ArgumentException);
  EXPECT_THROW(GetInitialVerticalVelocity(0, 1, 1), base::ArgumentException);
  EXPECT_THROW(GetInitialVerticalVelocity(1, 1, 0.1f), base::ArgumentException);
}

}  // namespace
}  // namespace football::PhysicalBallSolver
