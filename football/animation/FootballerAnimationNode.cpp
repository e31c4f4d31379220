#include "football/animation/FootballerAnimationNode.h"

#include "base/Checked.h"
#include "football/animation/AnimationEngine.h"
#include "football/match/StateFields.h"
#include "football/match/Time.h"

namespace football {
namespace {

const InterruptibilityDataRuntime& Interruptibility(const FootballerAnimationMetadata& metadata) {
  return base::Deref(metadata.interruptibility);
}

}  // namespace

void AccelerationContext::VisitFields(StateFields& fields) {
  fields("RealElapsedTime", realElapsedTime)("RealDuration", realDuration);
  fields("AccelerationFactorStart", accelerationFactorStart)("AccelerationFactorEnd", accelerationFactorEnd);
}

FootballerAnimationNode::FootballerAnimationNode(const AnimationDataHolder& clip, FootballerAnimationMetadata data,
                                                 bool isMirrored)
    : animation(&clip), metadata(std::move(data)), mirrored(isMirrored) {
  ballContactInfo = base::At(clip.data.keyFrames, 0).ballContactInfo;
  if (mirrored) ballContactInfo = ballContactInfo.Mirror();
}

InterruptibilityType FootballerAnimationNode::GetInterruptibilityTypeAtTime(float time) const {
  if (Interruptibility(metadata).isFullyInterruptible) return InterruptibilityType::FullyInterruptible;
  const auto* range = GetInterruptibilityRangeAtTime(time);
  return range ? range->type : InterruptibilityType::None;
}

const InterruptibilityRangeRuntime* FootballerAnimationNode::GetInterruptibilityRangeAtTime(float time) const {
  const auto frame = int32_t(time / animation->data.frameTime);
  for (const auto& range : Interruptibility(metadata).interruptibilityRanges)
    if (range.startFrame <= frame && frame <= range.endFrame) return &range;
  return nullptr;
}

bool FootballerAnimationNode::ExistsRangeAtOutSpeed(float afterTime, SpeedCategory speed) const {
  const auto frame = int32_t(afterTime / animation->data.frameTime);
  return std::ranges::any_of(Interruptibility(metadata).interruptibilityRanges, [&](const auto& range) {
    return range.startFrame > frame && range.type == InterruptibilityType::FullyInterruptible &&
           range.interruptionParams.useOutSpeed && range.interruptionParams.outSpeed == speed;
  });
}

void FootballerAnimationNode::Tick(float deltaTime, const AccelerationContext* acceleration, DravelNodeContext& context,
                                   const DravelFootballerStateMachineParameters& parameters) const {
  context.realAnimationPlayTime += deltaTime;
  context.animationSequence.accelerationTimeStretchFactor =
      acceleration
          ? GetDribbleTimeStretchFactor(acceleration->realElapsedTime + HalfTick, acceleration->realDuration,
                                        acceleration->accelerationFactorStart, acceleration->accelerationFactorEnd)
          : 1;
  context.Animate(deltaTime);
  if (parameters.parametersShouldBeIgnored) return;

  const float time = context.LoopTime();
  if (context.rotationSegmentRotationWarp.Contains(time)) {
    context.ApplyWarpRotationFactor();
    return;
  }
  if (!context.straightSegmentRotationWarp.Contains(time)) return;
  const bool changesDirection = metadata.outDirection != metadata.inDirection || metadata.inDirection != 0;
  const float turnRate = changesDirection ? AnimationEngineConsts::MaxDirectionChangeDeltaRotationPerSecond
                                          : AnimationEngineConsts::MaxStraightSegmentDeltaRotationPerSecond;
  context.ApplyWarpRotationDelta(
      base::MoveTowards(0, GetTargetOrientationForWarping(parameters, metadata), turnRate * deltaTime));
}

float FootballerAnimationNode::GetDribbleTimeStretchFactor(float realElapsedTime, float realDuration, float factorStart,
                                                           float factorEnd) {
  if (realDuration == 0) return 1;
  if (factorStart == factorEnd) return factorEnd;
  const float progress = realElapsedTime / (realDuration - TransitionDuration);
  return factorStart + (factorEnd - factorStart) * (progress < 1 ? progress : 1);
}

float FootballerAnimationNode::GetTargetOrientationForWarping(const DravelFootballerStateMachineParameters& parameters,
                                                              const FootballerAnimationMetadata& metadata) {
  const float orientation = parameters.orientation;
  return base::DeltaAngle(
      0, parameters.IsStop() ? orientation : orientation + parameters.direction - metadata.outDirection);
}

int32_t FootballerAnimationNode::CalculateNodeKey(BallContactType ballContactType, float orientation,
                                                  PlayerCelebrationAttitude celebrationAttitude,
                                                  PlayerSpecialActionType specialActionType) {
  int32_t turn =
      ballContactType == BallContactType::DribbleNoContact ? 0 : int32_t(std::nearbyint(orientation / 45)) * 45;
  while (turn > 180) turn -= 360;
  while (turn <= -180) turn += 360;
  return int32_t(ballContactType) * 1000 + int32_t(celebrationAttitude) * 100000 +
         int32_t(specialActionType) * 1000000 + turn;
}

int32_t FootballerAnimationNode::GetNodeKey() const {
  return CalculateNodeKey(metadata.ballContactType, metadata.outOrientation, metadata.celebrationAttitude,
                          metadata.specialActionType);
}

}  // namespace football
