#include "football/animation/AnimationSelector.h"

#include <gtest/gtest.h>

#include "football/animation/DravelFootballerStateMachine.h"
#include "football/tests/ShippedLibrary.h"

namespace football {
namespace {

using State = AnimationSelector::AnimationStateDescriptor;
using Parameters = DravelFootballerStateMachineParameters;

const DravelFootballerStateMachine& Machine() { return ShippedLibrary()->FootballerStateMachine(); }

std::string Chosen(const State& state, const Parameters& wish) {
  AnimationSelectionResult result;
  Machine().GetAnimationSelector(wish).GetTargetAnimationNode(state, wish, {}, result);
  return result.GetNode() ? result.GetNode()->ToString() : "";
}

TEST(AnimationSelector, ChoosesTheClipThatFitsTheWishAndTheMovementBeforeIt) {
  using enum BallContactType;
  using enum SpeedCategory;
  const auto touch = [](BallContactType type, SpeedCategory speed, float orientation, float height = 0.11f) {
    return Parameters{.speed = speed,
                      .orientation = orientation,
                      .kickSpeed = 15,
                      .kickDirection = orientation,
                      .ballContactType = type,
                      .ballContactHeight = height};
  };
  const State stands, runs{Run}, runsBackwards{Run, 180};
  struct Case {
    State state;
    Parameters wish;
    std::string clip;
  };
  const Case cases[] = {
      // Half turns go the way that is wanted, also those out of a backward run.
      {runs, {.speed = Run, .orientation = 170}, "fwd_s0505_a180"},
      {runs, {.speed = Run, .orientation = -170}, "fwd_s0505_a180M"},
      {runsBackwards, {.speed = Sprint, .orientation = 150}, "back-fwd_s0505_a180"},
      {runsBackwards, {.speed = Sprint, .orientation = -150}, "back-fwd_s0505_a180M"},
      {runsBackwards, {.speed = Sprint, .orientation = 20}, "back-fwd_s0505_a000"},
      {stands, {.speed = Run, .orientation = 80}, "fwd_s0005_a090"},
      {runs, {.speed = Stop}, "fwd_s0500_a000"},
      // Nobody changes his speed at once, backwards neither.
      {runsBackwards, {.speed = Jog, .direction = 180}, "back_s0503_a000"},
      // A ball on the ground is kicked out of the run by who runs, and from standing by who stands or goes backwards.
      {runs, touch(Kick, Run, 0), "kick_s0505_a000_h00_flat"},
      {stands, touch(Kick, Stop, 0), "kick_s0000_a000_h00_flat"},
      {runsBackwards, touch(Kick, Stop, 0), "kick_s0000_a000_h00_flat"},
      // There are no tackles round the corner.
      {stands, touch(StandingTackle, Stop, 60), "tackle_s0000_a045"},
      {runs, touch(SlideTackle, Stop, 60), "slidetackle_s0500_a000"},
      // Nobody touches the ball at a walk: he runs. Between two touches he may go at any speed.
      {runs, touch(Dribble, Run, 85), "dribble_fwd_s0505_a090_h00"},
      {runs, touch(Dribble, Walk, 0), "dribble_fwd_s0505_a000_h00"},
      {runs, touch(DribbleNoContact, Walk, 0), "dribbling_fwd_s0101"},
      {stands, {.orientation = 50, .celebrationAttitude = PlayerCelebrationAttitude::Cheerful}, "celebrate_s0000_a090"},
      {stands, {.celebrationAttitude = PlayerCelebrationAttitude::Disappointed}, "regret_s0000_a000"},
  };
  for (const Case& test : cases) EXPECT_EQ(Chosen(test.state, test.wish), test.clip) << test.wish.ToString();
}

TEST(AnimationSelector, BreaksOffOnlyWhatMayBeBrokenOff) {
  const auto after = [](DravelFootballerStateMachineContext context, const Parameters& wish, int32_t ticks) {
    for (; ticks > 0; --ticks) Machine().Tick(context, wish);
    return context.CurrentNode()->ToString();
  };
  DravelFootballerStateMachineContext kicking = Machine().CreateContext();
  const Parameters kick = {.kickSpeed = 15, .ballContactType = BallContactType::Kick};
  for (int32_t tick = 0; tick < 12; ++tick) Machine().Tick(kicking, kick);
  const std::string kickClip = kicking.CurrentNode()->ToString();
  EXPECT_EQ(kickClip, "kick_s0000_a000_h00_flat");

  EXPECT_EQ(after(kicking, {.speed = SpeedCategory::Sprint}, 3), kickClip);
  EXPECT_EQ(after(kicking, {.celebrationAttitude = PlayerCelebrationAttitude::Cheerful}, 3), kickClip);
  EXPECT_NE(after(kicking, {.specialActionType = PlayerSpecialActionType::StaggerLowBody}, 1), kickClip);
  EXPECT_TRUE(after(kicking, {.speed = SpeedCategory::Sprint}, 120).starts_with("fwd_s07_a000"));

  // A wish that can't be leaves him where he is, in the middle of his clip.
  const float time = kicking.CurrentNodeContext().CurrentTime();
  Machine().Tick(kicking, {.direction = 45});
  EXPECT_EQ(kicking.CurrentNodeContext().CurrentTime(), time);
}

}  // namespace
}  // namespace football
