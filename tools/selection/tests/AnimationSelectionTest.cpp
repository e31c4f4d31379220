/*
 * Checks the analysers with the real library of clips: that numbers and questions lead to each
 * other, that snapshots survive being written and read, and that each clip can be chosen. The
 * fixture builds a new manager for each test, so no test sees the state of another.
 */
#include <gtest/gtest.h>

#include "football/animation/AnimationEngineResources.h"
#include "platform/storage/TemporaryFolder.h"
#include "tools/scenarios/tests/ScenarioWorld.h"
#include "tools/selection/AnimationSelectionLookupManager.h"

namespace football {
namespace {

class AnimationSelectionTest : public ScenarioWorld {
 protected:
  const AnimationSelectionAnalyzer& Analyzer(std::string_view name) const {
    for (const auto& analyzer : manager.Analyzers())
      if (analyzer->Name() == name) return *analyzer;
    throw base::Exception("No such analyser");
  }

  const AnimationSelectionLookupManager manager{AnimationEngineResources::I().Library()};
};

TEST_F(AnimationSelectionTest, FindsTheNumberOfEachQuestion) {
  for (const auto& analyzer : manager.Analyzers()) {
    auto parameters = analyzer->InitialParameters();
    // Steps so that at most 5000 questions are tried for each analyser: 12000 questions give a
    // step of 1 + 2 = 3 and 4000 tries, while fewer than 5000 are all tried.
    for (int32_t i = 0; i < analyzer->TotalItems(); i += 1 + analyzer->TotalItems() / 5000) {
      const auto& state = analyzer->SetValues(i, parameters);
      ASSERT_EQ(analyzer->GetResultIndex(state, parameters), i) << analyzer->Name();
    }
  }
}

TEST_F(AnimationSelectionTest, RoundsToItsGridAndRefusesWhatLiesOutside) {
  const AnimationSelectionAnalyzer& tackle = Analyzer("Tackle");
  const auto& state = manager.AllAnimationStates().sorted.front();
  // The first state and the first type both have index 0, so the result is the index of the
  // orientation alone.
  const auto indexOf = [&](float orientation) {
    return tackle.GetResultIndex(state,
                                 {.orientation = orientation, .ballContactType = BallContactType::StandingTackle});
  };
  EXPECT_EQ(indexOf(-180), 0);
  EXPECT_EQ(indexOf(2.5f), 36);
  EXPECT_EQ(indexOf(180), 72);
  EXPECT_ANY_THROW(indexOf(183));
  auto unknown = state;
  // No clip ends in this direction, so the state is in no list and has no number.
  unknown.animationStateDescriptor.direction = 17;
  EXPECT_ANY_THROW(tackle.GetResultIndex(unknown, {}));
}

TEST_F(AnimationSelectionTest, ComparesWhatSelectorsChooseWithABaseline) {
  const AnimationSelectionAnalyzer& celebration = Analyzer("Celebration");
  const auto now = AnimationSelectionLookupManager::Analyze(celebration);
  ASSERT_EQ(now.ResultCount(), manager.LocomotionStates().sorted.size());

  const platform::TemporaryFolder folder;
  now.WriteBaselineReport(folder.path / "new" / "baseline.json");
  const auto baseline = AnimationSelectionSnapshot::ReadBaselineReport(folder.path / "new" / "baseline.json");
  EXPECT_EQ(FormatDifferences(celebration, baseline, now), "");

  // Answers each question with no clip, so wherever the baseline has a clip there is an exchange
  // for None.
  AnimationSelectionSnapshot changed(celebration);
  for (size_t i = 0; i < now.ResultCount(); ++i) changed.AddNext(nullptr);
  EXPECT_THAT(FormatDifferences(celebration, baseline, changed), testing::HasSubstr("times None instead of "));
  // Both analysers use the same list of states; it is the additional parameter of Block that sets
  // them apart.
  EXPECT_FALSE(AnimationSelectionLookupManager::Analyze(Analyzer("Block")).Matches(now));
}

TEST_F(AnimationSelectionTest, SomebodyCanChooseEachClip) {
  EXPECT_THAT(manager.FindClipsThatNobodyChooses(), testing::IsEmpty());
}

}  // namespace
}  // namespace football
