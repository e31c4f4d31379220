#include "football/ai/AIAssets.h"
#include "football/match/FootballMatchConfig.h"
#include "football/match/FootballMatchContext.h"
#include "football/match/FormationData.h"
#include "tools/scenarios/IntegrationTestEngineDeploymentProvider.h"
#include "tools/scenarios/MatchSetup.h"
#include "tools/scenarios/ScenarioAssertBuilder.h"
#include "tools/scenarios/tests/ScenarioWorld.h"

namespace football {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;
using ResultValue = ScenarioTestDescriptor::ResultValue;

// Says how long it watched.
class Verdict final : public IntegrationTestPredicate {
 public:
  explicit Verdict(std::string name, bool holds = true) : name(std::move(name)), holds(holds) {}
  // Counted here and read in Evaluate, so the message shows for how long the option was watched up
  // to its judgement.
  void Tick(FootballMatchContext&, Player*) override { ++ticks; }
  PredicateStatus Evaluate(FootballMatchContext&, Player*) override {
    return {holds, name + " after " + std::to_string(ticks) + " ticks"};
  }

 private:
  const std::string name;
  const bool holds;
  int32_t ticks = 0;
};

// Ends by itself after some ticks, and judges whether it came to that.
class Turns final : public ScriptedAIOption, public IntegrationTestPredicate {
 public:
  // Has no time limit and no predicates from outside. It registers itself as its own judge, so its
  // end and its verdict both depend on turnsLeft.
  explicit Turns(int32_t count) : ScriptedAIOption(Unlimited, {}), turnsLeft(count) { JudgeByItself(*this); }
  void GetCommands(ScriptedController&, PlayerCommandQueue&) override {
    if (--turnsLeft == 0) MarkAsFinished();
  }
  // Holds only if the count came down to exactly zero; if the scene stops earlier, turnsLeft is
  // still above it.
  PredicateStatus Evaluate(FootballMatchContext&, Player*) override {
    return {turnsLeft == 0, turnsLeft == 0 ? "done" : "cut short"};
  }

 private:
  int32_t turnsLeft;
};

// The Verdict is made inside the lambda, so a script that is played twice gets a new one each
// time, with its ticks back at 0.
AIOption RunFor(float seconds, std::string name, bool holds = true) {
  return [=](AIOptionBuilder& src) {
    src.AbsoluteMoveToTheRight({}, SpeedCategory::Run, seconds, {std::make_shared<Verdict>(name, holds)});
  };
}

class Scenarios : public ScenarioWorld {};

TEST_F(Scenarios, PlayOneOptionAfterTheOtherAndJudgeEachAtItsEnd) {
  const AIOption once = [](AIOptionBuilder& src) {
    src.Inject({RunFor(0.5f, "first"), RunFor(0, "turn"), RunFor(1, "last")}).ScriptEnd();
  };
  // Half a second is 30 ticks, of which the verdict sees 29, and a full second gives 59 in the
  // same way. The option of 0 seconds is never ticked but still has its turn and its verdict.
  EXPECT_THAT(Messages(Play(once, 3)),
              ElementsAre("first after 29 ticks", "turn after 0 ticks", "last after 59 ticks"));
  // The first option takes half of the one second, so the last has too little time left. It isn't
  // judged at all, rather than judged as failed.
  EXPECT_THAT(Messages(Play(once, 1)), ElementsAre("first after 29 ticks", "turn after 0 ticks"));  // cut short

  // Laps end at about 0.5, 1 and 1.5 seconds. The fourth would need 2, so 1.9 leaves three
  // messages.
  const AIOption again = [](AIOptionBuilder& src) { src.Inject(RunFor(0.5f, "lap")).ScriptEnd(true); };
  EXPECT_EQ(Play(again, 1.9f).messages.size(), 3u);
}

TEST_F(Scenarios, FailWhenOneVerdictDoesAndOnlyThen) {
  const auto result = [](bool holds) {
    return Play(
               [=](AIOptionBuilder& src) {
                 // The doubtful verdict comes first, so a good one after it must not cover up the
                 // failure.
                 src.Inject(RunFor(0.1f, "first", holds)).Inject(RunFor(0.1f, "second")).ScriptEnd();
               },
               1)
        .result;
  };
  EXPECT_EQ(result(true), ResultValue::Success);
  EXPECT_EQ(result(false), ResultValue::Failure);
}

TEST_F(Scenarios, LetOptionsJudgeThemselvesEvenWhenTheyAreCutShort) {
  const auto messages = [](int32_t turns) {
    const AIOption script = [=](AIOptionBuilder& src) {
      src.InjectScriptedOption(std::make_shared<Turns>(turns)).ScriptEnd();
    };
    return Messages(Play(script, 1));
  };
  EXPECT_THAT(messages(3), ElementsAre("done"));
  // 300 turns would take 5 seconds, but the scene stops after 1. Unlike the verdicts above, an
  // option that judges itself is still heard then.
  EXPECT_THAT(messages(300), ElementsAre("cut short"));
}

TEST_F(Scenarios, EndWithTheirScriptsWhereTheirDurationIsDynamic) {
  struct Watch final : DiagnosticSystem {
    void OnAfterTickUpdate() override { ++ticks; }
    int32_t ticks = 0;
  };
  const auto ticksOf = [](bool isDynamic) {
    ScenarioTestDescriptor test = {.scenarioDynamicBuilder = [=] {
      auto builder = TestBuilder::CreateBuilder();
      builder.AddPlayerToLeftTeam(9, DeploymentPosition::Norm(0, 0), e_PlayerRole::CF)
          .ScriptBegin(0, 9)
          .BeIdle(1)
          .ScriptEnd();
      return (isDynamic ? builder.SetDynamicDuration(5) : builder.SetDuration(5)).Build();
    }};
    const auto watch = std::make_shared<Watch>();
    ScenarioEngineIntegrator::RunScenario(test, {watch});
    return watch->ticks;
  };
  // One tick more than the seconds make: 1 * 60 + 1 for the script of one second, and 5 * 60 + 1
  // where the duration is fixed and the script's end doesn't matter.
  EXPECT_EQ(ticksOf(true), 61);
  EXPECT_EQ(ticksOf(false), 301);
}

// Each check against a player who does what it wants, and one who doesn't.
TEST_F(Scenarios, TellGoodFromBad) {
  const auto center = DeploymentPosition::Abs(0, 6);  // he runs to the right, so he passes below it
  // The assert keeps its centre at z = 6 while the circle he runs is moved. Around z = 9 he is 3
  // off, so a round path alone isn't enough.
  const auto circle = [=](Vector3 point) -> AIOption {
    const auto asserts = ScenarioAssertBuilder().AssertPlayerRunningInCircles({9}, center, 2).Done();
    return [=](AIOptionBuilder& src) {
      src.MoveInCircle(DeploymentPosition::Abs(point), false, SpeedCategory::Run, {}, 18, asserts);
    };
  };
  const auto speed = [](SpeedCategory category) -> AIOption {
    const auto asserts = ScenarioAssertBuilder().AssertAvgSpeed({9}, 2, 4, PlayerStatsModel().runSpeed, 0.2f).Done();
    return [=](AIOptionBuilder& src) { src.AbsoluteMoveToTheRight({}, category, 5, asserts); };
  };
  const auto stable = [](SpeedCategory category) -> AIOption {
    const auto asserts = ScenarioAssertBuilder().AssertPlayerAtStablePosition({9}, 2, 1, 0.9f).Done();
    return [=](AIOptionBuilder& src) { src.AbsoluteMoveToTheRight({}, category, 5, asserts); };
  };
  // The point lies straight down, at 180 degrees. -179.5 is only half a degree from that, across
  // the change of sign, while 178 is 2 degrees away and must fail.
  const auto facing = [](float orientation) -> AIOption {
    return [=](AIOptionBuilder& src) {
      src.MoveToPoint({}, 2, {0, 0, -10}, false).AssertPlayerOrientation(orientation);
    };
  };
  // Adds no assert: the verdict comes from the move itself, which fails if its time is up while
  // the animation is still in a transition, as after 0.3 seconds.
  const auto steady = [](float seconds) -> AIOption {
    return [=](AIOptionBuilder& src) { src.MoveWithLookDirection({1, 0, 0}, {1, 0, 0}, SpeedCategory::Run, seconds); };
  };

  struct Case {
    AIOption good;
    AIOption bad;
    std::string_view fault;
  };
  for (const Case& test :
       {Case{circle({0, 0, 6}), circle({0, 0, 9}), "deviation from a perfect circle is too high"},
        {speed(SpeedCategory::Run), speed(SpeedCategory::Jog), "Expected avg speed not met for player 9"},
        {stable(SpeedCategory::Stop), stable(SpeedCategory::Walk), "not standing near a stable position"},
        {facing(-179.5f), facing(178), "Requested orientation=178"},
        {steady(2), steady(0.3f), "still in animation with transitions"}}) {
    const auto play = [](const AIOption& option) {
      // 20 seconds are enough for the longest option, the circle of 18, to reach its end and be
      // judged.
      return Play([=](AIOptionBuilder& src) { src.Inject(option).ScriptEnd(); }, 20);
    };
    EXPECT_EQ(play(test.good).result, ResultValue::Success) << test.fault;
    const ScenarioTestDescriptor bad = play(test.bad);
    EXPECT_EQ(bad.result, ResultValue::Failure) << test.fault;
    // The text of the fault is checked too, so that a bad player can't fail for some other reason
    // unnoticed.
    EXPECT_THAT(Messages(bad), testing::Contains(HasSubstr(test.fault)));
  }
}

TEST_F(Scenarios, PutPlayersWhereTheyAreWanted) {
  // A function and not a builder, so that each misuse below starts from a fresh one.
  const auto builder = [] {
    return TestBuilder::CreateBuilder()
        .AddPlayerToLeftTeam(4, DeploymentPosition::Norm(0.5f, 0.5f), e_PlayerRole::CB, true)
        .AddPlayerToRightTeam(2, DeploymentPosition::Abs(1, 2), e_PlayerRole::LB, true, -90)
        .AddPlayerToLeftTeam(11, DeploymentPosition::Norm(0, 0), e_PlayerRole::CF)  // there is no such player
        .SetBallPosition(Vector3{0.5f, 3, 0.2f});
  };
  // The match only points to the config, so the config must live at least as long.
  const FootballMatchConfig config;
  FootballMatchContext match;
  match.config = &config;
  const auto data = IntegrationTestEngineDeploymentProvider(builder().Build()).BuildDeploymentData(match);
  EXPECT_TRUE(data.IsValid());
  // The ball was given in shares of the half pitch: 0.5 * 52.5 = 26.25 and 0.2 * 34 = 6.8.
  EXPECT_EQ(data.ball.Get({}), Vector3(26.25f, 0, 6.8f));  // without the height
  EXPECT_TRUE(data.aiTeamHasTheBall);                      // of two who have it, the right one
  EXPECT_EQ(data.playerWithTheBallInTeamIndex, 2);
  // Match ids count on through the teams: 13 is 11 + 2, player 2 on the right. The left player 11
  // must not turn up as match id 11, which is the first on the right.
  for (int32_t id = 0; id < PlayersInMatch; ++id) EXPECT_EQ(data.players[PlayerId{id}].isDisabled, id != 4 && id != 13);
  EXPECT_EQ(data.players[PlayerId{13}].initialOrientation, -90);
  EXPECT_EQ(data.players[PlayerId{13}].formationPositionData.position,
            FormationData::GetDefaultRolePosition(e_PlayerRole::LB));

  // Three misuses, each with its exception: a script for a player outside the team, an assert
  // before there is an option to judge, and an empty list of options.
  EXPECT_THROW(builder().ScriptBegin(0, 11), base::ArgumentOutOfRangeException);
  EXPECT_THROW(builder().ScriptBegin(0, 4).AssertPlayerOrientation(0), base::InvalidOperationException);
  EXPECT_THROW(builder().ScriptBegin(0, 4).Inject(std::vector<AIOption>()), base::ArgumentOutOfRangeException);
}

TEST_F(Scenarios, SteerOnlyTheMatchesThatAreToBeSteered) {
  const AIDifficulty difficulty;
  // Both sides get the same difficulty, so the difference looked at below comes from the kind of
  // config and not from uneven teams.
  const FootballMatchConfig rigged = CreateRiggingMatchConfig(1, difficulty, difficulty);
  const FootballMatchConfig plain = CreateDefaultMatchConfig(1);
  EXPECT_EQ(rigged.proxyAiSettings->enableDefaultRigging, RiggingType::DefaultRigging);
  EXPECT_EQ(plain.proxyAiSettings->enableDefaultRigging, RiggingType::NoRigging);
}

}  // namespace
}  // namespace football
