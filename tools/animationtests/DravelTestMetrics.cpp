/*
 * Measures how many seconds pass between one input of a footballer and the moment he is in the
 * state that a metric describes. The shared Evaluate works out the time since the input and asks
 * the virtual IsReached whether the state holds now; the subclasses differ in that question and in
 * the fields it needs. They keep nothing from earlier calls, so an answer rests on the match as it
 * stands.
 */
#include "tools/animationtests/DravelTestMetrics.h"

#include "base/Describe.h"

namespace football {

// With an input at 1.5 s and the match at 2.1 s the result is 0.6, provided that the state holds
// at that moment. The input's time can be a formula, so it is worked out with the run's
// parameters.
std::optional<MetricResult> DravelTestInputMetric::Evaluate(FootballMatch& match, const DravelTest& test,
                                                            DravelTestRunContext& runContext) {
  const auto& inputs = base::At(test.playerDescriptors, playerIndex).inputs;
  const float sinceInput = TimeOf(match) - base::At(inputs, inputIndex).time.GetValue(runContext.runParams);
  // Before the input the state isn't even looked at: a footballer who is already in it would
  // otherwise give a negative duration.
  if (sinceInput < 0 || !IsReached(TestedPlayer::Of(match, test, playerIndex), runContext.runParams))
    return std::nullopt;
  return MetricResult{.runParams = runContext.runParams, .result = sinceInput};
}

// A kick clip alone isn't enough, he has to touch the ball as well; a touch with another contact
// type doesn't count either.
bool DravelTestKickDurationMetric::IsReached(const TestedPlayer& player,
                                             const DravelTestParametrizedFloatParams&) const {
  return player.IsTouchingBall() && IsKick(player.Metadata().ballContactType);
}

bool DravelTestPlayerOrientationMetric::IsReached(const TestedPlayer& player,
                                                  const DravelTestParametrizedFloatParams& runParams) const {
  return IsWithin(player.Orientation(), orientation.GetValue(runParams), orientationTolerance);
}

bool DravelTestAccelerationMetric::IsReached(const TestedPlayer& player,
                                             const DravelTestParametrizedFloatParams&) const {
  return !player.Metadata().accelerate && player.Metadata().inSpeed == speed;
}

bool DravelTestAnimationMetric::IsReached(const TestedPlayer& player, const DravelTestParametrizedFloatParams&) const {
  return player.Plays(animationName, acceptMirrored);
}

bool DravelTestDirectionChangeMetric::IsReached(const TestedPlayer& player,
                                                const DravelTestParametrizedFloatParams& runParams) const {
  const auto& layer = player.playing.baseLayer;
  const InterruptibilityRangeRuntime* part = layer.CurrentNodeInterruptibilityRange();
  // The current part of the clip can have an out speed of its own, which then replaces the clip's.
  // Without a part, or where it doesn't use its speed, the clip's metadata decides.
  const bool hasOwnSpeed = part && part->interruptionParams.useOutSpeed;
  const SpeedCategory speed = hasOwnSpeed ? part->interruptionParams.outSpeed : player.Metadata().outSpeed;
  // All four have to hold in the same call. The orientation has a tolerance, while direction and
  // speed must equal what is asked for.
  return IsWithin(player.Orientation(), orientation.GetValue(runParams), orientationTolerance) &&
         player.Metadata().outDirection == direction.GetValue(runParams) &&
         Has(layer.CurrentNodeInterruptibilityType(), InterruptibilityType::FullyInterruptible) &&
         speed == GetSpeed(runParams, speedOrSpeedCategory);
}

// --- In files --------------------------------------------------------------------------------------------------------

void DravelTestInputMetric::Describe(base::Description<DravelTestInputMetric>& type) {
  using Self = DravelTestInputMetric;
  // The metrics below name this type as their base, so they list just the fields that they add.
  type.Name("DravelTestInputMetric").Base<DravelTestMetric>();
  type.Field<&Self::playerIndex>("PlayerIndex").Field<&Self::inputIndex>("InputIndex");
}

void DravelTestKickDurationMetric::Describe(base::Description<DravelTestKickDurationMetric>& type) {
  type.Name("DravelTestKickDurationMetric").Base<DravelTestInputMetric>();
}

void DravelTestPlayerOrientationMetric::Describe(base::Description<DravelTestPlayerOrientationMetric>& type) {
  using Self = DravelTestPlayerOrientationMetric;
  type.Name("DravelTestPlayerOrientationMetric").Base<DravelTestInputMetric>();
  type.Field<&Self::orientation>("Orientation").Field<&Self::orientationTolerance>("OrientationTolerance");
}

void DravelTestAccelerationMetric::Describe(base::Description<DravelTestAccelerationMetric>& type) {
  type.Name("DravelTestAccelerationMetric").Base<DravelTestInputMetric>();
  type.Field<&DravelTestAccelerationMetric::speed>("Speed");
}

void DravelTestAnimationMetric::Describe(base::Description<DravelTestAnimationMetric>& type) {
  using Self = DravelTestAnimationMetric;
  type.Name("DravelTestAnimationMetric").Base<DravelTestInputMetric>();
  type.Field<&Self::animationName>("AnimationName").Field<&Self::acceptMirrored>("AcceptMirrored");
}

void DravelTestDirectionChangeMetric::Describe(base::Description<DravelTestDirectionChangeMetric>& type) {
  using Self = DravelTestDirectionChangeMetric;
  type.Name("DravelTestDirectionChangeMetric").Base<DravelTestInputMetric>();
  type.Field<&Self::orientation>("Orientation").Field<&Self::orientationTolerance>("OrientationTolerance");
  type.Field<&Self::direction>("Direction").Field<&Self::speedOrSpeedCategory>("SpeedOrSpeedCategory");
}

}  // namespace football
