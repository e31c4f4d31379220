/*
 * Plays shipped clips for ten seconds and checks how far they carry a player. The way is the sum
 * of the root motion of the ticks, so an error in looping or speed would add up and show.
 */
#include <gtest/gtest.h>

#include "football/animation/PlayerSkeleton.h"
#include "football/match/Time.h"
#include "football/tests/ShippedLibrary.h"

namespace football {
namespace {

TEST(ShippedClips, CarryPlayersAtTheirSpeed) {
  const auto library = ShippedLibrary();
  EXPECT_EQ(library->GetBonesCount(), PlayerSkeleton::BoneCount);
  EXPECT_NE(library->FindGoalkeeperNode(AnimationLibrary::GoalkeeperStartNodeName), nullptr);

  const auto metresInTenSeconds = [&](std::string_view name) {
    const FootballerAnimationNode& node = *library->FindFootballerNode(name, true);
    DravelNodeContext context;
    context.animationSequence.StartAtTime(node.Animation(), 0, 1, node.Mirrored(), node.Metadata().loop);
    Vector3 way;
    // 600 ticks are ten seconds, so 45 m along z means 4.5 m/s and -30 m along x means 3 m/s
    // sideways.
    for (int tick = 0; tick < 600; ++tick) {
      node.Tick(TickDuration, nullptr, context, {});
      way += context.RootMotionPositionDelta();
    }
    return way;
  };
  EXPECT_NEAR(metresInTenSeconds(AnimationLibrary::FootballerStartNodeName).Length(), 0, 0.001f);
  EXPECT_NEAR(metresInTenSeconds("fwd_s05_a000").z, 45, 0.05f);
  EXPECT_NEAR(metresInTenSeconds("side_s03_a000").x, -30, 0.05f);
}

}  // namespace
}  // namespace football
