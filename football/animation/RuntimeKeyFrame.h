#pragma once

#include <span>
#include <vector>

#include "football/animation/AnimationData.h"
#include "football/animation/AnimationMirroringInfo.h"

namespace football {

// The pose of one player, into which clips are blended, masked and mirrored. Its owner makes it once and writes into it
// again and again.
struct RuntimePose {
  std::vector<Vector3> bonePositionArray;
  std::vector<Quaternion> boneLocalRotations;
  BonePositions bonePositions;

  // A pose that a layer adds to another: the mask says how much each bone takes part. A mirrored pose reads it
  // mirrored.
  struct Masked {
    const RuntimePose& pose;
    std::span<const float> mask;
    bool mirrored = false;
  };

  // Turns the bones of `target` towards this pose, without moving them.
  void CopyToMasked(RuntimePose& target, std::span<const float> mask, float blendFactor, bool mirrored,
                    const AnimationMirroringInfo& mirroringInfo) const;
  // The same while one layer's clip gives way to another.
  static void CopyPoseMaskedBlended(const Masked& oldPose, const Masked& newPose, float blendFactor,
                                    const AnimationMirroringInfo& mirroringInfo, RuntimePose& outPose);
};

struct RuntimeKeyFrame {
  RuntimePose pose;
  Vector3 rootMotionPosition;
  float rootMotionOrientation = 0;
  BallContactInfo ballContactInfo;

  RuntimeKeyFrame() = default;
  explicit RuntimeKeyFrame(int32_t boneCount);

  // From one frame (at 0) to the other (at 1); none of them may be `out`. Its contact changes only where both have one.
  static void GetBlendedKeyframe(const AnimationData& clip, const KeyFrameIndexes& frames, RuntimeKeyFrame& out);
  static void GetBlendedKeyframe(const RuntimeKeyFrame& a, const RuntimeKeyFrame& b, float blendFactor,
                                 RuntimeKeyFrame& out);

  // The pose and the turn; where the root has moved and where the ball is met stay.
  void MirrorKeyframe(const AnimationMirroringInfo& mirroringInfo);
};

// What it takes to blend the poses of two clips.
struct PoseBuffers {
  explicit PoseBuffers(int32_t boneCount) : previous(boneCount), current(boneCount) {}

  RuntimeKeyFrame previous;
  RuntimeKeyFrame current;
};

}  // namespace football
