#include "football/animation/RuntimeKeyFrame.h"

#include "football/match/FootballMath.h"

namespace football {
namespace {

struct Contacts {
  const BallContactInfo& a;
  const BallContactInfo& b;
};

void Blend(Vector3 positionA, float orientationA, Vector3 positionB, float orientationB, Contacts contacts,
           float factor, RuntimeKeyFrame& out) {
  out.rootMotionPosition = base::Lerp(positionA, positionB, factor);
  out.rootMotionOrientation = base::DeltaAngle(0, base::LerpAngle(orientationA, orientationB, factor));
  if (!contacts.a.hasBallContact || !contacts.b.hasBallContact) return;
  out.ballContactInfo.hasBallContact = true;
  out.ballContactInfo.timeToContact = base::Lerp(contacts.a.timeToContact, contacts.b.timeToContact, factor);
}

// The first bone of a limb hangs on one of the middle, whose axes aren't turned round, so it makes up for that: half a
// turn about x. It is written out, as going through angles would lose precision.
Quaternion TurnedRound(Quaternion q) { return {q.w, -q.z, q.y, -q.x}; }

Quaternion Mirrored(Quaternion rotation, const AnimationMirroringInfo::Entry& entry) {
  if (entry.flipYandZ) rotation = {rotation.x, -rotation.y, -rotation.z, rotation.w};
  if (entry.rotateBy180Multiplier) rotation = TurnedRound(rotation);
  return rotation;
}

float Weight(const RuntimePose::Masked& layer, size_t bone, const AnimationMirroringInfo& info) {
  return layer.mask[layer.mirrored ? size_t(info.boneMappings[bone]) : bone];
}

}  // namespace

void RuntimePose::CopyToMasked(RuntimePose& target, std::span<const float> mask, float blendFactor, bool mirrored,
                               const AnimationMirroringInfo& mirroringInfo) const {
  for (size_t bone = 0; bone < boneLocalRotations.size(); ++bone) {
    const float weight = Weight({*this, mask, mirrored}, bone, mirroringInfo) * blendFactor;
    target.boneLocalRotations[bone] = Lerp(target.boneLocalRotations[bone], boneLocalRotations[bone], weight);
  }
}

void RuntimePose::CopyPoseMaskedBlended(const Masked& oldPose, const Masked& newPose, float blendFactor,
                                        const AnimationMirroringInfo& mirroringInfo, RuntimePose& outPose) {
  for (size_t bone = 0; bone < outPose.boneLocalRotations.size(); ++bone) {
    Quaternion& rotation = outPose.boneLocalRotations[bone];
    const auto with = [&](const Masked& layer) {
      return Lerp(rotation, layer.pose.boneLocalRotations[bone], Weight(layer, bone, mirroringInfo));
    };
    rotation = Lerp(with(oldPose), with(newPose), blendFactor);
  }
}

RuntimeKeyFrame::RuntimeKeyFrame(int32_t boneCount) {
  pose.bonePositionArray.resize(size_t(boneCount));
  pose.boneLocalRotations.resize(size_t(boneCount));
}

void RuntimeKeyFrame::GetBlendedKeyframe(const AnimationData& clip, const KeyFrameIndexes& frames,
                                         RuntimeKeyFrame& out) {
  const auto lower = size_t(frames.lower);
  const auto upper = size_t(frames.upper);
  const KeyFrame& a = clip.keyFrames[lower];
  const KeyFrame& b = clip.keyFrames[upper];
  Blend(a.rootMotionPosition, a.rootMotionOrientation, b.rootMotionPosition, b.rootMotionOrientation,
        {a.ballContactInfo, b.ballContactInfo}, frames.lerpFactor, out);
  const auto from = clip.BoneLocalRotations(lower);
  const auto to = clip.BoneLocalRotations(upper);
  for (size_t bone = 0; bone < out.pose.boneLocalRotations.size(); ++bone)
    out.pose.boneLocalRotations[bone] = Slerp(from[bone], to[bone], frames.lerpFactor);
  out.pose.bonePositions = BonePositions::Lerp(clip.bonePositions[lower], clip.bonePositions[upper], frames.lerpFactor);
}

void RuntimeKeyFrame::GetBlendedKeyframe(const RuntimeKeyFrame& a, const RuntimeKeyFrame& b, float blendFactor,
                                         RuntimeKeyFrame& out) {
  Blend(a.rootMotionPosition, a.rootMotionOrientation, b.rootMotionPosition, b.rootMotionOrientation,
        {a.ballContactInfo, b.ballContactInfo}, blendFactor, out);
  for (size_t bone = 0; bone < out.pose.boneLocalRotations.size(); ++bone) {
    out.pose.boneLocalRotations[bone] =
        Slerp(a.pose.boneLocalRotations[bone], b.pose.boneLocalRotations[bone], blendFactor);
    out.pose.bonePositionArray[bone] =
        base::Lerp(a.pose.bonePositionArray[bone], b.pose.bonePositionArray[bone], blendFactor);
  }
  out.pose.bonePositions = BonePositions::Lerp(a.pose.bonePositions, b.pose.bonePositions, blendFactor);
}

void RuntimeKeyFrame::MirrorKeyframe(const AnimationMirroringInfo& mirroringInfo) {
  for (const auto& entry : mirroringInfo.mirroringActions) {
    Quaternion& rotation1 = pose.boneLocalRotations[size_t(entry.index1)];
    Quaternion& rotation2 = pose.boneLocalRotations[size_t(entry.index2)];
    Vector3& position1 = pose.bonePositionArray[size_t(entry.index1)];
    Vector3& position2 = pose.bonePositionArray[size_t(entry.index2)];
    const bool isPair = entry.index1 != entry.index2;  // a bone of the middle is mirrored once
    rotation1 = Mirrored(rotation1, entry);
    position1.x = -position1.x;
    if (!isPair) continue;
    rotation2 = Mirrored(rotation2, entry);
    position2.x = -position2.x;
    std::swap(rotation1, rotation2);
    std::swap(position1, position2);
  }
  pose.bonePositions.FlipX();
  rootMotionOrientation = -rootMotionOrientation;
}

}  // namespace football
