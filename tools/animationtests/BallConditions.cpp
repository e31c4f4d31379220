#include "tools/animationtests/BallConditions.h"

#include "base/Describe.h"
#include "core/QvLog.h"
#include "core/helpers/StringFormat.h"
#include "football/ball/BallController.h"
#include "football/diagnostics/AnimationEngineStatHelpers.h"
#include "football/match/FootballMath.h"
#include "football/match/VectorText.h"

namespace football {

using core::Substitute;

// --- Touches ---------------------------------------------------------------------------------------------------------

std::optional<ConditionResult> DravelTestBallEventCondition::Evaluate(FootballMatch& match, const DravelTest& test,
                                                                      DravelTestRunContext& runContext,
                                                                      std::span<const float>) {
  const float now = TimeOf(match);
  const TestedPlayer player = TestedPlayer::Of(match, test, playerIndex);
  const bool happens = player.IsTouchingBall() && player.Metadata().ballContactType == ballEvent &&
                       !(approach && approach->isBallContactAborted);
  if (happens && (!useTime || now >= minTime.GetValue(runContext.runParams)))
    return Judge(player, match.MatchContext().ballController->GetPosition(), now, runContext.runParams);

  approach = player.body.CurrentCommand();
  if (!useTime || now <= maxTime.GetValue(runContext.runParams)) return std::nullopt;
  return Decide(false,
                Substitute("{0} didn't trigger {1} before time {2}", player.name, ballEvent,
                           maxTime.GetValue(runContext.runParams)),
                "");
}

ConditionResult DravelTestBallEventCondition::Judge(const TestedPlayer& player, Vector3 ball, float now,
                                                    const DravelTestParametrizedFloatParams& runParams) const {
  const auto valueOf = [&](const DravelTestParametrizedFloat& number) { return number.GetValue(runParams); };
  const Vector3 touch = BallContactPositionWorld(player.playing.CurrentNodeContext(), player.body.CurrentTransform());
  const Vector3 target = {valueOf(positionX), valueOf(positionY), valueOf(positionZ)};
  const float sliding = approach ? approach->horizontalOffsetPerSecond.Length() : 0;

  std::string faults;
  if (useTime && now > valueOf(maxTime))
    faults +=
        Substitute(" didn't trigger {0} in time interval {1} - {2} ; ", ballEvent, valueOf(minTime), valueOf(maxTime));
  if (usePosition && Distance(touch, target) > positionTolerance)
    faults += Substitute(
        "    at {0:F3} recorded contact position {1} is not less than {2} unit(s) of distance away from point {3} ; ",
        now, ToFixed(touch, 3), positionTolerance, ToFixed(target, 3));
  if (useBallPosition && GFUtil::DistHorizontal(touch, ball) > ballPositionTolerance)
    faults += Substitute(
        "    at {0:F3} recorded ball position {1} is not less than {2} unit(s) of distance away from foot {3} ; ", now,
        ToFixed(Get2D(ball), 3), ballPositionTolerance, ToFixed(Get2D(touch), 3));
  if (useMaxSliding && sliding > valueOf(maxSliding))
    faults += Substitute("  recorded sliding {0:F3} [m/s] is not less than tolerable {1:F3} [m/s]", sliding,
                         valueOf(maxSliding));
  return Decide(faults.empty(), player.name + faults,
                Substitute("{0} EXPECTED TO FAIL but triggered {1}", player.name, ballEvent));
}

std::optional<ConditionResult> DravelTestBallSpeedCondition::Evaluate(FootballMatch& match, const DravelTest&,
                                                                      DravelTestRunContext& runContext,
                                                                      std::span<const float>) {
  const auto valueOf = [&](const DravelTestParametrizedFloat& number) { return number.GetValue(runContext.runParams); };
  const float now = TimeOf(match);
  const float start = valueOf(checkTime), end = valueOf(checkEndTime);
  if (now < start) return std::nullopt;

  const Range allowed(valueOf(minSpeed), valueOf(maxSpeed));
  if (now > end)
    return Decide(false,
                  Substitute("Ball speed was not in range {0:F2}-{1:F2} in time interval {2:F3}-{3:F3}",
                             allowed.minValue, allowed.maxValue, start, end),
                  "");
  const float speed = match.MatchContext().ballController->GetVelocity().Length();
  if (!allowed.IsInRangeInclusive(speed)) return std::nullopt;
  return Decide(true, "",
                Substitute("Ball speed check EXPECTED TO FAIL but ball speed {0} was within range {1:F2}-{2:F2} at "
                           "{3:F3}",
                           speed, allowed.minValue, allowed.maxValue, now));
}

// --- Metrics ---------------------------------------------------------------------------------------------------------

std::optional<ConditionResult> DravelMetricChangeCondition::Evaluate(FootballMatch&, const DravelTest& test,
                                                                     DravelTestRunContext& runContext,
                                                                     std::span<const float> metricsReport) {
  const float result = base::At(metricsReport, metricIndex);
  if (result < 0) return std::nullopt;
  const DravelTestMetric& metric = *base::At(test.metrics, metricIndex);
  const float reference = metric.GetReferenceResult(runContext.runParams);
  if (reference >= 0 && !EvaluateCondition(reference, result))
    return ConditionResult{
        .success = conditionExpectedToFail,
        .message = Substitute("Metric {0} result has changed from {1:F4} to {2:F4}", metric, reference, result)};
  return ConditionResult{.success = !conditionExpectedToFail,
                         .message = Substitute("Metric {0} result EXPECTED TO CHANGE but has not changed", metric)};
}

bool DravelMetricChangeCondition::EvaluateCondition(float reference, float result) const {
  switch (type) {
    case TypeValues::LessOrEqual: return result <= reference + tolerance;
    case TypeValues::Equal: return std::abs(result - reference) < tolerance;
    case TypeValues::GreaterOrEqual: return result >= reference - tolerance;
  }
  throw base::ArgumentOutOfRangeException("type");
}

DravelTestRunReport::TestSingleAggregatedConditionReport DravelTestAggregatedMetricsCondition::Evaluate(
    const DravelTest& test, DravelTestRunReport::TestRunMetricsReport& metricsReport) try {
  constexpr float Epsilon = 0.001f;
  const auto report =
      std::ranges::find(metricsReport.results, &test, [](const auto& each) { return each.Test().get(); });
  if (report == metricsReport.results.end()) throw base::Exception("No metric was measured");
  const auto metric = std::ranges::find(report->metricsResults, metricIndex,
                                        &DravelTestRunReport::SingleTestMetricRunReport::metricIndex);
  if (metric == report->metricsResults.end()) throw base::Exception("The metric was never reached");

  std::string faults;
  const auto validate = [&](bool isWanted, std::string_view name, float value, float reference) {
    if (isWanted && value > reference + Epsilon)
      faults += Substitute(" {0} out of range, Value = {1:0.000} > Expected = {2:0.000}.", name, value, reference);
  };
  validate(validateMin, "Min", metric->minResult, referenceMin);
  validate(validateMax, "Max", metric->maxResult, referenceMax);
  validate(validateAvg, "Avg", metric->avgResult, referenceAvgMax);

  const bool holds = faults.empty();
  metric->successful = holds != conditionExpectedToFail;
  if (!holds)
    for (MetricResult& run : metric->interpolatedResults)
      if ((validateMin && referenceMin < run.result) || (validateMax && referenceMax < run.result))
        run.successful = false;
  if (holds)
    return {.success = !conditionExpectedToFail,
            .message = conditionExpectedToFail ? "Aggregated metric was supposed to fail, but didn't. All metrics are "
                                                 "in reference range."
                                               : "All aggregated metrics are in range."};
  return {.success = conditionExpectedToFail,
          .message = conditionExpectedToFail ? "Aggregated metric was supposed to fail, and did."
                                             : "Aggregated metrics are out of range -" + faults};
} catch (...) {
  core::QvLog::Error("An aggregated condition can't be evaluated", base::Exception::Current(),
                     "DravelTestAggregatedMetricsCondition");
  return {};
}

// --- In files --------------------------------------------------------------------------------------------------------

void DravelTestBallEventCondition::Describe(base::Description<DravelTestBallEventCondition>& type) {
  using Self = DravelTestBallEventCondition;
  type.Name("DravelTestBallEventCondition").Base<DravelTestCondition>();
  type.Field<&Self::playerIndex>("PlayerIndex").Field<&Self::ballEvent>("BallEvent");
  type.Field<&Self::useTime>("UseTime").Field<&Self::minTime>("MinTime").Field<&Self::maxTime>("MaxTime");
  type.Field<&Self::usePosition>("UsePosition").Field<&Self::positionX>("PositionX");
  type.Field<&Self::positionY>("PositionY").Field<&Self::positionZ>("PositionZ");
  type.Field<&Self::positionTolerance>("PositionTolerance");
  type.Field<&Self::useMaxSliding>("UseMaxSliding").Field<&Self::maxSliding>("MaxSliding");
  type.Field<&Self::useBallPosition>("UseBallPosition").Field<&Self::ballPositionTolerance>("BallPositionTolerance");
}

void DravelTestBallSpeedCondition::Describe(base::Description<DravelTestBallSpeedCondition>& type) {
  using Self = DravelTestBallSpeedCondition;
  type.Name("DravelTestBallSpeedCondition").Base<DravelTestCondition>();
  type.Field<&Self::checkTime>("CheckTime").Field<&Self::checkEndTime>("CheckEndTime");
  type.Field<&Self::minSpeed>("MinSpeed").Field<&Self::maxSpeed>("MaxSpeed");
}

void DravelMetricChangeCondition::Describe(base::Description<DravelMetricChangeCondition>& type) {
  using Self = DravelMetricChangeCondition;
  type.Name("DravelMetricChangeCondition").Base<DravelTestCondition>();
  type.Field<&Self::metricIndex>("MetricIndex").Field<&Self::type>("Type").Field<&Self::tolerance>("Tolerance");
}

void DravelTestAggregatedMetricsCondition::Describe(base::Description<DravelTestAggregatedMetricsCondition>& type) {
  using Self = DravelTestAggregatedMetricsCondition;
  type.Name("DravelTestAggregatedMetricsCondition").Base<DravelTestAggregatedCondition>();
  type.Field<&Self::metricIndex>("MetricIndex");
  type.Field<&Self::validateMin>("ValidateMin").Field<&Self::referenceMin>("ReferenceMin");
  type.Field<&Self::validateMax>("ValidateMax").Field<&Self::referenceMax>("ReferenceMax");
  type.Field<&Self::validateAvg>("ValidateAvg").Field<&Self::referenceAvgMax>("ReferenceAvgMax");
}

}  // namespace football
