#include "tools/stats/StatsEditorController.h"

#include <gtest/gtest.h>

#include "core/tests/TestWorld.h"
#include "platform/storage/TemporaryFolder.h"

namespace tools {
namespace {

TEST(StatsEditorControllerTest, KeepsWhatWasChanged) {
  const platform::TemporaryFolder folder;
  const core::TestWorld world;
  {
    StatsEditorController stats(folder / "stats.json");
    EXPECT_EQ(stats.GetTeamOverallStat(0), 0.5f);
    stats.RandomizeStatsForPlayer(0, 3, 0.8f, 0.2f);
    stats.SetStatToAllPlayers(0, 3);
    stats.GetPlayerStats(1, 0).speed = 1;
    stats.SaveStatsToStorage();
    EXPECT_GE(stats.GetPlayerOverallStat(0, 3), 0.2f);
    EXPECT_LE(stats.GetPlayerOverallStat(0, 3), 0.8f);
  }
  StatsEditorController stats(folder / "stats.json");
  EXPECT_NE(stats.GetPlayerOverallStat(0, 10), 0.5f);
  EXPECT_EQ(stats.GetPlayerOverallStat(0, 10), stats.GetPlayerOverallStat(0, 3));
  EXPECT_EQ(stats.GetPlayerStats(1, 0).speed, 1);
}

}  // namespace
}  // namespace tools
