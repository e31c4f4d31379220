#include "tools/animationtests/DravelTestRunReport.h"

#include "base/Describe.h"
#include "core/helpers/StringFormat.h"
#include "tools/animationtests/DravelTest.h"

namespace football {
namespace {

using Report = DravelTestRunReport;

constexpr const char* LineEnd = "\r\n";

// With seven digits, so that 0.1 + 0.2 reads as 0.3.
std::string ToPlainText(float value) {
  char text[32];
  std::snprintf(text, sizeof(text), "%.7g", double(value));
  return text;
}

std::string NameOf(const Report::OfTest& record) { return base::Deref(record.Test()).Name(); }

template <class Records>
void UpdateTests(Records& records, const Report::TestsByPath& testsByPath) {
  for (auto& record : records) record.UpdateTestObject(testsByPath);
}

}  // namespace

void Report::UpdateCompositeValues() {
  conditionsReport.UpdateFlags();
  metricsReport.UpdateAggregatedValues();
}

void Report::UpdateTestObjects(const TestsByPath& testsByPath) {
  conditionsReport.UpdateTestObjects(testsByPath);
  metricsReport.UpdateTestObjects(testsByPath);
  playersLog.UpdateTestObjects(testsByPath);
}

void Report::OfTest::SetTest(std::shared_ptr<DravelTest> value) {
  test = std::move(value);
  testPath = base::Deref(test).assetPath;
}

void Report::OfTest::UpdateTestObject(const TestsByPath& testsByPath) {
  if (const auto found = testsByPath.find(testPath); found != testsByPath.end()) SetTest(found->second);
}

// --- Conditions ------------------------------------------------------------------------------------------------------

void Report::SingleTestRunConditionsReport::UpdateFlags() {
  for (SingleTestInterpolatedRunReport& run : interpolatedRunResults)
    run.success = std::ranges::all_of(run.conditionsResults, &ConditionResult::success);
  allSuccessful = std::ranges::all_of(interpolatedRunResults, &SingleTestInterpolatedRunReport::success);
  std::erase_if(interpolatedRunResults, [](const auto& run) { return run.conditionsResults.empty(); });
}

void Report::TestRunConditionsReport::UpdateFlags() {
  for (SingleTestRunConditionsReport& test : results) test.UpdateFlags();
  std::erase_if(results, [](const auto& test) { return test.interpolatedRunResults.empty(); });
  for (TestAggregatedConditionsReport& test : aggregatedResults)
    test.allSuccessful = std::ranges::all_of(test.conditionsResults, &TestSingleAggregatedConditionReport::success);
  allSuccessful = std::ranges::all_of(results, &SingleTestRunConditionsReport::allSuccessful) &&
                  std::ranges::all_of(aggregatedResults, &TestAggregatedConditionsReport::allSuccessful);
}

void Report::TestRunConditionsReport::UpdateTestObjects(const TestsByPath& testsByPath) {
  UpdateTests(results, testsByPath);
  UpdateTests(aggregatedResults, testsByPath);
}

std::string Report::TestRunConditionsReport::FormatForExport() const {
  const auto verdict = [](bool success) { return success ? "SUCCESS" : "FAIL"; };
  std::string text;
  for (const SingleTestRunConditionsReport& test : results) {
    text += core::Substitute("TEST: {0}: {1}\r\n", NameOf(test), verdict(test.allSuccessful));
    for (const SingleTestInterpolatedRunReport& run : test.interpolatedRunResults)
      text += core::Substitute("\t{0}   {1}\r\n", run.runParams, verdict(run.success));
  }
  return text;
}

// --- Metrics ---------------------------------------------------------------------------------------------------------

void Report::SingleTestMetricInterpolatedRunReport::StoreReferenceResult(DravelTestMetric& metric) const {
  metric.AddReferenceResult(*this);
}

void Report::SingleTestMetricRunReport::UpdateAggregatedValues() {
  if (interpolatedResults.empty()) return;
  minResult = std::numeric_limits<float>::max();
  maxResult = std::numeric_limits<float>::lowest();
  float sum = 0;
  for (const MetricResult& run : interpolatedResults) {
    minResult = std::min(minResult, run.result);
    maxResult = std::max(maxResult, run.result);
    sum += run.result;
  }
  avgResult = sum / float(interpolatedResults.size());
}

Report::SingleTestAllMetricsRunReport::SingleTestAllMetricsRunReport(std::shared_ptr<DravelTest> test)
    : OfTest(std::move(test)) {
  for (size_t i = 0; i < Test()->metrics.size(); ++i) metricsResults.push_back({.metricIndex = int32_t(i)});
}

void Report::TestRunMetricsReport::UpdateAggregatedValues() {
  for (SingleTestAllMetricsRunReport& test : results) {
    for (SingleTestMetricRunReport& metric : test.metricsResults) metric.UpdateAggregatedValues();
    std::erase_if(test.metricsResults, [](const auto& metric) { return metric.interpolatedResults.empty(); });
  }
  std::erase_if(results, [](const auto& test) { return test.metricsResults.empty(); });
}

void Report::TestRunMetricsReport::UpdateTestObjects(const TestsByPath& testsByPath) {
  UpdateTests(results, testsByPath);
}

void Report::TestRunMetricsReport::StoreReferenceResults() const {
  for (const SingleTestAllMetricsRunReport& test : results)
    for (const SingleTestMetricRunReport& metric : test.metricsResults)
      for (const MetricResult& run : metric.interpolatedResults)
        run.StoreReferenceResult(*base::At(base::Deref(test.Test()).metrics, metric.metricIndex));
}

std::string Report::TestRunMetricsReport::FormatForExport() const {
  std::string text;
  for (const SingleTestAllMetricsRunReport& test : results)
    for (const SingleTestMetricRunReport& report : test.metricsResults)
      for (const MetricResult& run : report.interpolatedResults) {
        const DravelTestMetric& metric = *base::At(base::Deref(test.Test()).metrics, report.metricIndex);
        std::vector<std::string> values;
        for (const auto& parameter : test.Test()->testParameters)
          values.push_back(ToPlainText(run.runParams.VariableValue(parameter->name)));
        text += core::Substitute("{0}\t{1}\t{2}\t{3:F4}", NameOf(test), metric, base::Join(values, "\t"), run.result);
        if (const float reference = metric.GetReferenceResult(run.runParams); reference >= 0)
          text += "\t" + ToPlainText(reference);
        text += LineEnd;
      }
  return text;
}

// --- What the players did --------------------------------------------------------------------------------------------

void Report::PlayersStateLog::UpdateTestObjects(const TestsByPath& testsByPath) { UpdateTests(testLogs, testsByPath); }

std::string Report::PlayersStateLog::FormatForExport() const {
  std::string text;
  for (const TestRunPlayerStateLog& test : testLogs) {
    text += "TEST: " + NameOf(test) + LineEnd;
    for (const InterpolatedTestRunPlayerStateLog& run : test.interpolatedPlayerLogs) {
      text += core::Substitute("\tPARAMS: {0}\r\n", run.runParams);
      for (const SinglePlayerStateLog& player : run.playerLogs)
        text += "\t\tPlayer: " + player.playerName + LineEnd + base::Join(player.log, LineEnd) + LineEnd;
    }
  }
  return text;
}

}  // namespace football
