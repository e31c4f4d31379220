#include "football/views/PoseInertia.h"

#include <gtest/gtest.h>

#include "football/animation/PlayerSkeleton.h"
#include "football/match/Time.h"

namespace football {
namespace {

RuntimePose PoseWith(float armAngle) {
  RuntimePose pose;
  pose.boneLocalRotations.resize(PlayerSkeleton::BoneCount);
  pose.boneLocalRotations[PlayerSkeleton::LeftArm] = Quaternion::Euler(armAngle, 0, 0);
  pose.bonePositions.pelvis = {0, 0.95f - armAngle / 1000, 0};
  return pose;
}

// An arm that hangs is raised at once by another clip, which goes on slowly from there.
TEST(PoseInertia, ComesToASuddenPoseWithoutAJump) {
  struct Case {
    float timeToTouch;
    int32_t ticks;  // until he is there
    float fastest;  // degrees a tick
  };
  for (const Case& c : {Case{-1, 15, 13}, Case{0.1f, 6, 30}}) {
    PoseInertia inertia;
    RuntimePose shown = PoseWith(0);
    for (int32_t i = 0; i < 3; ++i) inertia.Smooth(shown, -1);
    for (int32_t tick = 0; tick < 40; ++tick) {
      const RuntimePose before = shown, clip = PoseWith(100 + float(tick));
      shown = clip;
      inertia.Smooth(shown, c.timeToTouch);
      const auto arm = [](const RuntimePose& pose) { return pose.boneLocalRotations[PlayerSkeleton::LeftArm]; };
      EXPECT_LT(Angle(arm(before), arm(shown)), c.fastest) << tick;
      EXPECT_LT(Distance(before.bonePositions.pelvis, shown.bonePositions.pelvis), 0.03f) << tick;
      if (tick >= c.ticks) {
        EXPECT_EQ(arm(shown), arm(clip)) << tick;
      }
    }
  }
}

// An arm is swinging when he throws himself down, faster than any clip leads one to expect.
TEST(PoseInertia, SwingsNoLimbAwayInAFall) {
  PoseInertia inertia;
  RuntimePose shown = PoseWith(0);
  for (float angle = 0; angle <= 40; angle += 10) inertia.Smooth(shown = PoseWith(angle), -1);
  for (int32_t tick = 1; tick <= 10; ++tick) {
    shown = PoseWith(40);
    shown.bonePositions.pelvis.y -= 0.08f * float(tick);
    inertia.Smooth(shown, -1);
    EXPECT_LT(Angle(PoseWith(40).boneLocalRotations[PlayerSkeleton::LeftArm],
                    shown.boneLocalRotations[PlayerSkeleton::LeftArm]),
              25)
        << tick;
  }
}

}  // namespace
}  // namespace football
