#include <gtest/gtest.h>

#include "match/events/EventBus.h"
#include "match/matchtests/PassingTest.h"
#include "match/matchtests/TestHighlightContext.h"
#include "match/tests/HighlightStage.h"

namespace match {
namespace {

// Runs it to its end, and says where its players stand then.
std::vector<Vector3> Play(HighlightStage& stage, const std::shared_ptr<MatchTest>& test) {
  constexpr int MaxFrames = 64 * 60;
  struct Driver {
    void OnFreeze() { test->ApplyUserInput(); }
    std::shared_ptr<MatchTest> test;
  } driver{test};
  EventBus::I().OnFreezeTimeStart += {&driver, &Driver::OnFreeze};
  const auto context = std::make_shared<TestHighlightContext>(test);
  context->Initialize();
  auto routine = core::HostraProxy::StartFrameRoutine(test->RunTest());
  for (int i = 0; i < MaxFrames && !test->isFinished; ++i) {
    stage.game.Frame();
    context->Tick(1 / 64.0f);
    test->Tick();
  }
  EXPECT_TRUE(test->isFinished);
  std::vector<Vector3> places;
  for (const auto& player : test->GetAttackingPlayers()) places.push_back(context->GetPlayerPosition(player.playerId));
  EventBus::I().OnFreezeTimeStart -= {&driver, &Driver::OnFreeze};
  context->Dispose();
  return places;
}

TEST(MatchTests, RunAsTheyAreWritten) {
  HighlightStage stage;
  const auto& tests = MovementTests::I().tests;
  ASSERT_FALSE(tests.empty());
  for (const auto& test : tests) {
    const Vector3 place = Play(stage, test).at(0);
    EXPECT_GT(Distance(place, test->playerDeployment.position), 5) << test->seed;
    EXPECT_EQ(Play(stage, test).at(0), place) << "another time";
  }
}

TEST(MatchTests, PassToWhoRunsIntoSpace) {
  HighlightStage stage;
  const auto tests = PassingTests::I().generators.at("Into space").GenerateTests();
  ASSERT_EQ(tests.size(), 2u);
  for (const auto& test : tests) EXPECT_GT(Play(stage, test).at(1).x, 14);
}

}  // namespace
}  // namespace match
