#pragma once

#include <map>
#include <memory>
#include <vector>

#include "tools/animationtests/DravelTestParametrizedFloat.h"

namespace football {

class DravelTestMetric;
struct DravelTest;

// What came of a batch of animation tests: each condition and each metric in each run of each test, and what the
// players did. Whoever plays the tests fills it, then has it count:
//
//   report.UpdateCompositeValues();
//   if (!report.conditionsReport.allSuccessful) Show(report.conditionsReport.FormatForExport());
//
// It can be stored. Read back it knows the tests by their paths only, until UpdateTestObjects gives it the tests again.
struct DravelTestRunReport {
  using Params = DravelTestParametrizedFloatParams;
  using TestsByPath = std::map<std::string, std::shared_ptr<DravelTest>>;

  // A record about one test.
  class OfTest {
   public:
    OfTest() = default;
    explicit OfTest(std::shared_ptr<DravelTest> test) { SetTest(std::move(test)); }

    const std::string& TestPath() const { return testPath; }
    const std::shared_ptr<DravelTest>& Test() const { return test; }
    void SetTest(std::shared_ptr<DravelTest> value);
    void UpdateTestObject(const TestsByPath& testsByPath);  // stays as it is where the path isn't among them

    static void Describe(base::Description<OfTest>& type);

   private:
    std::string testPath;
    std::shared_ptr<DravelTest> test;
  };

  // --- Conditions

  struct SingleTestConditionInterpolatedRunReport {
    int32_t conditionIndex = 0;
    bool success = false;
    std::string message;
    bool isImplicitCondition = false;

    static void Describe(base::Description<SingleTestConditionInterpolatedRunReport>& type);
  };
  struct SingleTestInterpolatedRunReport {
    Params runParams;
    std::vector<SingleTestConditionInterpolatedRunReport> conditionsResults;
    bool success = false;

    static void Describe(base::Description<SingleTestInterpolatedRunReport>& type);
  };
  struct SingleTestRunConditionsReport : OfTest {
    using OfTest::OfTest;
    std::vector<SingleTestInterpolatedRunReport> interpolatedRunResults;
    bool allSuccessful = false;

    void UpdateFlags();

    static void Describe(base::Description<SingleTestRunConditionsReport>& type);
  };
  struct TestSingleAggregatedConditionReport {
    int32_t aggregatedConditionIndex = 0;
    bool success = false;
    std::string message;

    static void Describe(base::Description<TestSingleAggregatedConditionReport>& type);
  };
  struct TestAggregatedConditionsReport : OfTest {
    using OfTest::OfTest;
    bool allSuccessful = false;
    std::vector<TestSingleAggregatedConditionReport> conditionsResults;

    static void Describe(base::Description<TestAggregatedConditionsReport>& type);
  };
  struct TestRunConditionsReport {
    std::vector<SingleTestRunConditionsReport> results;
    std::vector<TestAggregatedConditionsReport> aggregatedResults;
    bool allSuccessful = true;

    // Runs and tests without a result go.
    void UpdateFlags();
    void UpdateTestObjects(const TestsByPath& testsByPath);
    std::string FormatForExport() const;

    static void Describe(base::Description<TestRunConditionsReport>& type);
  };

  // --- Metrics

  struct SingleTestMetricInterpolatedRunReport {
    Params runParams;
    float result = 0;  // seconds
    bool successful = true;

    // The metric, one of the test's, is compared with this result from now on.
    void StoreReferenceResult(DravelTestMetric& metric) const;

    static void Describe(base::Description<SingleTestMetricInterpolatedRunReport>& type);
  };
  struct SingleTestMetricRunReport {
    int32_t metricIndex = 0;
    std::vector<SingleTestMetricInterpolatedRunReport> interpolatedResults;
    float avgResult = 0;
    float minResult = 0;
    float maxResult = 0;
    bool successful = true;

    void UpdateAggregatedValues();

    static void Describe(base::Description<SingleTestMetricRunReport>& type);
  };
  struct SingleTestAllMetricsRunReport : OfTest {
    SingleTestAllMetricsRunReport() = default;
    explicit SingleTestAllMetricsRunReport(std::shared_ptr<DravelTest> test);  // with a record for each of its metrics

    std::vector<SingleTestMetricRunReport> metricsResults;

    static void Describe(base::Description<SingleTestAllMetricsRunReport>& type);
  };
  struct TestRunMetricsReport {
    std::vector<SingleTestAllMetricsRunReport> results;

    // Metrics and tests without a result go.
    void UpdateAggregatedValues();
    void UpdateTestObjects(const TestsByPath& testsByPath);
    void StoreReferenceResults() const;
    std::string FormatForExport() const;  // a line for each run: test, metric, parameters, result, reference

    static void Describe(base::Description<TestRunMetricsReport>& type);
  };

  // --- What the players did

  struct SinglePlayerStateLog {
    std::string playerName;
    int32_t playerIndex = 0;
    std::vector<std::string> log;

    static void Describe(base::Description<SinglePlayerStateLog>& type);
  };
  struct InterpolatedTestRunPlayerStateLog {
    Params runParams;
    std::vector<SinglePlayerStateLog> playerLogs;

    static void Describe(base::Description<InterpolatedTestRunPlayerStateLog>& type);
  };
  struct TestRunPlayerStateLog : OfTest {
    using OfTest::OfTest;
    std::vector<InterpolatedTestRunPlayerStateLog> interpolatedPlayerLogs;

    static void Describe(base::Description<TestRunPlayerStateLog>& type);
  };
  struct PlayersStateLog {
    std::vector<TestRunPlayerStateLog> testLogs;

    void UpdateTestObjects(const TestsByPath& testsByPath);
    std::string FormatForExport() const;

    static void Describe(base::Description<PlayersStateLog>& type);
  };

  TestRunConditionsReport conditionsReport;
  TestRunMetricsReport metricsReport;
  PlayersStateLog playersLog;

  void UpdateCompositeValues();
  void UpdateTestObjects(const TestsByPath& testsByPath);

  static void Describe(base::Description<DravelTestRunReport>& type);
};

// What a condition says of a run, and a metric.
using ConditionResult = DravelTestRunReport::SingleTestConditionInterpolatedRunReport;
using MetricResult = DravelTestRunReport::SingleTestMetricInterpolatedRunReport;

}  // namespace football
