/*
 * Checks the commands that tell an animation state machine what to do and when. A command is a
 * list of timed entries, and the latest one that has begun supplies the parameters. The other
 * tests cover cloning and comparing footballer commands, delaying their ball contact, and which
 * angles turn along when parameters are rotated.
 */
#include <gtest/gtest.h>

#include "base/Exception.h"
#include "football/animation/FootballerAnimationCommand.h"
#include "football/animation/GoalkeeperAnimationCommand.h"

namespace football {
namespace {

// Both kinds of command share no type here but offer the same calls, so one template checks them
// alike.
template <class Command>
void ExpectTheLatestEntryThatHasBegun() {
  Command command;
  EXPECT_EQ(command.GetParametersForTime(0), nullptr);
  for (float time : {0.0f, 1.0f, 2.0f}) command.AddEntry(time, {});
  const auto entryAt = [&](float time) {
    // Compares addresses, so it relies on the command handing out a pointer into its own entries;
    // null or a copy would never match and the loop would run on.
    size_t index = 0;
    while (&command.entries[index].parameters != command.GetParametersForTime(time)) ++index;
    return index;
  };
  // Before the first entry has begun, the first one applies already.
  EXPECT_EQ(entryAt(-5), 0u);
  EXPECT_EQ(entryAt(0.99f), 0u);
  EXPECT_EQ(entryAt(0.992f), 1u);  // half a tick early
  EXPECT_EQ(entryAt(9), 2u);
}

TEST(AnimationCommand, AppliesTheLatestEntryThatHasBegun) {
  ExpectTheLatestEntryThatHasBegun<DravelFootballerAnimationCommand>();
  ExpectTheLatestEntryThatHasBegun<DravelGoalkeeperAnimationCommand>();
}

TEST(FootballerAnimationCommand, IsAClonesEqualUntilItKicks) {
  MatchMemory memory;
  auto command = memory.New<DravelFootballerAnimationCommand>();
  command->AddEntry(1, {.speed = SpeedCategory::Run, .ballContactType = BallContactType::DribbleNoContact});
  // A dribble without contact is neither: it has no contact to delay, and yet it is no mere
  // locomotion.
  EXPECT_FALSE(command->IsBallContactCommand());
  EXPECT_FALSE(command->IsLocomotionCommand());
  EXPECT_THROW(command->DelayBallContactEntry(1), base::Exception);

  command->AddEntry(2, {.ballContactType = BallContactType::FreeKick});
  command->completionTime = 2;
  auto clone = command->Clone(memory);
  clone->playerBehaviourType = BehaviourType::Kick1D;
  // The behaviour type doesn't take part in the comparison.
  EXPECT_TRUE(*clone == *command);

  clone->DelayBallContactEntry(0.5f);
  // The contact moves from 2 to 2.5 and takes completionTime along, while the earlier entry stays
  // at 1. The original keeps its times, so the two now differ.
  EXPECT_EQ(clone->KickEntry()->time, 2.5f);
  EXPECT_EQ(clone->completionTime, 2.5f);
  EXPECT_EQ(clone->entries[0].time, 1);
  EXPECT_FALSE(*clone == *command);

  command->kickDescriptor = memory.New<KickDescriptor>(Vector3{20, 0, 0});
  clone = command->Clone(memory);
  EXPECT_TRUE(clone->kickDescriptor->Equals(*command->kickDescriptor));
  // Even a clone whose descriptor has equal contents isn't equal once there is a kick.
  EXPECT_FALSE(*clone == *command);
  EXPECT_THROW(command->SetStats({.runSpeed = 0, .goalkeeping = 0}), base::Exception);
}

TEST(FootballerParameters, TurnOnlyWhatBelongsToThePitch) {
  DravelFootballerStateMachineParameters parameters = {
      .orientation = 170, .direction = 90, .ballHorizontalDirectionAngle = 30, .kickDirection = -20};
  parameters.RotateByAngle(20);
  // 170 + 20 is 190, which wraps to -170. The direction stays, while the angles of ball and kick
  // turn by 20 as well.
  EXPECT_EQ(parameters.orientation, -170);
  EXPECT_EQ(parameters.direction, 90);
  EXPECT_EQ(parameters.ballHorizontalDirectionAngle, 50);
  EXPECT_EQ(parameters.kickDirection, 0);
  EXPECT_EQ(parameters.ToString(),
            "PARAMETERS Locomotion Speed: Stop, Orientation: -170, Direction: 90, Defensive: False, LookAtDir: 0");
}

}  // namespace
}  // namespace football
