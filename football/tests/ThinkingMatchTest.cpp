#include "football/tests/ThinkingMatch.h"

#include <gtest/gtest.h>

#include "core/json/JsonMapper.h"
#include "football/ai/strategies/PlayerBehaviourStrategy.h"
#include "football/ball/BallAuthority.h"
#include "football/match/JsonSerializationStreamWriter.h"
#include "platform/input/Input.h"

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

TEST(ThinkingMatch, NeedsNoOpponents) {
  struct OneTeam final : PitchDeploymentProvider {
    explicit OneTeam(int32_t missing) : missing(missing) {}
    PitchDeploymentData BuildDeploymentData(FootballMatchContext& match) override {
      PitchDeploymentData data = DIdidizudDefaultDeploymentProvider().BuildDeploymentData(match);
      for (int32_t i = 0; i < PlayersInTeam; ++i) data.players[size_t(missing * PlayersInTeam + i)].isDisabled = true;
      return data;
    }
    int32_t missing;
  };
  for (const int32_t missing : {0, 1}) {
    OneTeam beginning(missing);
    ThinkingMatch thinking({}, &beginning);
    thinking.match.Update(5);
    EXPECT_EQ(thinking.Errors(), "") << missing;
  }
}

// A beginning, and who plays on from there.
struct Situation {
  const char* name;
  std::shared_ptr<PitchDeploymentProvider> beginning = std::make_shared<DIdidizudDefaultDeploymentProvider>();
  bool isRigged = false;
  bool hasUser = false;
};

struct RecordedMatch : testing::TestWithParam<Situation> {
  RecordedMatch() {
    settings.enableHumanGamer = GetParam().hasUser;
    if (!GetParam().isRigged) return;
    settings.enableDefaultRigging = RiggingType::DefaultRigging;
    settings.riggMinHighlightLenght = 0.5f;
  }

  FootballMatchConfig Config(bool logs) const {
    return {.randomSeed = 3, .proxyAiSettings = &settings, .input = &input, .enableStateLoggingAndReplaying = logs};
  }
  // The user runs about and loses the ball, so that he gets another player.
  void Play(ThinkingMatch& thinking) {
    const int32_t tick = thinking.context.CurrentTime().ticks;
    input.Post(platform::InputState::PadAxisChange{1, tick / 50 % 2 ? 1.0f : -1.0f});
    input.BeginFrame();
    thinking.match.Tick();
    if (GetParam().hasUser && tick == 60)
      thinking.context.ballAuthority->ReleaseTheBall(thinking.Body(9).AnimationController());
  }

  ProxyAiSettings settings = ShippedAIAssets().DefaultProxyAiSettings();
  platform::InputState input;
};

// Whatever isn't in the records of a tick is different in another match, and in another tick.
TEST_P(RecordedMatch, GoesOnInAnotherMatchFromAnyOfItsTicks) {
  ThinkingMatch recorded(Config(true), GetParam().beginning.get());
  for (int tick = 0; tick < 420; ++tick) Play(recorded);
  EXPECT_EQ(recorded.Errors(), "");
  const auto& ticks = recorded.match.Instrumentation().PerTickData();

  ThinkingMatch other(Config(false), GetParam().beginning.get());
  const InstrumentationSystem& instrumentation = other.match.Instrumentation();
  const TickState state(other.match.Instrumentation().StateCollector().GetCollectedData().states);
  const size_t count = ticks.size() - 1;
  for (size_t i = 0; i < count; ++i) {
    const size_t tick = i * 97 % count;
    ticks[tick].state.ApplyTo(state, other.context);
    Play(other);
    ASSERT_EQ(instrumentation.CollectCurrentState().HashValue(), ticks[tick + 1].state.HashValue()) << tick;
  }
}

INSTANTIATE_TEST_SUITE_P(
    Situations, RecordedMatch,
    testing::Values(Situation{"Corner", std::make_shared<CornerKickDeploymentProvider>(CornerID::LeftClose)},
                    Situation{"FreeKick", std::make_shared<FreeKickDeploymentProvider>(false, true)},
                    Situation{.name = "Rigged", .isRigged = true}, Situation{.name = "User", .hasUser = true}),
    [](const auto& situation) { return situation.param.name; });

TEST(ThinkingMatch, ShowsItsWholeStateAsText) {
  ThinkingMatch thinking;
  thinking.match.Update(1);
  const auto state =
      core::JsonMapper::ToObject(ToJson(thinking.match.Instrumentation().StateCollector().GetCollectedData()));
  EXPECT_EQ(state["HumanTeam"]["Team"]["DesignatedTeamPossessionPlayer"]["Id"].GetInt(),
            thinking.AI().GetTeam(0).DesignatedTeamPossessionPlayer().Id().id);
}

}  // namespace
}  // namespace football
