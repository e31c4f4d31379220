/*
 * Checks how situations are named, multiplied by their parameters, run in separate processes and
 * reported. The last test makes some of its situations fail on purpose, by a wrong assert, an
 * exception and a killed process, and follows them from their outcomes to the summary and the XML.
 */
#include "tools/scenarios/ScenarioRuns.h"

#include "platform/xml/XmlNode.h"
#include "tools/scenarios/tests/ScenarioWorld.h"

namespace football {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;
using Outcome = ScenarioRun::Outcome;

TEST(ScenarioCatalogue, NamesSituationsForPeople) {
  // The second and third names pin down what the plain rule does with neighbouring capitals and
  // with a value in brackets.
  for (const auto& [method, name] : {std::pair{"PassShortForward", "Pass short forward"},
                                     {"AIPass", "a iPass"},
                                     {"Test [side=Left]", "Test [side= left]"}})
    EXPECT_EQ(ScenarioTestDescriptor::CreateName(method), name);
}

TEST(ScenarioCatalogue, HoldsEachCombinationOfParameters) {
  std::vector<ScenarioTestDescriptor> catalogue;
  std::vector<std::vector<int32_t>> built;
  // The builder only notes the values it is given; it can return no scene because none is played
  // here.
  TestBatch(catalogue, "Batch").Add("Kick", {{"angle", {0, 90, 180}}, {"distance", {2, 10}}}, [&](auto values) {
    built.push_back({values.begin(), values.end()});
    return nullptr;
  });
  ASSERT_EQ(catalogue.size(), 6u);
  // The first parameter changes fastest. Index 4 of 3 angles and 2 distances is angle 4 % 3 = 1,
  // which is 90, and distance 4 / 3 = 1, which is 10.
  EXPECT_EQ(catalogue[4].FullName(), "Integration Tests/Batch/Kick [angle=90, distance=10]");
  for (const auto& test : catalogue) test.scenarioDynamicBuilder();
  EXPECT_THAT(built, ElementsAre(ElementsAre(0, 2), ElementsAre(90, 2), ElementsAre(180, 2), ElementsAre(0, 10),
                                 ElementsAre(90, 10), ElementsAre(180, 10)));
}

class ScenarioRuns : public ScenarioWorld {};

TEST_F(ScenarioRuns, GoOnWhenASituationCrashesOrThrows) {
  std::vector<ScenarioTestDescriptor> tests;
  const auto add = [&](std::string name, const AIOption& script) {
    tests.push_back(Describe(script, 0.5f));
    tests.back().path = "Batch";
    tests.back().name = std::move(name);
  };
  add("good",
      [](AIOptionBuilder& src) { src.MoveUp(SpeedCategory::Run, 0.1f).AssertPlayerOrientation(0).ScriptEnd(); });
  add("bad", [](AIOptionBuilder& src) { src.MoveUp(SpeedCategory::Run, 0.1f).AssertPlayerOrientation(9).ScriptEnd(); });
  // Has no check, so it must come out as watched and not as passed.
  add("watched", [](AIOptionBuilder& src) { src.BeIdle().ScriptEnd(); });
  add("throws", [](AIOptionBuilder&) { throw base::Exception("Nobody <here>"); });
  // SIGKILL can't be caught, so this ends the process at once, like a real crash. It is survivable
  // only because the situation runs in a process other than the test's.
  add("crashes", [](AIOptionBuilder&) { ::kill(::getpid(), SIGKILL); });

  const auto runs = RunInProcesses(tests, 3, [](const ScenarioRun&) {});
  std::vector<Outcome> outcomes;
  for (const ScenarioRun& run : runs) outcomes.push_back(run.GetOutcome());
  using enum Outcome;
  // The outcomes come in the order of the tests, whichever process is done first.
  EXPECT_THAT(outcomes, ElementsAre(Passed, Failed, OnlyWatched, Failed, Failed));
  EXPECT_THAT(Messages(runs[3].test), ElementsAre("Nobody <here>"));
  EXPECT_THAT(Messages(runs[4].test), ElementsAre("The process crashed: Killed"));
  EXPECT_THAT(Summarise(runs), HasSubstr("1 passed, 3 failed"));

  const auto report = platform::XmlNode::Parse(ToJUnitXml(runs));
  const platform::XmlNode& suite = *report->RootElement()->Children().at(1);
  EXPECT_EQ(suite.Attribute("failures"), "3");
  // The message contains a < that must be escaped, or the report couldn't be parsed as XML.
  EXPECT_THAT(suite.ToText(), HasSubstr("Nobody &lt;here"));
}

}  // namespace
}  // namespace football
