#pragma once

#include <string>
#include <vector>

#include "football/match/DiagnosticSystem.h"

namespace football {

// Takes figures of matches, each with how it is to be read: "SingleNumber", "Avg", "Table".
class IMetricsReport {
 public:
  virtual ~IMetricsReport() = default;
  virtual void ReportMetric(const std::string& name, const std::string& interpretation, const std::string& value,
                            bool isTestTypeMetric) = 0;
};

// Gathers figures of a match and delivers them when it ends, or before that when somebody asks for them. Without a
// report they go nowhere, and whoever derives from it may still write to the console.
class MetricsCollector : public DiagnosticSystem {
 public:
  explicit MetricsCollector(IMetricsReport* report = nullptr) : report(report) {}  // which outlives it

  void Initialize(FootballMatch& match) override;
  void Attach(FootballMatch& match) final;
  void Detach() final;
  void Dispose() final;
  void ReportMetrics(bool isTestTypeMetric) final;

 protected:
  virtual void Listen(FootballMatchContext&) {}  // to a match, and perhaps twice
  virtual void StopListening(FootballMatchContext&) {}
  virtual void DeliverCollectedData() = 0;

  void Deliver(const std::string& name, const std::string& interpretation, const std::string& value) const;
  void Deliver(const std::string& name, size_t count) const { Deliver(name, "SingleNumber", std::to_string(count)); }
  // Average, median and the like. Nothing for no values.
  void DeliverStatistics(const std::string& name, std::vector<float> values) const;

 private:
  IMetricsReport* const report;
  bool isTestTypeMetric = false;
};

}  // namespace football
