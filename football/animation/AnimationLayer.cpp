/*
 * Blends the motion, bone positions and pose of two clips during a transition. Without a previous
 * clip, the current one's values are used alone.
 */
#include "football/animation/AnimationLayer.h"

#include "football/animation/RuntimeKeyFrame.h"

namespace football {

DravelTransform FadingClips::RootMotionDelta() const {
  const Vector3 step = current.RootMotionPositionDelta();
  // At progress 0.25, steps of 0.1 and 0.2 give 0.125.
  return {previous ? base::Lerp(previous->RootMotionPositionDelta(), step, progress) : step,
          current.rootMotionOrientationDelta};
}

BonePositions FadingClips::CurrentBonePositions() const {
  const BonePositions places = current.animationSequence.CurrentBonePositions();
  if (!previous) return places;
  // Progress can start above 1 if a transition begins with more time elapsed than it lasts: 0.3 of
  // 0.2 seconds gives 1.5. The clamp then keeps the new clip's positions.
  return BonePositions::Lerp(previous->animationSequence.CurrentBonePositions(), places, base::Clamp01(progress));
}

void FadingClips::GetCurrentFrame(const AnimationMirroringInfo& mirroringInfo, PoseBuffers& buffers,
                                  RuntimeKeyFrame& out) const {
  if (!previous) {
    current.animationSequence.GetCurrentKeyFrame(mirroringInfo, out);
    return;
  }
  previous->animationSequence.GetCurrentKeyFrame(mirroringInfo, buffers.previous);
  current.animationSequence.GetCurrentKeyFrame(mirroringInfo, buffers.current);
  RuntimeKeyFrame::GetBlendedKeyframe(buffers.previous, buffers.current, progress, out);
}

}  // namespace football
