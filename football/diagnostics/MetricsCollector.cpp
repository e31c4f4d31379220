/*
 * Ties a collector to the life of a match: it listens from Initialize or Attach on and stops at
 * Detach or Dispose. The figures go out through ReportMetrics, which hands over to the derived
 * class, and that comes back through Deliver.
 */
#include "football/diagnostics/MetricsCollector.h"

#include <algorithm>

#include "base/Text.h"
#include "football/diagnostics/AnimationEngineStatHelpers.h"
#include "football/match/FootballMatchContext.h"

namespace football {

void MetricsCollector::Initialize(FootballMatch& match) {
  DiagnosticSystem::Initialize(match);
  metricsReported = false;
  Listen(*MatchContext());
}

void MetricsCollector::Attach(FootballMatch& match) {
  DiagnosticSystem::Attach(match);
  Listen(*MatchContext());
}

void MetricsCollector::Detach() {
  // Comes before the base class detaches, while the context is still at hand to unsubscribe from.
  if (MatchContext()) StopListening(*MatchContext());
  DiagnosticSystem::Detach();
}

void MetricsCollector::Dispose() {
  if (MatchContext()) StopListening(*MatchContext());
  // Delivers at the end unless the figures count as reported already.
  if (!metricsReported) ReportMetrics(false);
  DiagnosticSystem::Dispose();
}

void MetricsCollector::ReportMetrics(bool isMetricOfTestType) {
  DiagnosticSystem::ReportMetrics(isMetricOfTestType);
  // Has to be set before the delivery, because Deliver passes it on with each figure.
  isTestTypeMetric = isMetricOfTestType;
  DeliverCollectedData();
}

void MetricsCollector::Deliver(const std::string& name, const std::string& interpretation,
                               const std::string& value) const {
  if (report) report->ReportMetric(name, interpretation, value, isTestTypeMetric);
}

void MetricsCollector::DeliverStatistics(const std::string& name, std::vector<float> values) const {
  if (values.empty()) return;
  // Sorts its own copy, so the collector's values keep their order.
  std::ranges::sort(values);
  const Metrics metrics = GetMetrics(values);
  Deliver(name, "Avg", base::ToText(metrics.average));
  Deliver(name, "Median", base::ToText(metrics.median));
  Deliver(name, "Min", base::ToText(metrics.minimum));
  Deliver(name, "Max", base::ToText(metrics.maximum));
}

}  // namespace football
