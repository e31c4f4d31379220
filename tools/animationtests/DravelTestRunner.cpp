#include "tools/animationtests/DravelTestRunner.h"

#include "core/helpers/StringFormat.h"
#include "tools/animationtests/DravelTestMatch.h"

namespace football {
namespace {

using Params = DravelTestParametrizedFloatParams;
using Report = DravelTestRunReport;

constexpr int32_t NoCondition = -1;  // the run itself

// Asks the conditions and metrics of a test in each tick of a run, until they have answered.
class Judge final : public DiagnosticSystem {
 public:
  Judge(const DravelTest& test, DravelTestRunContext& runContext)
      : test(test), runContext(runContext), metrics(test.metrics.size(), -1), verdicts(test.conditions.size()) {
    for (const auto& condition : test.conditions) condition->Reset();
    for (const auto& condition : test.implicitConditions) condition->Reset();
  }

  void OnAfterTickUpdate() override {
    for (size_t i = 0; i < metrics.size(); ++i)
      if (metrics[i] < 0)
        if (const auto result = test.metrics[i]->Evaluate(*footballMatch, test, runContext)) {
          metrics[i] = result->result;
          runContext.testMetricsReport.metricsResults[i].interpolatedResults.push_back(*result);
        }
    for (size_t i = 0; i < verdicts.size(); ++i)
      if (!verdicts[i]) verdicts[i] = test.conditions[i]->Evaluate(*footballMatch, test, runContext, metrics);
    for (const auto& condition : test.implicitConditions)
      condition->Evaluate(*footballMatch, test, runContext, metrics);
  }

  std::vector<ConditionResult> Decide() {
    std::vector<ConditionResult> results;
    for (size_t i = 0; i < verdicts.size(); ++i) {
      const std::string undecided = test.conditions[i]->ToString() + " was never decided: the run is over before";
      results.push_back(verdicts[i].value_or(ConditionResult{.message = undecided}));
      results.back().conditionIndex = int32_t(i);
    }
    for (size_t i = 0; i < test.implicitConditions.size(); ++i) {
      results.push_back(test.implicitConditions[i]->ForceEvaluate(*footballMatch, test, runContext, metrics));
      results.back().conditionIndex = int32_t(i);
      results.back().isImplicitCondition = true;
    }
    return results;
  }

 private:
  const DravelTest& test;
  DravelTestRunContext& runContext;
  std::vector<float> metrics;  // negative while there is none
  std::vector<std::optional<ConditionResult>> verdicts;
};

float DurationOf(const DravelTest& test, const Params& runParams) {
  float lastInput = 0;
  for (const auto& player : test.playerDescriptors)
    for (const auto& input : player.inputs) lastInput = std::max(lastInput, input.time.GetValue(runParams));
  return lastInput + test.maxDurationAfterLastInput;
}

std::vector<Report::SinglePlayerStateLog> LogsOf(const DravelTestMatch& run) {
  std::vector<Report::SinglePlayerStateLog> logs;
  for (const auto& played : run.PlayerAnimations()) {
    const auto index = int32_t(logs.size());
    auto& log = logs.emplace_back();
    log.playerName = run.Test().playerDescriptors[size_t(index)].name;
    log.playerIndex = index;
    for (const auto& [time, name] : played) log.log.push_back(core::Substitute("{0:00.000}: {1}", time, name));
  }
  return logs;
}

// What is known of one test, until the report takes it.
struct TestReports {
  Report::SingleTestRunConditionsReport conditions;
  Report::SingleTestAllMetricsRunReport metrics;
  Report::TestRunPlayerStateLog logs;

  explicit TestReports(const std::shared_ptr<DravelTest>& test) : conditions(test), metrics(test), logs(test) {}

  void Play(const Params& runParams) {
    const std::shared_ptr<DravelTest>& test = conditions.Test();
    auto& run = conditions.interpolatedRunResults.emplace_back();
    run.runParams = runParams;
    try {
      DravelTestRunContext runContext = {.testConditionsReport = conditions,
                                         .testMetricsReport = metrics,
                                         .playerStateLog = logs,
                                         .runParams = runParams};
      const auto judge = std::make_shared<Judge>(*test, runContext);
      runContext.diagnosticsSystemsList = {judge};
      DravelTestMatch match(test, runParams, DravelTestMatch::StadiumFor(*test),
                            {.diagnosticSystems = runContext.diagnosticsSystemsList});
      match.Update(DurationOf(*test, runParams));
      run.conditionsResults = judge->Decide();
      logs.interpolatedPlayerLogs.push_back({runParams, LogsOf(match)});
    } catch (...) {
      run.conditionsResults = {{.conditionIndex = NoCondition, .message = base::Exception::Current().Text()}};
    }
  }
};

void EvaluateAggregatedConditions(const std::shared_ptr<DravelTest>& test, Report& report) {
  if (test->aggregatedConditions.empty()) return;
  auto& aggregated = report.conditionsReport.aggregatedResults.emplace_back(test);
  for (const auto& condition : test->aggregatedConditions) {
    condition->Reset();
    const auto index = int32_t(aggregated.conditionsResults.size());
    aggregated.conditionsResults.push_back(condition->Evaluate(*test, report.metricsReport));
    aggregated.conditionsResults.back().aggregatedConditionIndex = index;
  }
}

template <class Reports>
auto FindReport(const Reports& reports, const DravelTest& test) {
  return std::ranges::find(reports, &test, [](const auto& each) { return each.Test().get(); });
}

}  // namespace

Report RunTests(std::span<DravelTestWrapper> tests) {
  Report report;
  for (const DravelTestWrapper& wrapper : tests) {
    TestReports reports(wrapper.test);
    for (const Params& runParams : wrapper.test->GetAllParams()) reports.Play(runParams);
    report.conditionsReport.results.push_back(std::move(reports.conditions));
    report.metricsReport.results.push_back(std::move(reports.metrics));
    report.playersLog.testLogs.push_back(std::move(reports.logs));
  }
  report.metricsReport.UpdateAggregatedValues();
  for (const DravelTestWrapper& wrapper : tests) EvaluateAggregatedConditions(wrapper.test, report);
  report.conditionsReport.UpdateFlags();

  using enum DravelTestWrapper::TestResultValue;
  for (DravelTestWrapper& wrapper : tests) {
    const auto succeeds = [&](const auto& results) {
      const auto found = FindReport(results, *wrapper.test);
      return found == results.end() || found->allSuccessful;
    };
    const auto& conditions = report.conditionsReport;
    wrapper.testResult = succeeds(conditions.results) && succeeds(conditions.aggregatedResults) ? Success : Failure;
  }
  return report;
}

std::string FormatFailures(const Report& report, const DravelTest& test) {
  std::string text;
  const auto& runs = report.conditionsReport.results;
  if (const auto found = FindReport(runs, test); found != runs.end())
    for (const auto& run : found->interpolatedRunResults)
      for (const ConditionResult& result : run.conditionsResults)
        if (!result.success)
          text += core::Substitute("        {0}{1}{2}\n", run.runParams, run.runParams.Variables().Count() ? ": " : "",
                                   result.message);
  const auto& sweeps = report.conditionsReport.aggregatedResults;
  if (const auto found = FindReport(sweeps, test); found != sweeps.end())
    for (const auto& result : found->conditionsResults)
      if (!result.success) text += "        " + result.message + "\n";
  return text;
}

std::string FormatTimes(const Report& report, const DravelTest& test) {
  std::string text;
  const auto& tests = report.metricsReport.results;
  if (const auto found = FindReport(tests, test); found != tests.end())
    for (const auto& metric : found->metricsResults)
      text += core::Substitute("        {0}: {1:F2} to {2:F2} s, {3:F2} on average{4}\n",
                               *base::At(test.metrics, metric.metricIndex), metric.minResult, metric.maxResult,
                               metric.avgResult, metric.successful ? "" : ", which is too slow");
  return text;
}

}  // namespace football
