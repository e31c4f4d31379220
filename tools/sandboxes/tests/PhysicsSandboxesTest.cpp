#include "tools/sandboxes/PhysicsSandboxes.h"

#include <gtest/gtest.h>

#include "base/Text.h"
#include "core/registry/GenericSingleton.h"
#include "football/ball/BallAuthority.h"
#include "football/views/RevaziroVivariHostraRunner.h"
#include "platform/Services.h"
#include "platform/hosts/HeadlessHost.h"
#include "platform/input/Input.h"
#include "platform/scene/Scenes.h"
#include "platform/storage/TemporaryFolder.h"
#include "tools/sandboxes/BallPhysicsTestControllers.h"
#include "tools/sandboxes/DravelGoalkeeperTestController.h"
#include "tools/sandboxes/ShootingTestController.h"

namespace football {
namespace {

using platform::InputState;
using platform::KeyCode;

struct PhysicsSandboxesTest : testing::Test {
  ~PhysicsSandboxesTest() override { core::Singletons::Clear(); }

  template <class Controller>
  Controller& Load(void (*load)()) {
    load();
    host.RunFor(0.2f);
    return base::Deref(platform::Scenes().First<Controller>());
  }
  void Press(KeyCode key) {
    platform::Input().Post(InputState::KeyChange{key, true});
    host.RunFrame();
    platform::Input().Post(InputState::KeyChange{key, false});
    host.RunFrame();
  }

  platform::HeadlessHost host;
  platform::TemporaryFolder scratch;
  platform::Services services{platform::FolderPaths::Under(platform::ShippedFolder(), scratch.path)};
};

// Also where most frames hold no tick, so that the next one could take back what a key has told him.
TEST_F(PhysicsSandboxesTest, TheGoalkeeperMeetsTheBallThatComesToHisDive) {
  auto& test = Load<DravelGoalkeeperTestController>(&LoadGoalkeeperSandbox);
  const auto& match = base::Deref(platform::Scenes().First<RevaziroVivariHostraRunner>()).Match()->MatchContext();
  struct Case {
    GoalkeeperBallContactType contact;
    int32_t distance, height;
    float frameSeconds;
  };
  using enum GoalkeeperBallContactType;
  const Case cases[] = {{Catch, 0, 6, 0.0166f},
                        {Catch, 3, 2, 0.004f},
                        {Catch, 5, 10, 0.03f},
                        {Deflect, 1, 0, 0.03f},
                        {Deflect, 4, 8, 0.004f}};
  for (const Case& c : cases) {
    SCOPED_TRACE(base::ToText(c.contact) + " " + std::to_string(c.distance) + " " + std::to_string(c.height));
    host.SetFrameSeconds(c.frameSeconds);
    Press(KeyCode::Space);
    EXPECT_FALSE(test.IsBallKicked());
    test.ballContactType = c.contact;
    test.ballContactSideDistance = c.distance;
    test.ballContactHeight = c.height;
    Press(KeyCode::J);
    host.RunFor(2);
    EXPECT_TRUE(test.IsBallKicked());
    EXPECT_EQ(match.ballAuthority->GoalkeeperHoldingBall() != nullptr, c.contact == Catch);
    const Vector3 ball = match.ballController->GetPosition();
    EXPECT_TRUE(ball.x > -52.5f || std::abs(ball.z) > 3.66f) << "a goal";
  }
}

TEST_F(PhysicsSandboxesTest, TheGoalkeeperAnswersShots) {
  auto& test = Load<DravelGoalkeeperTestController>(&LoadGoalkeeperSandbox);
  const auto& match = base::Deref(platform::Scenes().First<RevaziroVivariHostraRunner>()).Match()->MatchContext();
  test.isInInteractiveShotMode = true;
  Press(KeyCode::J);
  host.RunFor(0.5f);
  const Vector3 ball = match.ballController->GetPosition();
  Press(KeyCode::J);
  EXPECT_LT(match.ballController->GetPosition().x, ball.x) << "one shot at a time";
  host.RunFor(1.5f);
  EXPECT_TRUE(match.ballAuthority->GoalkeeperHoldingBall());
}

TEST_F(PhysicsSandboxesTest, ABallFliesAlikeAtAnyFrameRateAndIsWrittenDown) {
  std::vector<Vector3> places;
  for (const float frameSeconds : {0.004f, 0.03f}) {
    auto& test = Load<BallPhysicsTestController>(&LoadBallSandbox);
    test.velocityLogFile = (scratch.path / "flight.txt").string();
    host.SetFrameSeconds(frameSeconds);
    Press(KeyCode::J);
    while (test.Ball().FlightTime() < 30 && test.Ball().Body()->Velocity().Length() > 0) host.RunFrame();
    host.RunFor(0.1f);
    places.push_back(test.Ball().Body()->Position());
  }
  EXPECT_GT(places[0].x, 5);
  EXPECT_EQ(places[0], places[1]);
  const std::string log = platform::ReadText(scratch.path / "flight.txt");
  EXPECT_GT(std::ranges::count(log, '\n'), 50);
  EXPECT_TRUE(log.ends_with(" 0.11\n")) << log.substr(log.size() - 30);
}

TEST_F(PhysicsSandboxesTest, ARecordedKickArrivesInAShareOfTheTime) {
  auto& test = Load<PrecalculatedBallPhysicsTestController>(&LoadRecordedKickSandbox);
  test.ballTimescale = 2;
  Press(KeyCode::J);
  ASSERT_TRUE(test.Trajectory());
  EXPECT_NEAR(float(test.Trajectory()->size()), 31, 1);
  float nearest = 100;
  while (test.Ball().FlightTime() < 0.55f) {
    host.RunFrame();
    nearest = std::min(nearest, Distance(test.Ball().Body()->Position(), test.ballTarget));
  }
  EXPECT_LT(nearest, 1);
}

TEST_F(PhysicsSandboxesTest, ShotsAreAsFastAsTheirShooterAndHit) {
  auto& test = Load<ShootingTestController>(&LoadShootingSandbox);
  const auto speed = [&](const ShootingPowerStatSettings& stats, float power) {
    test.ShootWithPower(stats, power);
    return test.Ball().Body()->Velocity().Length();
  };
  EXPECT_LT(speed(test.minStatsSettings, 0.8f), speed(test.minStatsSettings, 1));
  EXPECT_NEAR(speed(test.maxStatsSettings, 10), test.maxStatsSettings.maxSpeed, 0.01f);
  EXPECT_LT(test.MeasureAccuracy(50).averageError, 0.1f);
}

}  // namespace
}  // namespace football
