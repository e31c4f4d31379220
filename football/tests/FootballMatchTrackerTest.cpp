#include "football/diagnostics/FootballMatchTracker.h"

#include <gtest/gtest.h>

#include <filesystem>

#include "core/tests/LogRecorder.h"
#include "football/diagnostics/DebugService.h"
#include "football/match/DeploymentProviders.h"
#include "football/match/FootballMatch.h"
#include "platform/storage/File.h"

namespace football {
namespace {

TEST(FootballMatchTracker, WritesItsFileOnceWhenTheTimeIsUp) {
  const auto folder = std::filesystem::temp_directory_path() / ("ticks_" + std::to_string(getpid()));
  const auto path = folder / "below" / "run_5.txt";
  FootballMatch match(
      {.randomSeed = 5,
       .trackingConfig = FootballMatchTrackerConfig{.dumpFilePath = path.string(), .dumpDurationSeconds = 0.1f}});
  DIdidizudDefaultDeploymentProvider kickOff;
  FootballMatchTracker& tracker = *match.Initialize(StadiumSetupData::WithoutScene(), kickOff).matchTracker;
  int dumps = 0;
  tracker.AfterDumpData += [&dumps](FootballMatchTracker&) { ++dumps; };
  match.Update(0.1f);
  EXPECT_FALSE(std::filesystem::exists(path));
  match.Update(1);
  EXPECT_EQ(dumps, 1);
  EXPECT_EQ(tracker.data.tickDumpData.size(), 7u);
  const std::string text = platform::ReadText(path);
  EXPECT_TRUE(text.starts_with("Match seed=5\nBallAPICalls: 0\n"));
  EXPECT_NE(text.find("\n\nCurrent time: 0.100002\nBall: playerId=0 pos=float3(0f, 0f, 0f)\n\n"), std::string::npos)
      << text;
  std::filesystem::remove_all(folder);
}

TickDumpData SomeTick(int32_t ticks) {
  TickDumpData tick;
  tick.currentTime = {0.5f, TickDuration, ticks};
  tick.ball = {7, {1.5f, 0, -3.25f}, {1e-5f, 0, 12345678}};
  tick.players = {{.playerId = 7, .position = {0.1f, 0, 0}, .animationName = "jog"}};
  tick.players[0].commandDumpQueue = {{3, SpeedCategory::Run, {1, 0, 0}, e_FunctionType::Movement}};
  return tick;
}

TEST(FootballMatchTracker, FindsTheFirstTickInWhichTwoRunsDiffer) {
  FootballMatchTrackerData baseline;
  for (const int32_t tick : {0, 1, 2, 3}) baseline.tickDumpData.push_back(SomeTick(tick));
  // It went through a file.
  FootballMatchTrackerData current =
      FootballMatchTrackerJsonSerializer::Deserialize(FootballMatchTrackerJsonSerializer().Serialize(baseline, {}));
  EXPECT_TRUE(baseline.CompareWith(current).empty());

  current.tickDumpData.push_back(SomeTick(4));
  current.goalTracker.Inc();
  current.tickDumpData[2].players[0].commandDumpQueue[0].id = 4;
  current.tickDumpData[3].ball.position.x = 0;
  core::LogRecorder log;
  const auto differences = baseline.CompareWith(current);
  EXPECT_THAT(log.Take(), testing::Contains(testing::HasSubstr("Diff in command queue of player 7 at 0")));
  ASSERT_EQ(differences.size(), 3u);
  EXPECT_EQ(differences[0].title, "Tick length");
  EXPECT_EQ(differences[1].message, "Difference in counter value, baseline = 0, current = 1");
  EXPECT_EQ(differences[2].title, "Difference in tick 2");
  EXPECT_NE(differences[2].message.find("<color=red>\tcommand id=4 desiredVelocity=Run desiredDirection=float3(1f, 0f, "
                                        "0f) type=Movement</color>"),
            std::string::npos)
      << differences[2].message;
}

TEST(PlayerPanelText, ColoursItsLine) {
  EXPECT_EQ(DebugService::PlayerPanelText("Run", {1, 0.5f, 0}, 0).text, "<b><color=#FF8000>Run</color></b>");
}

}  // namespace
}  // namespace football
