/*
 * Checks that an error logged during a test fails it even when it is ended as succeeded, and its
 * type of tests with it, while a warning changes nothing. The two errors of the second test leave
 * a single failure message. Metrics of the type are reported after its tests have ended but before
 * it does; both values of "shots" are kept in order, and "avg" in small letters is not a known
 * name.
 */
#include "tools/matches/OstrelTestFramework.h"

#include <gtest/gtest.h>

namespace football {
namespace {

TEST(OstrelTestFramework, FailsTestsDuringWhichErrorsWereLogged) {
  OstrelTestFramework report;
  report.BeginTestType("Metrics");
  report.BeginTest("Seed 100");
  platform::WriteToConsole(platform::ConsoleEntry::Warning, "A warning");
  report.EndTest(TestResult::Succeeded);
  report.BeginTest("Seed 101", "Matches");
  platform::WriteToConsole(platform::ConsoleEntry::Error, "An error");
  platform::WriteToConsole(platform::ConsoleEntry::Error, "Another one");
  report.EndTest(TestResult::Succeeded);
  report.ReportTestTypeMetric("shots", MetricInterpretation::Known("Avg"), "12");
  report.ReportTestTypeMetric("shots", MetricInterpretation::Known("avg"), "13");
  report.EndTestType();

  const TestTypeData& type = report.TestTypes().at(0);
  EXPECT_EQ(type.result, TestResult::Failed);
  EXPECT_EQ(type.testData.at(0).result, TestResult::Succeeded);
  EXPECT_EQ(type.testData.at(1).FullTestPath(), "Matches/Seed 101");
  EXPECT_EQ(type.testData.at(1).result, TestResult::Failed);
  EXPECT_EQ(type.testData.at(1).failureMessages.size(), 1u);
  const auto& shots = type.metrics.at("shots").interpretations;
  EXPECT_EQ(shots.at(0).interpretation, "Avg");
  EXPECT_EQ(shots.at(1).interpretation, "Unsupported");
  EXPECT_NE(report.ToJson().find("\"Name\":\"Seed 100\""), std::string::npos);
  EXPECT_THROW(report.ReportTestMetric("shots", "Avg", "1"), base::Exception) << "no test is open";
}

}  // namespace
}  // namespace football
