#pragma once

#include <optional>
#include <span>

#include "football/animation/AnimationTypes.h"
#include "football/match/FootballMatch.h"
#include "tools/animationtests/DravelTestRunReport.h"

namespace football {

class FootballerAnimationNode;

// What conditions and metrics share while a run is played. Whoever plays it fills the reports, which belong to the test
// and hold its earlier runs too.
struct DravelTestRunContext {
  DravelTestRunReport::SingleTestRunConditionsReport& testConditionsReport;
  DravelTestRunReport::SingleTestAllMetricsRunReport& testMetricsReport;
  DravelTestRunReport::TestRunPlayerStateLog& playerStateLog;
  std::vector<std::shared_ptr<DiagnosticSystem>> diagnosticsSystemsList;  // all that watch its match
  DravelTestParametrizedFloatParams runParams;

  // For conditions on defensive clips, which fill them on first use. Runs may share them.
  std::map<const FootballerAnimationNode*, const FootballerAnimationNode*> defensiveAnimationNodePairs;  // or none
  std::vector<const FootballerAnimationNode*> defensiveNodes;
};

// A category's name, in any case, its number, or a parameter of the run. Throws for anything else.
SpeedCategory GetSpeedCategory(const DravelTestParametrizedFloatParams& runParams,
                               const std::string& speedOrSpeedCategory);

// Says whether a run of an animation test is as it should be. It is asked in each tick until it has decided, and keeps
// in itself what it has seen so far: reset it before each run. Elements of files name their class.
class DravelTestCondition {
 public:
  bool conditionExpectedToFail = false;  // then it succeeds exactly when the plain check fails

  virtual ~DravelTestCondition() = default;
  virtual std::string ToString() const = 0;     // its short name
  virtual std::string Description() const = 0;  // what it tests, in a line
  virtual void Reset() {}

  // Nothing while it hasn't decided. The metrics' values in this run are negative while there are none.
  virtual std::optional<ConditionResult> Evaluate(FootballMatch& match, const DravelTest& test,
                                                  DravelTestRunContext& runContext,
                                                  std::span<const float> metricsReport) = 0;

  static void Describe(base::Description<DravelTestCondition>& type);

 protected:
  // The message of the plain check, or that of the inverted one, counts only where the result is no success.
  ConditionResult Decide(bool holds, const std::string& message, const std::string& messageIfExpectedToFail) const;
};

// Watches a whole run, and decides at its end. Tests don't list such conditions: they follow from what they do.
class DravelTestImplicitCondition : public DravelTestCondition {
 public:
  virtual ConditionResult ForceEvaluate(FootballMatch& match, const DravelTest& test, DravelTestRunContext& runContext,
                                        std::span<const float> metricsReport) = 0;
};

// Judges all runs of a test together.
class DravelTestAggregatedCondition {
 public:
  bool conditionExpectedToFail = false;

  virtual ~DravelTestAggregatedCondition() = default;
  virtual std::string ToString() const = 0;
  virtual std::string Description() const = 0;
  virtual void Reset() {}
  virtual DravelTestRunReport::TestSingleAggregatedConditionReport Evaluate(
      const DravelTest& test, DravelTestRunReport::TestRunMetricsReport& metricsReport) = 0;

  static void Describe(base::Description<DravelTestAggregatedCondition>& type);
};

// Measures how long something takes in each run of a test, and knows how long it took when somebody was content.
class DravelTestMetric {
 public:
  virtual ~DravelTestMetric() = default;
  virtual std::string ToString() const = 0;  // its name

  // Nothing until it has been reached.
  virtual std::optional<MetricResult> Evaluate(FootballMatch& match, const DravelTest& test,
                                               DravelTestRunContext& runContext) = 0;

  const std::vector<MetricResult>& ReferenceResults() const { return referenceResults; }
  void AddReferenceResult(const MetricResult& result);  // in place of those for the same parameters
  float GetReferenceResult(const DravelTestParametrizedFloatParams& runParams) const;  // -1 without one
  std::string FormatReferenceResults() const;
  void ClearReferenceResults() { referenceResults.clear(); }

  static void Describe(base::Description<DravelTestMetric>& type);

 protected:
  // Of a speed in m/s, or a parameter of the run; here the name of a category is none.
  static SpeedCategory GetSpeed(const DravelTestParametrizedFloatParams& runParams,
                                const std::string& speedOrSpeedCategory);

 private:
  std::vector<MetricResult> referenceResults;
};

}  // namespace football
