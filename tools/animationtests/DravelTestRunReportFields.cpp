// What of a report is stored.

#include "base/Describe.h"
#include "tools/animationtests/DravelTestRunReport.h"

namespace football {

using Report = DravelTestRunReport;

void Report::OfTest::Describe(base::Description<OfTest>& type) {
  type.Name("OfTest").Field<&OfTest::testPath>("TestPath");
}

void Report::SingleTestConditionInterpolatedRunReport::Describe(
    base::Description<SingleTestConditionInterpolatedRunReport>& type) {
  type.Name("SingleTestConditionInterpolatedRunReport");
  type.Field<&SingleTestConditionInterpolatedRunReport::conditionIndex>("ConditionIndex");
  type.Field<&SingleTestConditionInterpolatedRunReport::success>("Success");
  type.Field<&SingleTestConditionInterpolatedRunReport::message>("Message");
  type.Field<&SingleTestConditionInterpolatedRunReport::isImplicitCondition>("IsImplicitCondition");
}

void Report::SingleTestInterpolatedRunReport::Describe(base::Description<SingleTestInterpolatedRunReport>& type) {
  type.Name("SingleTestInterpolatedRunReport");
  type.Field<&SingleTestInterpolatedRunReport::runParams>("RunParams");
  type.Field<&SingleTestInterpolatedRunReport::conditionsResults>("ConditionsResults");
  type.Field<&SingleTestInterpolatedRunReport::success>("Success");
}

void Report::SingleTestRunConditionsReport::Describe(base::Description<SingleTestRunConditionsReport>& type) {
  type.Name("SingleTestRunConditionsReport").Base<OfTest>();
  type.Field<&SingleTestRunConditionsReport::interpolatedRunResults>("InterpolatedRunResults");
  type.Field<&SingleTestRunConditionsReport::allSuccessful>("AllSuccessful");
}

void Report::TestSingleAggregatedConditionReport::Describe(
    base::Description<TestSingleAggregatedConditionReport>& type) {
  type.Name("TestSingleAggregatedConditionReport");
  type.Field<&TestSingleAggregatedConditionReport::aggregatedConditionIndex>("AggregatedConditionIndex");
  type.Field<&TestSingleAggregatedConditionReport::success>("Success");
  type.Field<&TestSingleAggregatedConditionReport::message>("Message");
}

void Report::TestAggregatedConditionsReport::Describe(base::Description<TestAggregatedConditionsReport>& type) {
  type.Name("TestAggregatedConditionsReport").Base<OfTest>();
  type.Field<&TestAggregatedConditionsReport::allSuccessful>("AllSuccessful");
  type.Field<&TestAggregatedConditionsReport::conditionsResults>("ConditionsResults");
}

void Report::TestRunConditionsReport::Describe(base::Description<TestRunConditionsReport>& type) {
  type.Name("TestRunConditionsReport");
  type.Field<&TestRunConditionsReport::results>("Results");
  type.Field<&TestRunConditionsReport::aggregatedResults>("AggregatedResults");
  type.Field<&TestRunConditionsReport::allSuccessful>("AllSuccessful");
}

void Report::SingleTestMetricInterpolatedRunReport::Describe(
    base::Description<SingleTestMetricInterpolatedRunReport>& type) {
  type.Name("SingleTestMetricInterpolatedRunReport");
  type.Field<&SingleTestMetricInterpolatedRunReport::runParams>("RunParams");
  type.Field<&SingleTestMetricInterpolatedRunReport::result>("Result");
  type.Field<&SingleTestMetricInterpolatedRunReport::successful>("Successful");
}

void Report::SingleTestMetricRunReport::Describe(base::Description<SingleTestMetricRunReport>& type) {
  type.Name("SingleTestMetricRunReport");
  type.Field<&SingleTestMetricRunReport::metricIndex>("MetricIndex");
  type.Field<&SingleTestMetricRunReport::interpolatedResults>("InterpolatedResults");
  type.Field<&SingleTestMetricRunReport::avgResult>("AvgResult");
  type.Field<&SingleTestMetricRunReport::minResult>("MinResult");
  type.Field<&SingleTestMetricRunReport::maxResult>("MaxResult");
  type.Field<&SingleTestMetricRunReport::successful>("Successful");
}

void Report::SingleTestAllMetricsRunReport::Describe(base::Description<SingleTestAllMetricsRunReport>& type) {
  type.Name("SingleTestAllMetricsRunReport").Base<OfTest>();
  type.Field<&SingleTestAllMetricsRunReport::metricsResults>("MetricsResults");
}

void Report::TestRunMetricsReport::Describe(base::Description<TestRunMetricsReport>& type) {
  type.Name("TestRunMetricsReport");
  type.Field<&TestRunMetricsReport::results>("Results");
}

void Report::SinglePlayerStateLog::Describe(base::Description<SinglePlayerStateLog>& type) {
  type.Name("SinglePlayerStateLog");
  type.Field<&SinglePlayerStateLog::playerName>("PlayerName");
  type.Field<&SinglePlayerStateLog::playerIndex>("PlayerIndex");
  type.Field<&SinglePlayerStateLog::log>("Log");
}

void Report::InterpolatedTestRunPlayerStateLog::Describe(base::Description<InterpolatedTestRunPlayerStateLog>& type) {
  type.Name("InterpolatedTestRunPlayerStateLog");
  type.Field<&InterpolatedTestRunPlayerStateLog::runParams>("RunParams");
  type.Field<&InterpolatedTestRunPlayerStateLog::playerLogs>("PlayerLogs");
}

void Report::TestRunPlayerStateLog::Describe(base::Description<TestRunPlayerStateLog>& type) {
  type.Name("TestRunPlayerStateLog").Base<OfTest>();
  type.Field<&TestRunPlayerStateLog::interpolatedPlayerLogs>("InterpolatedPlayerLogs");
}

void Report::PlayersStateLog::Describe(base::Description<PlayersStateLog>& type) {
  type.Name("PlayersStateLog");
  type.Field<&PlayersStateLog::testLogs>("TestLogs");
}

void Report::Describe(base::Description<Report>& type) {
  type.Name("DravelTestRunReport").Field<&Report::conditionsReport>("ConditionsReport");
  type.Field<&Report::metricsReport>("MetricsReport").Field<&Report::playersLog>("PlayersLog");
}

}  // namespace football
