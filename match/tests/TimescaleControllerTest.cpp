/*
 * Checks how competing slowdown requests settle on one timescale, and when a tackle's slowdown
 * lifts. One test walks a table of requests and withdrawals on the shared controller; the other
 * lets the stage's host run past the end of the effect.
 */
#include "match/scene/TimescaleController.h"

#include <gtest/gtest.h>

#include "match/tests/HighlightStage.h"

namespace match {
namespace {

using enum TimescaleMode;

struct TimescaleControllerTest : testing::Test {
  HighlightStage stage;
  TimescaleController& pace = *TimescaleController::Instance();
};

TEST_F(TimescaleControllerTest, FollowsTheFirstOfTheWantedModesUntilAllAreTakenBack) {
  // Handed over with each request, yet its 0.7 shows up only while GoalkeeperSlowdown leads; the
  // other modes in the table keep figures of their own.
  struct Slower final : ITimescaleDelegate {
    float TimescaleValue() const override { return 0.7f; }
  } keeping;
  struct Step {
    bool isSet;
    TimescaleMode mode;
    TimescaleMode expected;
    float timescale;
  };
  // The rows run in sequence on one controller, so each expectation depends on the requests still
  // open from the rows above.
  const Step steps[] = {
      {true, GoalkeeperSlowdown, GoalkeeperSlowdown, 0.7f},
      {true, AfterShotSlowdown, AfterShotSlowdown, 0.5f},
      {true, PassSlowdown, AfterShotSlowdown, 0.5f},
      {true, TackleSlowdown, TackleSlowdown, 0.15f},
      {true, TackleSlowdown, TackleSlowdown, 0.15f},
      {false, TackleSlowdown, TackleSlowdown, 0.15f},  // it was wanted twice
      {false, TackleSlowdown, AfterShotSlowdown, 0.5f},
      {false, SlingshotPause, AfterShotSlowdown, 0.5f},  // nobody wanted it
      {false, AfterShotSlowdown, PassSlowdown, 0.3f},
      {false, PassSlowdown, GoalkeeperSlowdown, 0.7f},
      {false, GoalkeeperSlowdown, Default, 1},
  };
  for (const Step& step : steps) {
    step.isSet ? pace.SetMode(step.mode, &keeping) : pace.ResetMode(step.mode);
    EXPECT_EQ(pace.CurrentSetMode(), step.expected);
    EXPECT_FLOAT_EQ(pace.CurrentTimeScale(), step.timescale);
  }
  TimescaleController::SlowDownGame();
  pace.SetMode(TackleSlowdown);
  // The slower game multiplies with the mode: 0.25 * 0.15 = 0.0375. Resetting the modes leaves the
  // 0.25 in force.
  EXPECT_FLOAT_EQ(pace.CurrentTimeScale(), 0.0375f);
  pace.ResetAllModes();
  EXPECT_FLOAT_EQ(pace.CurrentTimeScale(), 0.25f);
}

TEST_F(TimescaleControllerTest, SlowsDownForATackleInRealTime) {
  pace.StartTackleSlowdown();
  EXPECT_FLOAT_EQ(pace.CurrentTimeScale(), 0.15f);
  stage.game.host.RunFor(1.9f);
  EXPECT_FLOAT_EQ(pace.CurrentTimeScale(), 0.15f);
  // By now 2.1 seconds have run. Counted at the slowed rate of 0.15 it would be about 0.3, so a
  // timer on scaled time would still hold the slowdown.
  stage.game.host.RunFor(0.2f);
  EXPECT_FLOAT_EQ(pace.CurrentTimeScale(), 1);
}

}  // namespace
}  // namespace match
