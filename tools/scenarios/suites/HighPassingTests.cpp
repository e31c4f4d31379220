/*
 * Checks passes to a receiver who is on the move, and one plain high pass between two players. The
 * first kind goes through a shared helper: player 9 passes to 8, who has a script of his own to
 * set out, and the test demands a successful pass between them. Only the places and the pass type
 * vary, so a ground pass can be tried in the same crossing scene as the high ones.
 */
#include "tools/scenarios/ScenarioAssertBuilder.h"
#include "tools/scenarios/suites/PassingScene.h"
#include "tools/scenarios/suites/Suites.h"

// Passes through the air, and crosses.
namespace football {
namespace {

std::shared_ptr<IntegrationTest> PassTo(Vector2 receiver, Vector2 passer, PassType type) {
  const AIOption passing = [=](AIOptionBuilder& src) { src.BeIdle(0).SchedulePassTo({8}, type); };
  const AIOption setOut = [](AIOptionBuilder& src) { src.BeIdle(0).AbsoluteMoveToTheLeft({}); };
  return PassingSceneFacingReceiver({.position = passer, .script = passing}, {receiver, -90, setOut})
      .AddScenarioAsserts(ScenarioAssertBuilder().AssertPassSuccess(1, {9}, {8}).Done())
      .SetDynamicDuration(10)
      .Build();
}

std::shared_ptr<IntegrationTest> SimpleHighPass() {
  // Asserts that one pass was made in the five seconds, not that it arrived, which makes it a
  // weaker check than the one in PassTo.
  return TestBuilder::CreateBuilder()
      .CreateBallAtTheCenter()
      .AddPlayerToLeftTeam(8, DeploymentPosition::Norm(0, 0), e_PlayerRole::CM, true, 90)
      .AddPlayerToLeftTeam(9, DeploymentPosition::Norm(0.5f, 0), e_PlayerRole::CM, false, 90)
      .AddGkToLeftTeam()
      .AddGkToRightTeam()
      .ScriptBegin(0, 8)
      .SchedulePassTo({9}, PassType::HighPass, 1)
      .ScriptEnd()
      .SetDuration(5)
      .AddScenarioAsserts(ScenarioAssertBuilder().AssertNumberOfAllPasses(1).Done())
      .Build();
}

}  // namespace

void AddHighPassingTests(ScenarioCatalogue& catalogue) {
  using enum PassType;
  constexpr Vector2 Wing = {45, 30};
  constexpr Vector2 Middle = {45, 0};

  TestBatch batch(catalogue, "Passing Tests/High Passing Tests");
  // This pass is 25 long, from 15 along one axis and 20 along the other; the crosses below go 30
  // straight across.
  batch.Add("HighPass0", [] { return PassTo({15, 20}, {0, 0}, HighPass); });
  batch.Add("HighCross0", [] { return PassTo(Middle, Wing, HighPass); });
  batch.Add("HighCrossInDirection", [] { return PassTo(Middle, Wing, HighPassInDirection); });
  batch.Add("GroundCross0", [] { return PassTo(Middle, Wing, ShortPass); });

  TestBatch(catalogue, "PassingHighPasses", {.useForAutomatedTesting = false}).Add("SimpleHighPass", &SimpleHighPass);
}

}  // namespace football
