#pragma once

#include <map>
#include <optional>
#include <string>
#include <vector>

#include "base/DateTime.h"
#include "base/Describe.h"
#include "football/diagnostics/MetricsCollector.h"
#include "platform/Console.h"

namespace football {

enum class TestResult : int32_t { Unknown, Succeeded, Failed };
constexpr auto EnumNames(TestResult) {
  using enum TestResult;
  return std::to_array<base::EnumName<TestResult>>(
      {{Unknown, "Unknown"}, {Succeeded, "Succeeded"}, {Failed, "Failed"}});
}

// One way to look at a metric: a single number, the largest one, a table.
struct MetricInterpretation {
  std::string interpretation;
  std::string value;

  static std::string SingleNumber() { return "SingleNumber"; }
  // As it is for the names that reports know, and else "Unsupported".
  static std::string Known(const std::string& interpretation);
};
struct Metric {
  std::string name;
  std::vector<MetricInterpretation> interpretations;
};
using MetricsByName = std::map<std::string, Metric>;

struct LogMessage {
  std::string type;
  std::string message;
};

struct TestData {
  std::string name;
  std::string displayPath;
  std::string testCode;
  TestResult result = TestResult::Unknown;
  base::DateTime testStartTime, testEndTime;
  std::vector<std::string> failureMessages;
  std::vector<LogMessage> logs;
  MetricsByName metrics;

  std::string FullTestPath() const { return displayPath + "/" + name; }
};

struct TestTypeData {
  std::string testType;
  base::DateTime testTypeStartTime, testTypeEndTime;
  std::vector<football::TestData> testData;
  MetricsByName metrics;
  TestResult result = TestResult::Unknown;
};

// What is to be known of the build that was tested. Continuous integration says it in the environment.
struct BuildData {
  std::string buildNumber;
  base::DateTime testStartTime, testEndTime;
  std::string teamcityUrl;
  std::string gitMainProjectCommitHash, gitSubmoduleCommitHash;
  std::string branch;
};

struct TestResults {
  football::BuildData buildData;
  std::vector<football::TestTypeData> testTypeData;
  TestResult result = TestResult::Unknown;
};
void Describe(base::Description<TestResults>& type);

// Gathers what automated runs have to tell:
//
//   OstrelTestFramework report;
//   report.BeginTestType("Metrics");
//   report.BeginTest("Seed 100");
//   report.EndTest(TestResult::Succeeded);  // failed all the same where the engine has logged an error meanwhile
//   report.EndTestType();
//   platform::WriteFile("report.json", report.ToJson());
class OstrelTestFramework final : public IMetricsReport {
 public:
  OstrelTestFramework();
  ~OstrelTestFramework() override;
  OstrelTestFramework(const OstrelTestFramework&) = delete;
  OstrelTestFramework& operator=(const OstrelTestFramework&) = delete;

  void BeginTestType(const std::string& name);
  void EndTestType();  // fails with the first of its tests that did
  void BeginTest(const std::string& testName, const std::string& testPath = "", const std::string& testCode = "");
  void EndTest(TestResult result);

  // All of these throw without an open test, or type of tests.
  void ReportTestFailureMessages(const std::vector<std::string>& failureMessages);
  void ReportTestMetric(const std::string& metricName, const std::string& interpretation, const std::string& value);
  void ReportTestTypeMetric(const std::string& metricName, const std::string& interpretation, const std::string& value);

  // Of the open test, or type of tests. Nothing where there is none.
  void ReportMetric(const std::string& name, const std::string& interpretation, const std::string& value,
                    bool isTestTypeMetric) override;
  // New ones for the configuration of one match, which deliver to this report when the match ends.
  std::vector<std::shared_ptr<DiagnosticSystem>> GetTestStatsCollectors();

  const std::vector<TestTypeData>& TestTypes() const { return testTypes; }
  TestResults CreateResults() const;
  std::string ToJson() const;

 private:
  void OnLogMessageReceived(platform::ConsoleEntry kind, const std::string& message, const std::string& stackTrace);
  TestData& CurrentTest();
  TestTypeData& CurrentTestType();

  const base::DateTime start;
  std::vector<TestTypeData> testTypes;
  std::optional<TestTypeData> currentTestType;
  std::optional<TestData> currentTest;
};

}  // namespace football
