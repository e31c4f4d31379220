#include <gmock/gmock.h>
#include <unistd.h>

#include <filesystem>

#include "platform/Services.h"
#include "tools/scenarios/Predicates.h"
#include "tools/scenarios/ScenarioEngineIntegrator.h"
#include "tools/scenarios/TestBuilder.h"

namespace football {
namespace {

using testing::ElementsAre;
using ResultValue = ScenarioTestDescriptor::ResultValue;

// What came of each option, in the order in which the options ended.
class Verdict final : public IntegrationTestPredicate {
 public:
  explicit Verdict(std::string name, bool holds = true) : name(std::move(name)), holds(holds) {}
  void Tick(FootballMatchContext&, Player*) override { ++ticks; }
  PredicateStatus Evaluate(FootballMatchContext&, Player*) override {
    return {holds, name + " after " + std::to_string(ticks) + " ticks"};
  }

 private:
  const std::string name;
  const bool holds;
  int32_t ticks = 0;
};

// Marks itself as finished in its third tick, and judges itself.
class ThreeTurns final : public ScriptedAIOption, public IntegrationTestPredicate {
 public:
  explicit ThreeTurns(int32_t turns = 3) : ScriptedAIOption(Unlimited, {}), turnsLeft(turns) { JudgeByItself(*this); }
  void GetCommands(ScriptedController&, PlayerCommandQueue&) override {
    if (--turnsLeft == 0) MarkAsFinished();
  }
  PredicateStatus Evaluate(FootballMatchContext&, Player*) override {
    return {turnsLeft == 0, turnsLeft == 0 ? "done" : "cut short"};
  }

 private:
  int32_t turnsLeft;
};

AIOption RunFor(float seconds, std::string name, bool holds = true) {
  return [=](AIOptionBuilder & src) -> auto& {
    return src.AbsoluteMoveToTheRight({}, SpeedCategory::Run, seconds, {std::make_shared<Verdict>(name, holds)});
  };
}

class Scenarios : public testing::Test {
 protected:
  ~Scenarios() override { std::filesystem::remove_all(folder); }

  using Script = std::function<TestBuilder&(AIOptionBuilder& src)>;

  // Plays one player with that script, for so long.
  ScenarioTestDescriptor Play(const Script& script, float duration, bool isDynamic = false) {
    ScenarioTestDescriptor test = {.scenarioDynamicBuilder = [&] {
      auto builder = TestBuilder::CreateBuilder();
      builder.AddPlayerToLeftTeam(9, DeploymentPosition::Norm(0, 0), e_PlayerRole::CF);
      auto src = builder.ScriptBegin(0, 9);
      script(src);
      isDynamic ? builder.SetDynamicDuration(duration) : builder.SetDuration(duration);
      return builder.Build();
    }};
    ScenarioEngineIntegrator::RunScenario(test);
    return test;
  }

  static std::vector<std::string> Messages(const ScenarioTestDescriptor& test) {
    std::vector<std::string> texts;
    for (const PredicateStatus& status : test.messages) texts.push_back(status.message);
    return texts;
  }

  const std::filesystem::path folder =
      std::filesystem::temp_directory_path() / ("scenarios-" + std::to_string(getpid()));
  platform::Services services{platform::FolderPaths::Under(platform::ShippedFolder(), folder)};
};

TEST_F(Scenarios, PlayOneOptionAfterTheOtherAndJudgeEachAtItsEnd) {
  const auto once = [](AIOptionBuilder & src) -> auto& {
    return src.Inject({RunFor(0.5f, "first"), RunFor(0, "turn"), RunFor(1, "last")}).ScriptEnd();
  };
  EXPECT_THAT(Messages(Play(once, 3)),
              ElementsAre("first after 29 ticks", "turn after 0 ticks", "last after 59 ticks"));
  EXPECT_THAT(Messages(Play(once, 1)), ElementsAre("first after 29 ticks", "turn after 0 ticks"));  // cut short

  const auto again = [](AIOptionBuilder & src) -> auto& { return src.Inject(RunFor(0.5f, "lap")).ScriptEnd(true); };
  EXPECT_EQ(Play(again, 1.9f).messages.size(), 3u);
}

TEST_F(Scenarios, FailWhenOneVerdictDoesAndOnlyThen) {
  const auto run = [](bool holds) {
    return [=](AIOptionBuilder & src) -> auto& {
      return src.Inject(RunFor(0.1f, "first", holds)).Inject(RunFor(0.1f, "second")).ScriptEnd();
    };
  };
  EXPECT_EQ(Play(run(true), 1).result, ResultValue::Success);
  EXPECT_EQ(Play(run(false), 1).result, ResultValue::Failure);
}

TEST_F(Scenarios, LetOptionsJudgeThemselvesEvenWhenTheyAreCutShort) {
  const auto turns = [](int32_t count) {
    return [=](AIOptionBuilder & src) -> auto& {
      return src.InjectScriptedOption(std::make_shared<ThreeTurns>(count)).ScriptEnd();
    };
  };
  EXPECT_THAT(Messages(Play(turns(3), 1)), ElementsAre("done"));
  EXPECT_THAT(Messages(Play(turns(300), 1)), ElementsAre("cut short"));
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
  EXPECT_EQ(ticksOf(true), 61);
  EXPECT_EQ(ticksOf(false), 301);
}

}  // namespace
}  // namespace football
