#include "football/diagnostics/MatchCollectors.h"

#include <gmock/gmock.h>

#include "football/tests/ThinkingMatch.h"
#include "football/views/DiagnosticSystemsHolder.h"
#include "platform/hosts/HeadlessHost.h"
#include "platform/scene/Scenes.h"

namespace football {
namespace {

using testing::ElementsAre;

TEST(MatchCollectors, GoOnOverManyMatches) {
  const auto usage = std::make_shared<AnimationUsageStatsCollector>();
  const auto speeds = std::make_shared<PassKickBallSpeedCollector>(),
             late = std::make_shared<PassKickBallSpeedCollector>();
  const auto play = [&] {
    ThinkingMatch thinking({.diagnosticSystems = {usage, speeds}});
    thinking.match.Update(3);
    late->Attach(thinking.match);
    thinking.context.eventHub->ReportPassEvent(
        {.fromPlayer = &thinking.Body(4), .toPlayer = &thinking.Body(5), .kickSpeed = 49.5f});
    thinking.match.Dispose();
  };
  play();
  const auto first = usage->GetReport();
  play();
  const auto both = usage->GetReport();
  EXPECT_EQ(both.numberOfCollectedTicks, 2 * first.numberOfCollectedTicks);
  EXPECT_GT(first.totalNumberOfUsedAnimations, 0);
  EXPECT_EQ(both.totalNumberOfUsedAnimations, 2 * first.totalNumberOfUsedAnimations);
  for (const auto& clip : first.usageList) EXPECT_LE(clip.numberOfUses, clip.totalDurationInTicks);
  EXPECT_THAT(speeds->GetReport().collectedSpeeds, testing::Contains(49.5f).Times(2));
  EXPECT_GE(speeds->GetReport().clusters[49].count, 2);
  EXPECT_THAT(late->GetReport().collectedSpeeds, ElementsAre(49.5f, 49.5f));
}

TEST(DiagnosticSystemsHolder, IsOneAndOutlivesItsScene) {
  platform::HeadlessHost host;
  platform::Scenes().Register("Empty", [] {});
  auto& first = platform::Scenes().Create("First").AddComponent<DiagnosticSystemsHolder>();
  EXPECT_TRUE(first.GetAllDiagnosticsSystems().empty());
  first.collectPassKickSpeedStats = true;
  EXPECT_THAT(first.GetAllDiagnosticsSystems(), ElementsAre(first.passKickBallSpeedCollector));

  platform::Scenes().Load("Empty");
  platform::Scenes().Create("Second").AddComponent<DiagnosticSystemsHolder>();
  host.RunFor(0.1f);
  EXPECT_EQ(DiagnosticSystemsHolder::Instance(), &first);
  EXPECT_EQ(platform::Scenes().Find("Second"), nullptr);
}

}  // namespace
}  // namespace football
