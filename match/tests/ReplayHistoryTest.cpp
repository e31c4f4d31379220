#include "match/data/ReplayHistory.h"

#include <gtest/gtest.h>

#include "core/json/JsonMapper.h"
#include "match/data/MatchData.h"
#include "match/scenarios/MatchDirector.h"
#include "match/tests/MatchWorld.h"

namespace match {
namespace {

TEST(ReplayData, GivesTheInputsBackInTheirOrder) {
  PassInputData lob, pass;
  lob.isLofted = true;
  pass.position = {3, 0, 4};
  MovementInputData run;
  run.trajectory = {{1, 0, 2}};
  run.speed = SpeedCategory::Run;
  ReplayData replay;
  replay.AddInput(lob);
  replay.AddInput(run);
  replay.AddInput(pass);

  const auto copy = core::QvJsonMapper::ToObject<ReplayData>(core::QvJsonMapper::ToJson(replay));
  EXPECT_EQ(copy.GetNextInput(0)->ToString(), lob.ToString());
  EXPECT_EQ(copy.GetNextInput(1)->ToString(), run.ToString());
  EXPECT_EQ(copy.GetNextInput(2)->ToString(), pass.ToString());
  EXPECT_ANY_THROW(copy.GetNextInput(3));
}

TEST(ReplayHistory, HasSomethingToReplay) {
  const MatchWorld world;
  const ReplayData shipped = ReplayHistory::I().history.at(0);
  for (size_t i = 0; i < shipped.inputOrder.size(); ++i) EXPECT_TRUE(shipped.GetNextInput(int32_t(i)));
  const auto data = MatchDirector::CreateHighlightDataForReplay(shipped, SquadFormation::F442, SquadFormation::F442);
  ASSERT_EQ(data.highlights.size(), 4u);
  EXPECT_TRUE(data.highlights[3]->highlightScenario);

  for (int32_t i = 0; i < 3; ++i) ReplayHistory::I().CreateReplayData({.randomSeed = i}, {});
  ReplayHistory::SaveLastReplaysToHistory(2);
  ReplayHistory::SaveReplaysToHistory(ReplayHistory::GetRecentReplaysJson());
  std::vector<int32_t> seeds;
  for (const auto& replay : ReplayHistory::I().history) seeds.push_back(replay.randomSeed);
  EXPECT_EQ(seeds, (std::vector{shipped.randomSeed, 1, 2, 0, 1, 2}));
}

TEST(ReplayHistory, DoesNotGrowWithoutEnd) {
  const MatchWorld world;
  ReplayHistory& replays = ReplayHistory::I();
  for (int32_t i = 0; i < 1000; ++i) replays.CreateReplayData({.randomSeed = i}, {});
  EXPECT_EQ(replays.CurrentReplay().randomSeed, 999);
  EXPECT_LT(replays.recentReplays.size(), 100);
}

}  // namespace
}  // namespace match
