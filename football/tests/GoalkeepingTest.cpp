/*
 * Lets the goalkeeper of the second team choose for himself between positioning, diving and
 * collecting, and checks what comes of it in a running match. Most tests take the ball from player
 * 7, put it down somewhere, kick it and look at the goalkeeper's action shortly after and again at
 * the end. Where the result of a save has to be certain, the decision shared through the match
 * context is set before the shot.
 */
#include "football/decisions/GoalkeeperHumanoid.h"
#include "football/decisions/ShootSolverAPI.h"
#include "football/match/Goalkeeper.h"
#include "football/tests/BallActions.h"

namespace football {
namespace {

// A goalkeeper who thinks for himself, against players who do as they are told.
struct Goalkeeping : BallActions {
  Goalkeeping() {
    thinking.AIPlayer(11).SetExternalController(nullptr);
    PlaceKeeper();
  }

  // His goal is at the greater x, so subtracting leads into the pitch. The goal line is set by a
  // member initializer and so is ready when the constructor calls this.
  void PlaceKeeper() { Place(11, {goalLine - 1, 0, 0}); }
  void LoseTheBall() {
    // Two things tie him to the ball: the contact of the clip he plays, and his hold on it. Both
    // are given up.
    thinking.Body(7).AnimationController().AbortBallContact();
    context.ballAuthority->ReleaseTheBall(thinking.Body(7).AnimationController());
  }
  // The kick goes straight to the ball without a player's contact, so the time of the touch is
  // written by hand to the last player who had the ball. It is in milliseconds: 2.5 s becomes
  // 2500.
  void Shoot(const KickDescriptor& kick) {
    context.ballController->Kick(kick);
    thinking.AIPlayer(context.eventHub->GetLastPlayerToTouchTheBall().id)
        .SetLastTouchTime_ms(context.CurrentTime().time * 1000);
  }

  GoalkeeperHumanoid& keeper = static_cast<GoalkeeperHumanoid&>(thinking.AIPlayer(11).Humanoid());
  const float goalLine = thinking.AI().GetTeam(1).MyGoalPosition().x;
};

TEST_F(Goalkeeping, SavesAndStandsAgain) {
  struct Case {
    Vector3 target;  // on the goal line
    GoalkeeperBallContactType contact;
  };
  using enum GoalkeeperBallContactType;
  LoseTheBall();
  int saves = 0;
  // Counts deflections only, so a catch has to leave it at 0.
  context.eventHub->OnGoalkeeperDeflected += [&](const GoalkeeperEvent&) { ++saves; };
  // The catch comes last because it leaves the ball in his hands, while the start of a case
  // expects him to be positioning himself.
  for (const Case& c : {Case{{goalLine, 1.2f, 2.5f}, Deflect}, Case{{goalLine, 0.4f, -3}, Deflect},
                        Case{{goalLine, 1.3f, 0.5f}, Catch}}) {
    *context.goalkeeperSaveDecision = {true, GoalkeeperDefendOutcome::Success, c.contact,
                                       GoalkeeperDeflectType::ToPlay};
    saves = 0;
    PlaceKeeper();
    context.ballController->ResetState({goalLine - 20, 0.11f, 4});
    Run(1);
    EXPECT_EQ(keeper.CurrentGoalkeeperAction(), GoalkeeperActionType::Positioning);

    // About 20 m at 20 m/s take a second. He has to be diving after 0.1 s, and the checks at 1.6 s
    // come when the ball has arrived and he had time to get up.
    Shoot(ShootSolverAPI::CalculateKickDescriptorWithSpeed(context.ballController->GetPosition(), c.target, 20, {},
                                                           context.randomGenerator, false));
    Run(0.1f);
    EXPECT_TRUE(keeper.IsDiving()) << c.target.z;
    Run(1.5f);
    const bool holdsIt = context.ballAuthority->GoalkeeperHoldingBall();
    EXPECT_EQ(holdsIt, c.contact == Catch) << c.target.z;
    EXPECT_EQ(saves, c.contact == Deflect) << c.target.z;
    EXPECT_EQ(keeper.CurrentGoalkeeperAction(),
              holdsIt ? GoalkeeperActionType::CaughtBall : GoalkeeperActionType::Positioning);
  }
  EXPECT_EQ(thinking.Errors(), "");
}

TEST_F(Goalkeeping, DivesOnceWhoeverCommandsHimThen) {
  LoseTheBall();
  *context.goalkeeperSaveDecision = {true, GoalkeeperDefendOutcome::Success, GoalkeeperBallContactType::Deflect,
                                     GoalkeeperDeflectType::ToPlay};
  int saves = 0;
  context.eventHub->OnGoalkeeperDeflected += [&](const GoalkeeperEvent&) { ++saves; };
  context.ballController->ResetState({goalLine - 15, 0.11f, 3});
  Shoot(ShootSolverAPI::CalculateKickDescriptorWithSpeed(context.ballController->GetPosition(), {goalLine, 0.6f, 2}, 20,
                                                         {}, context.randomGenerator, false));
  Run(0.1f);
  EXPECT_TRUE(keeper.IsDiving());
  // Takes over in the middle of the dive and asks for nothing. One deflection in the end means
  // that the dive went on without his own decisions and wasn't begun a second time.
  DummyGameHumanController silent;
  thinking.AIPlayer(11).SetExternalController(&silent);
  Run(4);
  EXPECT_EQ(saves, 1);
  // The controller is a local of this test, while the match lives on in the fixture.
  thinking.AIPlayer(11).SetExternalController(nullptr);
}

// The game may want a save of a ball that nobody can reach in time.
TEST_F(Goalkeeping, DoesNotFlyToABallThatHeIsToSave) {
  LoseTheBall();
  *context.goalkeeperSaveDecision = {true, GoalkeeperDefendOutcome::Success, GoalkeeperBallContactType::Deflect,
                                     GoalkeeperDeflectType::ToPlay};
  PlaceKeeper();
  context.ballController->ResetState({goalLine - 4, 0.11f, 5});
  Run(0.1f);
  // Placed again because he may have moved towards the ball in the meantime, which would shorten
  // his way.
  PlaceKeeper();
  // The ball needs about 0.13 s for the 4 m to the line and gets there near z = 3.3. From the
  // middle he would have to move at some 25 m/s, far above the limit checked below.
  Shoot(KickDescriptor({30, 2, -13}));
  for (int32_t tick = 0; tick < 60; ++tick) {
    const Vector3 before = keeper.Goalkeeper().Position();
    thinking.match.Tick();
    EXPECT_LT(Distance(keeper.Goalkeeper().Position(), before) / TickDuration, 9) << tick;
  }
}

TEST_F(Goalkeeping, StandsStillWhereHeWantsToBe) {
  LoseTheBall();
  context.ballController->ResetState({goalLine - 20, 0.11f, 4});
  Run(3);
  // The place is taken once and compared with each later tick, so a slow drift would add up and
  // fail as well.
  const Vector3 place = keeper.Goalkeeper().Position();
  for (int32_t tick = 0; tick < 10; ++tick) {
    thinking.match.Tick();
    EXPECT_LT(Distance(keeper.Goalkeeper().Position(), place), 0.001f) << tick;
  }
}

TEST_F(Goalkeeping, FollowsTheBallFromPostToPost) {
  LoseTheBall();
  context.ballController->ResetState({goalLine - 20, 0.11f, 15});
  Run(5);
  const Vector3 place = keeper.Goalkeeper().Position();
  EXPECT_GT(place.z, 1);
  context.ballController->ResetState({goalLine - 20, 0.11f, -15});
  Run(5);
  // The second place has to mirror the first: the same distance from the goal line, but the other
  // side of the middle.
  EXPECT_LT(Distance(keeper.Goalkeeper().Position(), {place.x, 0, -place.z}), 0.5f);
}

TEST_F(Goalkeeping, WaitsForASlowBallUntilSomebodyElseTakesIt) {
  LoseTheBall();
  context.ballController->ResetState({goalLine - 20, 0.11f, 0});
  Shoot(KickDescriptor({11, 0, 0}));
  Run(0.5f);
  // At 11 m/s the ball has come 5.5 m of the 20 at most, yet he is already busy with the save.
  // Aborting his contact stands for somebody else's touch and sends him back to positioning.
  EXPECT_TRUE(keeper.IsDiving());
  keeper.Goalkeeper().AnimationController().AbortBallContact();
  Run(0.1f);
  EXPECT_EQ(keeper.CurrentGoalkeeperAction(), GoalkeeperActionType::Positioning);
}

TEST_F(Goalkeeping, DivesAgainForADeflectedShot) {
  LoseTheBall();
  context.ballController->ResetState({goalLine - 20, 0.11f, 0});
  Shoot(KickDescriptor({20, 2, 3}));
  Run(0.7f);
  EXPECT_TRUE(keeper.Goalkeeper().IsKickInProgress());
  // A second kick in mid-flight makes the first save pointless. The collision with player 14 is
  // reported by hand, as no body really touched the ball.
  context.ballController->Kick(KickDescriptor({6, 0, -1}));
  thinking.AI().OnBallCollisionWithPlayer(thinking.Body(14));
  // Leaves as soon as the first dive is over; the limit of 100 ticks keeps a dive without end from
  // hanging the test.
  for (int32_t tick = 0; keeper.IsDiving() && tick < 100; ++tick) thinking.match.Tick();
  EXPECT_FALSE(keeper.IsDiving());
  Run(0.1f);
  EXPECT_TRUE(keeper.IsDiving());
}

TEST_F(Goalkeeping, TakesTheBallOffAnAttackersFeetAndKeepsIt) {
  Dribble(7, SpeedCategory::Stop);
  Run(2);
  PlaceKeeper();
  Place(7, {goalLine - 6, 0, 0});
  // The ball lies 0.6 m from the attacker on the side of the goal, 4.4 m from the goalkeeper.
  context.ballController->ResetState(thinking.Body(7).Position() + Vector3{0.6f, 0.11f, 0});
  Run(0.1f);
  EXPECT_TRUE(keeper.IsCollecting());
  keeper.Goalkeeper().AnimationController().AbortBallContact();
  Run(0.1f);
  EXPECT_TRUE(keeper.IsCollecting()) << "he tries again";

  Run(2);
  EXPECT_TRUE(context.ballAuthority->GoalkeeperHoldingBall());
  // Looks 20 times over 2 s, because he has to keep the ball and not just get it.
  for (int i = 0; i < 20; ++i) {
    Run(0.1f);
    EXPECT_NEAR(context.ballController->GetPosition().y, 1, 0.1f) << "in his hands";
  }
  EXPECT_EQ(thinking.Errors(), "");
}

}  // namespace
}  // namespace football
