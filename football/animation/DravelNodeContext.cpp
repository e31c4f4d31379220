#include "football/animation/DravelNodeContext.h"

#include "base/Exception.h"
#include "base/Text.h"
#include "football/match/StateFields.h"

namespace football {

void DravelNodeContext::Window::VisitFields(StateFields& fields) { fields("Start", start)("End", end); }

void DravelNodeContext::Animate(float deltaTime) {
  animationEvent = animationSequence.Animate(deltaTime);
  ApplyRootMotionDeltas();
}

void DravelNodeContext::Clear() {
  const DravelNodeContext old = *this;
  *this = {};
  animationSequence = old.animationSequence;
  realAnimationPlayTime = old.realAnimationPlayTime;
  realAnimationDuration = old.realAnimationDuration;
}

void DravelNodeContext::UpdateWarpRotationFactor(float animationRotation, float targetRotation) {
  if (std::abs(animationRotation) < 1) return;
  // A turn that goes the other way is completed the long way round, but for not more than three quarters.
  float target = targetRotation;
  if (animationRotation > 0 && target < 0) target = std::min(target + 360, 270.0f);
  if (animationRotation < 0 && target > 0) target = std::max(target - 360, -270.0f);

  float factor = target / animationRotation;
  if (factor < 0)
    throw base::Exception("WarpRotationFactor must not be negative! targetLocalRotation=" + base::ToText(target) +
                          " animation=" + animationSequence.clip->sourceClipName);
  const float miss = std::abs(base::DeltaAngle(factor * animationRotation, targetRotation));
  if (miss > 0.1f) factor = std::abs(base::DeltaAngle(0, targetRotation)) < miss ? 0 : 2;
  warpRotationFactor = factor;
}

void DravelNodeContext::VisitFields(StateFields& fields) {
  fields("AnimationEvent", animationEvent)("WarpRotationFactor", warpRotationFactor);
  fields("RootMotionOrientationDelta", rootMotionOrientationDelta);
  fields("StraightSegmentRotationWarp", straightSegmentRotationWarp);
  fields("RotationSegmentRotationWarp", rotationSegmentRotationWarp);
  fields("RealAnimationPlayTime", realAnimationPlayTime)("RealAnimationDuration", realAnimationDuration);
  fields("RealBallContactTime", realBallContactTime)("MaxSpeedTimeStretchFactor", maxSpeedTimeStretchFactor);
  fields("HasInitialAnimationEvent", hasInitialAnimationEvent);
  fields("AnimationSequence", animationSequence);
}

}  // namespace football
