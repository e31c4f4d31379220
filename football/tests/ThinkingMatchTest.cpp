#include "football/tests/ThinkingMatch.h"

#include <gtest/gtest.h>

#include "football/ai/strategies/PlayerBehaviourStrategy.h"

namespace football {
namespace {

TEST(ThinkingMatch, GoesBackToAnyTickAndPlaysOnTheSame) {
  ThinkingMatch thinking({.enableStateLoggingAndReplaying = true});
  thinking.match.Update(4);
  EXPECT_EQ(thinking.Errors(), "");
  for (int32_t id = 1; id < PlayersInTeam; ++id)
    thinking.AIPlayer(id).GetActiveStrategy().ForceDefensiveComponent(1.0f, {20}, 1.0f);

  InstrumentationSystem& instrumentation = thinking.match.Instrumentation();
  instrumentation.SetStateLoggingEnabled(false);
  const auto& ticks = instrumentation.PerTickData();
  for (const int32_t tick : {30, 200, 100, 25, 0})  // roles and marking change in some ticks only
    EXPECT_EQ(instrumentation.ReplayState(tick).HashValue(), ticks[size_t(tick) + 1].state.HashValue()) << tick;
}

}  // namespace
}  // namespace football
