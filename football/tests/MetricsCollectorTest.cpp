#include "football/diagnostics/MetricsCollector.h"

#include <gmock/gmock.h>

#include "football/animation/FootballerAnimationCommandGenerator.h"
#include "football/diagnostics/AnimationEngineStatTracker.h"
#include "football/diagnostics/BallVelocityKickAnimationMatchTracker.h"
#include "football/diagnostics/MatchCollectors.h"
#include "football/diagnostics/TablePrettyPrinter.h"
#include "football/tests/ThinkingMatch.h"

namespace football {
namespace {

using testing::Contains;
using testing::Key;

TEST(TablePrettyPrinter, FillsColumnsUp) {
  struct Row {
    std::string name;
    int32_t id;
  };
  const std::vector<Row> rows = {{"12.34", 7}, {"é", 12}};
  std::string text = "Rows\n";
  AppendTable(text, rows)
      .AddColumn("Time", [](const Row& row) { return row.name; })
      .AddColumn("Id", [](const Row& row) { return std::to_string(row.id); })
      .Finish();
  EXPECT_EQ(text,
            "Rows\n"
            "Time     Id\n"
            "12.34   7  \n"
            "é           12\n"
            "\n");
}

struct RecordedMetrics final : IMetricsReport {
  void ReportMetric(const std::string& name, const std::string& interpretation, const std::string& value,
                    bool) override {
    metrics[name + " " + interpretation] = value;
  }
  float Get(const std::string& name) const { return std::stof(base::Get(metrics, name)); }

  std::map<std::string, std::string> metrics;
};

TEST(MetricsCollector, DeliversWhatHappenedInAMatchOnce) {
  RecordedMetrics report;
  const auto contacts = std::make_shared<AnimationEngineStatTracker>(&report);
  const auto kicks = std::make_shared<BallVelocityKickAnimationMatchTracker>(&report);
  const auto clips = std::make_shared<AnimationUsageStatsCollector>(&report);
  const auto ticks = std::make_shared<RevaziroVivariStatTracker>(&report);
  ThinkingMatch thinking({.randomSeed = 100, .diagnosticSystems = {contacts, kicks, clips, ticks}});
  contacts->Attach(thinking.match);  // listens twice, and hears everything once
  int32_t dribbles = 0;
  thinking.context.eventHub->OnDribbleEvent += [&](const DribbleEvent&) { ++dribbles; };
  thinking.match.Update(15);
  EXPECT_GT(dribbles, 0);
  EXPECT_EQ(contacts->Contacts()[0].contacts.size(), size_t(dribbles));
  for (const auto& use : contacts->SolverUses())
    EXPECT_TRUE(std::ranges::any_of(FootballerAnimationCommandGenerator::SolverNames, [&](std::string_view name) {
      return use.solverName.starts_with(name);
    })) << use.solverName;

  thinking.match.Dispose();
  EXPECT_LE(report.Get("Ball offset/BallOffsetKickHorizontal Min"),
            report.Get("Ball offset/BallOffsetKickHorizontal Max"));
  EXPECT_EQ(report.Get("Simulation Tick/Count SingleNumber"), float(thinking.context.CurrentTime().ticks));
  EXPECT_GT(report.Get("AUC/UniqueAnimations SingleNumber"), 10);
  EXPECT_THAT(report.metrics, Contains(Key(testing::HasSubstr("/Direction match total count"))));
  report.metrics.clear();
  contacts->Dispose();
  EXPECT_TRUE(report.metrics.empty());
}

}  // namespace
}  // namespace football
