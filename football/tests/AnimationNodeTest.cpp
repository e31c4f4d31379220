/*
 * Plays made-up clips and checks the motion, events and choices that come of them. Sequences turn
 * elapsed time into root motion and contact events, and the node context bends a clip's turn
 * towards a target. Footballer nodes add a slow turn during straight stretches and are found by a
 * numeric key; goalkeeper nodes decide which clip may follow which. The clips move at a steady
 * speed and turn evenly, so expected values can be worked out by hand.
 */
#include <gtest/gtest.h>

#include "base/Exception.h"
#include "football/animation/FootballerAnimationNode.h"
#include "football/animation/GoalkeeperAnimationNode.h"
#include "football/match/Time.h"
#include "football/tests/TestClips.h"

namespace football {
namespace {

DravelAnimationSequence Start(const AnimationDataHolder& clip, float stretch = 1, bool mirrored = false,
                              bool loop = false, float time = 0) {
  DravelAnimationSequence sequence;
  sequence.StartAtTime(clip, time, stretch, mirrored, loop);
  return sequence;
}

TEST(DravelAnimationSequence, MovesOnAcrossTheEndOfALoopAndStopsAtThatOfAnyOtherClip) {
  const AnimationDataHolder clip = MakeClip(11, 3, 45);
  DravelAnimationSequence loop = Start(clip, 1, false, true, 0.95f);
  loop.Animate(0.1f);
  // Starting at 0.95 of a clip of length 1, a step of 0.1 leaves 0.05 in the next round. The loop
  // time wraps, while currentTime counts on.
  EXPECT_NEAR(loop.loopTime, 0.05f, 1e-6f);
  EXPECT_NEAR(loop.currentTime, 1.05f, 1e-6f);
  EXPECT_NEAR(loop.rootTranslationDelta.x, -0.15f * 0.6788f, 1e-4f);  // to the end he faces 42.75 degrees off his way
  // Until the end he covers 0.05 * 3 = 0.15, split by the sine and cosine of 42.75 degrees; after
  // the wrap he faces straight ahead again and adds 0.15 to z alone.
  EXPECT_NEAR(loop.rootTranslationDelta.z, 0.15f * 0.7343f + 0.15f, 1e-4f);
  EXPECT_NEAR(loop.rootOrientationDelta, 4.5f, 1e-4f);

  DravelAnimationSequence once = Start(clip, 1, false, false, 0.95f);
  once.Animate(0.1f);
  // The flag marks just the step that ran over the end. The next one stands still and no longer
  // sets it.
  EXPECT_TRUE(once.wasOutOfRange);
  EXPECT_EQ(once.currentTime, clip.data.length);
  once.Animate(0.01f);
  EXPECT_FALSE(once.wasOutOfRange);
  EXPECT_EQ(once.rootTranslationDelta.Length(), 0);
}

TEST(DravelAnimationSequence, SeesItsMotionInThePlayersOwnSpaceAndMirrorsIt) {
  const AnimationDataHolder clip = MakeClip(11, 3, 90);
  DravelAnimationSequence sequence = Start(clip, 1, false, false, 0.9f);
  DravelAnimationSequence mirrored = Start(clip, 1, true, false, 0.9f);
  sequence.Animate(0.1f);
  mirrored.Animate(0.1f);
  // He faces 81 degrees to the right, so that way on is to his left.
  EXPECT_NEAR(sequence.rootTranslationDelta.x, -0.3f * 0.98769f, 1e-4f);
  EXPECT_NEAR(sequence.rootTranslationDelta.z, 0.3f * 0.15643f, 1e-4f);
  EXPECT_EQ(mirrored.rootTranslationDelta.x, -sequence.rootTranslationDelta.x);
  EXPECT_EQ(mirrored.rootOrientationDelta, -sequence.rootOrientationDelta);
  // At the end he faces 90 degrees to the right, so his speed of 3 points wholly to the left.
  EXPECT_NEAR(sequence.GetRelativeExitVelocity().x, -3, 1e-3f);
}

TEST(DravelAnimationSequence, AnnouncesAndReportsItsContactOnceHoweverFastItPlays) {
  const AnimationDataHolder clip = MakeClip(11, 3, 0, 4);
  for (const float stretch : {0.7f, 1.0f, 1.4f, 1.5f, 9.0f}) {
    DravelAnimationSequence sequence;
    // The coming kick is announced by the start itself, before a single step has been played.
    EXPECT_EQ(sequence.StartAtTime(clip, 0, stretch, true, false).type, AnimationEventType::WillKick);
    std::vector<AnimationEvent> events;
    float timeOfKick = 0;
    for (int tick = 1; tick <= 100; ++tick) {
      const AnimationEvent event = sequence.Animate(TickDuration);
      if (event.type != AnimationEventType::None) events.push_back(event);
      if (event.type == AnimationEventType::Kick) timeOfKick = float(tick) * TickDuration;
    }
    // From 1.5 on the warning shortly before the kick is dropped, and the kick may be off by up to
    // 0.1 instead of about a tick.
    const bool isFast = stretch >= 1.5f;
    ASSERT_EQ(events.size(), isFast ? 1u : 2u) << stretch;
    EXPECT_EQ(events.back().type, AnimationEventType::Kick);
    EXPECT_EQ(events.back().ballKickSpeed, 20);
    // The sequence plays mirrored, which puts the contact at negative x.
    EXPECT_EQ(events.back().ballContactOffset.x, -0.1f);
    if (!isFast) {
      EXPECT_EQ(events.front().type, AnimationEventType::AboutToKick);
    }
    // The contact lies at frame 4, so at 0.4; stretched by 0.7 it is due at about 0.57.
    EXPECT_NEAR(timeOfKick, 0.4f / stretch, isFast ? 0.1f : TickDuration + 1e-5f) << stretch;
  }
}

// The factor is what the clip's own turn is multiplied by. To reach -120 with a clip that turns by
// 90, going on to 240 keeps its sense of turning and gives 240 / 90; the plain quotient would be
// negative and play the turn backwards.
TEST(DravelNodeContext, BendsATurnTheShortWayOrTheLongOne) {
  const AnimationDataHolder clip = MakeClip(3);
  struct Case {
    float animation, target, factor;
  };
  for (const auto& [animation, target, factor] : std::to_array<Case>({
           {90, 45, 0.5f},
           {90, 100, 100 / 90.0f},
           {90, -120, 240 / 90.0f},
           {-90, 120, 240 / 90.0f},
           {90, -60, 2},   // three quarters of a turn aren't enough
           {90, -10, 0},   // better no turn than one that ends further away
           {0.5f, 90, 1},  // there is no turn to bend
       })) {
    DravelNodeContext context;
    context.animationSequence = Start(clip);
    context.UpdateWarpRotationFactor(animation, target);
    EXPECT_FLOAT_EQ(context.warpRotationFactor, factor) << animation << " to " << target;
  }
}

TEST(FootballerAnimationNode, TurnsStraightClipsSlowlyTowardsTheWantedFacing) {
  const AnimationDataHolder clip = MakeClip(31);
  const FootballerAnimationNode forward(clip, {.outSpeed = SpeedCategory::Run}, false);
  const FootballerAnimationNode toSide(clip, {.outSpeed = SpeedCategory::Jog, .outDirection = 90}, false);
  DravelFootballerStateMachineParameters parameters = {.speed = SpeedCategory::Run, .orientation = -100};
  const auto turnOf = [&](const FootballerAnimationNode& node, DravelNodeContext::Window window) {
    // A new context for each call keeps one case's turn out of the next.
    DravelNodeContext context;
    context.animationSequence = Start(clip);
    context.straightSegmentRotationWarp = window;
    node.Tick(0.1f, nullptr, context, parameters);
    return context.rootMotionOrientationDelta;
  };
  // A step of 0.1 turns by 7.5 at most here, so 75 a second.
  EXPECT_FLOAT_EQ(turnOf(forward, {0, 3}), -7.5f);
  // The window opens at 0.2, which this step doesn't reach.
  EXPECT_FLOAT_EQ(turnOf(forward, {0.2f, 3}), 0);
  // This clip moves 90 to the side, so -100 - 90 = -190 is left to turn, which is the same as 170
  // to the right.
  EXPECT_FLOAT_EQ(turnOf(toSide, {0, 3}), 18);  // -190 is nearer the other way round
  parameters.orientation = 3;
  // Less is left than the step allows, so he turns by just 3 and doesn't overshoot.
  EXPECT_FLOAT_EQ(turnOf(forward, {0, 3}), 3);
  parameters.parametersShouldBeIgnored = true;
  EXPECT_FLOAT_EQ(turnOf(forward, {0, 3}), 0);
}

TEST(FootballerAnimationNode, IsFoundByWhatItDoesAndItsTurnInEighths) {
  const auto key = [](BallContactType type, float orientation) {
    return FootballerAnimationNode::CalculateNodeKey(type, orientation, {}, {});
  };
  // The type fills the thousands and the turn, rounded to steps of 45 without its sign, the rest:
  // 100 becomes 90.
  EXPECT_EQ(key(BallContactType::Kick, 100), 3090);
  EXPECT_EQ(key(BallContactType::Kick, -180), 3180);
  // Ties go to the even step: 22.5 is half a step and becomes 0, 67.5 is one and a half and
  // becomes two, so 90.
  EXPECT_EQ(key(BallContactType::Kick, 22.5f), 3000);
  EXPECT_EQ(key(BallContactType::Kick, 67.5f), 3090);
  // For this type the turn doesn't enter the key.
  EXPECT_EQ(key(BallContactType::DribbleNoContact, 100), 4000);

  const FootballerAnimationMetadata metadata = {
      .inDirection = 180, .outOrientation = 180, .outDirection = -90, .ballIncomingAngle = {-75, 0}};
  const auto mirrored = metadata.MirroredClone();
  // A direction of 180 stays as it is, while an orientation of 180 changes its sign.
  EXPECT_EQ(mirrored.inDirection, 180);
  EXPECT_EQ(mirrored.outOrientation, -180);
  EXPECT_EQ(mirrored.outDirection, 90);
  // The bounds change places as well as signs, so that the smaller one still comes first.
  EXPECT_EQ(mirrored.ballIncomingAngle, Range(0, 75));
  EXPECT_TRUE(mirrored.MirroredClone().IsSame(metadata));
}

TEST(GoalkeeperAnimationNode, FollowsWhereSpeedAndHandsAllowIt) {
  const AnimationDataHolder clip = MakeClip(3);
  const auto node = [&clip](GoalkeeperAnimationMetadata metadata) {
    return GoalkeeperAnimationNode(clip, std::move(metadata), false);
  };
  // The node asked is the one that would come next, and the argument is the one playing before it.
  const auto idle = node({.outSpeedRange = {0, 0.5f}});
  const auto jog = node({.inSpeed = 3, .inDirection = 90, .outSpeed = 3, .outSpeedRange = {2, 4}, .outDirection = 90});
  const auto run = node({.inSpeed = 5, .outSpeed = 5, .outSpeedRange = {4, 6}});
  const auto held = node({.outSpeedRange = {0, 0.5f}, .ballContactType = GoalkeeperBallContactType::Catch});
  using enum SpeedMatchMode;
  EXPECT_FALSE(idle.CanFollow(jog, false, Match));
  // An instant stop is allowed from a jog at 3 but not from a run at 5.
  EXPECT_TRUE(idle.CanFollow(jog, false, AllowInstantStop));
  EXPECT_FALSE(idle.CanFollow(run, false, AllowInstantStop));
  EXPECT_FALSE(jog.CanFollow(idle, false, IsStopOrIsMoving));
  EXPECT_TRUE(jog.CanFollow(idle, false, None));
  EXPECT_FALSE(jog.CanFollow(run, false, None));  // another direction
  // A catch may follow a run despite its own low speed range, so speeds don't bind it.
  EXPECT_TRUE(held.CanFollow(run, false, Match));
  // After a catch the idle clip without the ball is ruled out unless the second argument permits
  // it.
  EXPECT_FALSE(idle.CanFollow(held, false, Match));
  EXPECT_TRUE(idle.CanFollow(held, true, Match));

  EXPECT_TRUE(jog.MatchesParams({.speed = 3, .direction = 90, .stance = GoalkeeperStance::Mid}));
  // Speed alone isn't enough: the opposite direction or another stance rules the clip out.
  EXPECT_FALSE(jog.MatchesParams({.speed = 3, .direction = -90, .stance = GoalkeeperStance::Mid}));
  EXPECT_FALSE(jog.MatchesParams({.speed = 3, .direction = 90, .stance = GoalkeeperStance::Low}));
}

}  // namespace
}  // namespace football
