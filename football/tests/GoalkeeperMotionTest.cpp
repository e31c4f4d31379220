/*
 * Drives one goalkeeper through a running match, tick by tick, and checks where his body, his
 * hands and the ball end up. Most tests take the same path: the ball is shot so that it reaches a
 * point after a given time, the generator is asked for a save, and the command of that save is
 * given to the body before the match ticks on. The shot has to come before the question, because
 * the answer is worked out from the ball as it flies at that moment. Catches and deflections come
 * back through callbacks of the animation controller.
 */
#include <gtest/gtest.h>

#include "base/Text.h"
#include "football/animation/GoalkeeperAnimationCommandGenerator.h"
#include "football/ball/BallAuthority.h"
#include "football/ball/PhysicalBallSolver.h"
#include "football/match/DeploymentProviders.h"
#include "football/match/FootballMatch.h"
#include "football/match/FootballMath.h"
#include "football/match/Goalkeeper.h"
#include "football/tests/ShippedLibrary.h"

namespace football {
namespace {

// The left goal, its goalkeeper a metre before the line, and nobody else who would move.
struct GoalkeeperMotion : testing::Test {
  GoalkeeperMotion() {
    match.Initialize(StadiumSetupData::WithoutScene(), kickOff);
    goal = Keeper().MyGoalPosition();
  }
  // The cast isn't checked at run time, so player 0 has to be a goalkeeper in the deployment that
  // the match was initialized with.
  Goalkeeper& Keeper() { return static_cast<Goalkeeper&>(*context.footballPlayers[PlayerId{0}]); }
  DravelGoalkeeperAnimationController& Body() { return Keeper().AnimationController(); }

  // The playing clip keeps its contact point relative to the body, and the transform brings it
  // into the world. The result is where the clip expects the ball, so it has to be read while the
  // clip of the save still plays.
  Vector3 Hands() {
    const auto& clip = Body().StateMachineContext().CurrentNodeContext().animationSequence;
    return Body().CurrentTransform().TransformPoint(clip.CurrentBallContactInfo().contactPosition);
  }
  void Stand(int32_t ticks) { StepAside(ticks, 0); }
  // Gives one entry at time 0 that holds for the whole command, then ticks. Stand comes here with
  // speed 0, which makes the direction 0 as well.
  void StepAside(int32_t ticks, float speed = 3) {
    auto steps = context.memory.New<DravelGoalkeeperAnimationCommand>();
    steps->AddEntry(0, {.speed = speed, .orientation = 90, .direction = speed > 0 ? 90.0f : 0.0f});
    Body().SetCommand(steps);
    for (int32_t tick = 0; tick < ticks; ++tick) match.Tick();
  }
  // Until he stands before his goal again, without the ball.
  void Wait() {
    // The 250 ticks let an earlier dive play out. He is placed last, so that none of this motion
    // can carry him off the spot again.
    Stand(250);
    context.ballAuthority->ReleaseTheBall(Body());
    Body().SetInitialPosition(goal + Vector3{1, 0, 0}, 90, false);
  }
  // The kick is calculated from where the ball is, so the ball has to be placed first. The time is
  // that of the flight to the target: 22 m in 1.1 s makes about 20 m/s along the pitch.
  void Shoot(Vector3 from, Vector3 target, float seconds) {
    context.ballController->SetPosition(from);
    context.ballController->Kick(PhysicalBallSolver::CalculateKickForHighBallWithTimeToContactUsingSimulation(
        context.ballController->GetPosition(), target, seconds, {}));
  }
  // Only asks for a save and plays nothing: the caller has to pass the command on. With an empty
  // decision no outcome is forced, and the rating counts.
  auto Dive(const GoalkeeperSaveDecision& decision, float rating = 0) {
    return context.goalkeeperCommandGenerator->ProcessDiveQuery(context.CurrentTime(),
                                                                {.goalkeeper = &Keeper(),
                                                                 .ball = &context.ballController->PhysicalBall(),
                                                                 .goalPosition = goal,
                                                                 .goalkeeperOVR = rating,
                                                                 .decision = decision});
  }

  // Declared before the match, which gets a pointer to it: members are built in this order and
  // destroyed in reverse, so it outlives the match. The context below refers into the match and so
  // comes after it.
  const GoalkeeperHeuristicsHolder reach = {.deflectParams = {{0.9f, 16, 4}, {0, 16, 4}},
                                            .catchParams = {{2, 16, 4}, {0.3f, 11, 4}}};
  DIdidizudDefaultDeploymentProvider kickOff;
  FootballMatch match{{.animationLibrary = ShippedLibrary(), .goalkeeperHeuristics = &reach}};
  FootballMatchContext& context = match.MatchContext();
  Vector3 goal;
};

// Three heights, five places across the goal and two kinds of contact make 30 shots.
TEST_F(GoalkeeperMotion, MeetsShotsIntoAllCornersWithHisHands) {
  using enum GoalkeeperBallContactType;
  int32_t caught = 0, deflected = 0;
  // Kept as named objects because the same callbacks are needed to unsubscribe after the loop.
  // They write to locals of this test.
  const base::Callback<void()> atCatch = [&] { ++caught; };
  const base::Callback<void()> atDeflection = [&] { ++deflected; };
  Body().OnBallCaught += atCatch;
  Body().OnBallDeflected += atDeflection;

  for (const float height : {0.2f, 1.1f, 2.2f})
    for (const float aside : {-3.2f, -1.5f, 0.0f, 1.5f, 3.2f})
      for (const auto type : {Catch, Deflect}) {
        const std::string shot = base::ToText(type) + " " + base::ToText(aside) + ", " + base::ToText(height);
        Wait();
        if (type == Deflect) StepAside(20);  // in the middle of a step he can dive as well
        Shoot(goal + Vector3{22, 0.11f, 4}, goal + Vector3{0, height, aside}, 1.1f);
        const auto save = Dive(
            {.shouldFakeOutcome = true, .fakedOutcome = GoalkeeperDefendOutcome::Success, .fakedContactType = type});
        ASSERT_TRUE(save) << shot;
        // The clip may be stretched to meet the ball in time, but by no more than a quarter: from
        // 0.75 to 1.25.
        EXPECT_NEAR(save->command->LastEntry()->parameters.timeStretchFactor, 1, 0.25f) << shot;
        context.ballController->SetExternalOffset(save->ballOffsetContext);
        Body().SetCommand(save->command);
        Vector3 ballBefore;
        // Ends with the tick of the contact, so ballBefore is the ball one tick earlier and the
        // contact clip is still there for Hands. Without a contact it gives up after 80 ticks, and
        // the counts below fail.
        for (int32_t tick = 0; tick < 80 && caught + deflected == 0; ++tick) {
          ballBefore = context.ballController->GetPosition();
          match.Tick();
        }
        EXPECT_EQ(caught, type == Catch) << shot;
        EXPECT_EQ(deflected, type == Deflect) << shot;
        EXPECT_LT(Distance(Hands(), ballBefore), 0.5f) << shot;  // not further than it flies in a tick
        EXPECT_EQ(context.ballAuthority->GoalkeeperHoldingBall() == &Body(), type == Catch) << shot;
        EXPECT_LT(Distance(Hands(), context.ballController->GetPosition()), 0.02f) << shot;
        // The loop above runs only while the sum is 0, so a count left over would keep the next
        // shot from being played at all.
        caught = deflected = 0;
      }
  Body().OnBallCaught -= atCatch;
  Body().OnBallDeflected -= atDeflection;
}

TEST_F(GoalkeeperMotion, ReachesMoreTheBetterHeIs) {
  // One shot serves both ratings. No tick passes between the two questions, so nothing but the
  // rating can change the outcome.
  Shoot(goal + Vector3{22, 0.11f, 0}, goal + Vector3{0, 1, 1.5f}, 1);
  for (const auto& [rating, outcome] :
       {std::pair(0.2f, GoalkeeperDefendOutcome::Miss), {0.8f, GoalkeeperDefendOutcome::Success}}) {
    const auto save = Dive({}, rating);
    // A miss is an answer too: he gets a dive that doesn't reach the ball.
    ASSERT_TRUE(save);
    EXPECT_EQ(save->contactOutcome, outcome) << rating;
  }
}

// Even if the game wants the save.
TEST_F(GoalkeeperMotion, IsBeatenWhereNoManGetsInTime) {
  for (const auto& [seconds, outcome] :
       {std::pair(0.25f, GoalkeeperDefendOutcome::Miss), {0.7f, GoalkeeperDefendOutcome::Success}}) {
    Wait();
    // The target is 3 m from the middle of the goal. To cover that in 0.25 s he would need 12 m/s,
    // but in 0.7 s about 4.3 m/s, so the wanted success is granted only to the second.
    Shoot(goal + Vector3{9, 0.11f, 0}, goal + Vector3{0, 0.8f, 3}, seconds);
    const auto save = Dive({.shouldFakeOutcome = true,
                            .fakedOutcome = GoalkeeperDefendOutcome::Success,
                            .fakedContactType = GoalkeeperBallContactType::Deflect});
    ASSERT_TRUE(save);
    EXPECT_EQ(save->contactOutcome, outcome) << seconds;
    Body().SetCommand(save->command);
    float fastest = 0;
    for (int32_t tick = 0; tick < 60; ++tick) {
      // Speed is measured from one tick to the next, so a jump of the body within a single tick
      // shows up too. Wait has placed him before this loop, and that jump isn't counted.
      const Vector3 before = Keeper().Position();
      match.Tick();
      fastest = std::max(fastest, Distance(Keeper().Position(), before) / TickDuration);
    }
    EXPECT_LT(fastest, 9) << seconds;
    EXPECT_GT(fastest, 3) << "he tries";
  }
}

// The game may want a corner of it, or no corner.
TEST_F(GoalkeeperMotion, SendsDeflectedBallsWhereTheyAreWanted) {
  for (const float aside : {-3.2f, 3.2f})
    for (const auto wanted : {GoalkeeperDeflectType::ToPlay, GoalkeeperDeflectType::ToCorner}) {
      Wait();
      Shoot(goal + Vector3{22, 0.11f, 0}, goal + Vector3{0, 0.3f, aside}, 1);
      const auto save = Dive({.shouldFakeOutcome = true,
                              .fakedOutcome = GoalkeeperDefendOutcome::Success,
                              .fakedContactType = GoalkeeperBallContactType::Deflect,
                              .fakedDeflectType = wanted});
      ASSERT_TRUE(save);
      context.ballController->SetExternalOffset(save->ballOffsetContext);
      Body().SetCommand(save->command);
      Vector3 velocity;
      // The velocity is taken at the moment of the deflection, as the ticks that follow change it.
      // The callback refers to a variable of this round and is removed before the round ends.
      const base::Callback<void()> atDeflection = [&] { velocity = context.ballController->GetVelocity(); };
      Body().OnBallDeflected += atDeflection;
      for (int32_t tick = 0; tick < 80; ++tick) match.Tick();
      Body().OnBallDeflected -= atDeflection;
      // Both sides count alike, so the sign is dropped. A velocity of 5 along x and 5 along z
      // gives 45 degrees; 90 would be along the goal line.
      const float away = std::abs(GetAngle2D({1, 0, 0}, velocity)) * base::RadiansToDegrees;  // from into the pitch
      if (wanted == GoalkeeperDeflectType::ToPlay) {
        EXPECT_LT(away, 80) << aside;
      } else {
        // Negative x is behind the goal line. The product is positive when the ball leaves on the
        // side it came to: -4 times -3.2 is 12.8.
        EXPECT_LT(velocity.x, 0) << aside;
        EXPECT_TRUE(velocity.y == 10 || velocity.z * aside > 0) << aside;  // over the bar, or past his post
      }
    }
}

// Whoever is there first ends the hope for the catch, but not the flight.
TEST_F(GoalkeeperMotion, LeavesTheBallToWhoTouchesItFirst) {
  Wait();
  Shoot(goal + Vector3{22, 0.11f, 0}, goal + Vector3{0, 1, 1.5f}, 1);
  const auto save = Dive({.shouldFakeOutcome = true,
                          .fakedOutcome = GoalkeeperDefendOutcome::Success,
                          .fakedContactType = GoalkeeperBallContactType::Catch});
  ASSERT_TRUE(save);
  Body().SetCommand(save->command);
  // Update takes the match time to run to, not a duration. The ball needs 1 s, so at 0.8 s he is
  // in the air and hasn't touched it yet.
  match.Update(context.CurrentTime().time + 0.8f);
  BaseFootballPlayer& striker = *context.footballPlayers[PlayerId{20}];
  context.ballAuthority->OnBallContact(striker, nullptr, BallContactDescriptor(BallContactType::Kick, false));
  EXPECT_TRUE(Keeper().IsBallContactAborted());
  // The name is copied to compare it later. Stand gives him a new command, which mustn't replace
  // the dive that is under way.
  const std::string dive = Body().CurrentSourceClipName();
  match.Tick();
  Stand(15);
  EXPECT_EQ(Body().CurrentSourceClipName(), dive) << "he doesn't stand up in the air";
  // By now the ball would long have reached his hands, so a catch that wasn't really called off
  // would show.
  match.Update(context.CurrentTime().time + 2);
  EXPECT_EQ(context.ballAuthority->GoalkeeperHoldingBall(), nullptr);
}

}  // namespace
}  // namespace football
