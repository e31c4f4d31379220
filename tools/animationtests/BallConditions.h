#pragma once

#include "tools/animationtests/TestedPlayer.h"

// Conditions on the ball, and on how a test's metrics came out.
namespace football {

// A footballer touches the ball so. Without a time it waits for as long as the run lasts.
class DravelTestBallEventCondition final : public DravelTestCondition {
 public:
  int32_t playerIndex = 0;
  BallContactType ballEvent = BallContactType::None;
  bool useTime = false;
  DravelTestParametrizedFloat minTime, maxTime;
  bool usePosition = false;  // of the touch
  DravelTestParametrizedFloat positionX, positionY, positionZ;
  float positionTolerance = 1;
  bool useMaxSliding = false;  // m/s of drift on his way to it
  DravelTestParametrizedFloat maxSliding = "1";
  bool useBallPosition = false;  // the ball is where he touches it
  float ballPositionTolerance = 1;

  std::string ToString() const override { return "Ball event"; }
  std::string Description() const override {
    return "Tests if given ball event happened at position (X,Z) with given tolerance and/or at given time range.";
  }
  void Reset() override { approach = nullptr; }
  std::optional<ConditionResult> Evaluate(FootballMatch& match, const DravelTest& test,
                                          DravelTestRunContext& runContext, std::span<const float>) override;

  static void Describe(base::Description<DravelTestBallEventCondition>& type);

 private:
  ConditionResult Judge(const TestedPlayer& player, Vector3 ball, float now,
                        const DravelTestParametrizedFloatParams& runParams) const;

  // What he carried out before this tick: a touch may have given him another command.
  std::shared_ptr<DravelFootballerAnimationCommand> approach;
};

class DravelTestBallSpeedCondition final : public DravelTestCondition {
 public:
  DravelTestParametrizedFloat checkTime, checkEndTime;  // at some moment between them
  DravelTestParametrizedFloat minSpeed, maxSpeed;

  std::string ToString() const override { return "Ball speed"; }
  std::string Description() const override { return "Tests if ball speed is in the given range at the given moment."; }
  std::optional<ConditionResult> Evaluate(FootballMatch& match, const DravelTest&, DravelTestRunContext& runContext,
                                          std::span<const float>) override;

  static void Describe(base::Description<DravelTestBallSpeedCondition>& type);
};

// A metric is as it was when its references were stored. What has none hasn't changed.
class DravelMetricChangeCondition final : public DravelTestCondition {
 public:
  enum class TypeValues : int32_t { LessOrEqual, Equal, GreaterOrEqual };

  int32_t metricIndex = 0;
  TypeValues type = TypeValues::LessOrEqual;
  float tolerance = 0;

  std::string ToString() const override { return "Metric change"; }
  std::string Description() const override {
    return "Tests if specific metric value does not comply to the reference value.";
  }
  std::optional<ConditionResult> Evaluate(FootballMatch&, const DravelTest& test, DravelTestRunContext& runContext,
                                          std::span<const float> metricsReport) override;
  bool EvaluateCondition(float reference, float result) const;

  static void Describe(base::Description<DravelMetricChangeCondition>& type);
};

constexpr auto EnumNames(DravelMetricChangeCondition::TypeValues) {
  using enum DravelMetricChangeCondition::TypeValues;
  return std::to_array<base::EnumName<DravelMetricChangeCondition::TypeValues>>(
      {{LessOrEqual, "LessOrEqual"}, {Equal, "Equal"}, {GreaterOrEqual, "GreaterOrEqual"}});
}

class DravelTestAggregatedMetricsCondition final : public DravelTestAggregatedCondition {
 public:
  int32_t metricIndex = 0;
  bool validateMin = false;
  float referenceMin = 0;  // all of these are the largest that are allowed
  bool validateMax = false;
  float referenceMax = 0;
  bool validateAvg = false;
  float referenceAvgMax = 0;

  std::string ToString() const override { return "Aggregated Metrics"; }
  std::string Description() const override { return "Tests if aggregated metrics are within reference values"; }
  // Also marks the metric, and the runs that were too slow.
  DravelTestRunReport::TestSingleAggregatedConditionReport Evaluate(
      const DravelTest& test, DravelTestRunReport::TestRunMetricsReport& metricsReport) override;

  static void Describe(base::Description<DravelTestAggregatedMetricsCondition>& type);
};

}  // namespace football
