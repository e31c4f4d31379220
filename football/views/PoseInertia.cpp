#include "football/views/PoseInertia.h"

#include "base/math/SmoothStep.h"
#include "football/animation/PlayerSkeleton.h"
#include "football/match/Time.h"

namespace football {
namespace {

constexpr float LongestSurprise = 15;  // ticks: a quarter of a second
constexpr float SuddenHips = 0.02f;
constexpr float LeftOfASwing = 0.4f;

// By how many degrees a joint may be elsewhere than it would have gone. Legs that run or kick change their ways fast.
float Sudden(size_t bone) {
  using namespace PlayerSkeleton;
  if (bone >= LeftUpLeg && bone <= RightToeBaseEnd) return 28;
  const bool isArm = (bone >= LeftShoulder && bone <= LeftHand) || bone >= RightShoulder;
  return isArm ? 12 : 6;
}

}  // namespace

bool PoseInertia::IsSurprised(const RuntimePose& pose) const {
  // After a surprise nobody knows yet how the clip goes on.
  const float patience = wasSurprised ? 2 : 1;
  if (Distance(hips + (wasSurprised ? Vector3() : hipsStep), pose.bonePositions.pelvis) > patience * SuddenHips)
    return true;
  for (size_t i = 0; i < joints.size(); ++i) {
    const Quaternion expected = wasSurprised ? joints[i].clip : joints[i].clip * joints[i].clipStep;
    if (Angle(expected, pose.boneLocalRotations[i]) > patience * Sudden(i)) return true;
  }
  return false;
}

float PoseInertia::NextShare() {
  if (ticksLeft <= 0) return 0;
  return base::SmoothStep(std::max(--ticksLeft, 0.0f) / ticks);
}

void PoseInertia::Smooth(RuntimePose& pose, float timeToTouch) {
  Vector3& pelvis = pose.bonePositions.pelvis;
  if (joints.empty()) {
    for (const Quaternion rotation : pose.boneLocalRotations) joints.push_back({.clip = rotation, .shown = rotation});
    hips = shownHips = pelvis;
  }
  // His swing carries him on, but surprise after surprise it is spent: legs would fly away in a fall.
  const float swing = wasSurprised ? LeftOfASwing : 1;
  wasSurprised = IsSurprised(pose);
  if (wasSurprised) {
    for (size_t i = 0; i < joints.size(); ++i)
      joints[i].offset = pose.boneLocalRotations[i].Inverse() * joints[i].shown * Slerp({}, joints[i].shownStep, swing);
    hipsOffset = shownHips + shownHipsStep * swing - pelvis;
    ticks = ticksLeft =
        timeToTouch < 0 ? LongestSurprise : std::clamp(timeToTouch / TickDuration, 1.0f, LongestSurprise);
  }

  const float share = NextShare();
  for (size_t i = 0; i < joints.size(); ++i) {
    Joint& joint = joints[i];
    Quaternion& rotation = pose.boneLocalRotations[i];
    joint.clipStep = joint.clip.Inverse() * rotation;
    joint.clip = rotation;
    if (share > 0) rotation = rotation * Slerp({}, joint.offset, share);
    joint.shownStep = joint.shown.Inverse() * rotation;
    joint.shown = rotation;
  }
  hipsStep = pelvis - hips;
  hips = pelvis;
  pelvis += hipsOffset * share;
  shownHipsStep = pelvis - shownHips;
  shownHips = pelvis;
}

}  // namespace football
