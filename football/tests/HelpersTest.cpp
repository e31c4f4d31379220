/*
 * Forces moves on single players from outside and checks body, ball and match rules afterwards,
 * then does the same with the interfaces through which a game leads players. The forced dribbles
 * and spins are checked without a tick in between, so they have to take effect within the call.
 * Staged tackles go through fixed steps: register both players, initiate, finish.
 */
#include "football/match/Helpers.h"

#include <gtest/gtest.h>

#include "football/ai/collisions/PlayerCollisionSystem.h"
#include "football/animation/FootballerSimulation.h"
#include "football/ball/BallAuthority.h"
#include "football/ball/BallController.h"
#include "football/behaviours/PlayerController.h"
#include "football/decisions/ProtoHumanoid.h"
#include "football/diagnostics/PlayerAboveHeadUI.h"
#include "football/match/RevaziroVivariAPI.h"
#include "football/tests/ThinkingMatch.h"

namespace football {
namespace {

struct ForcedMoves : testing::Test {
  ForcedMoves() { thinking.match.Update(0.5f); }

  // Dereferences the current node unchecked, so a clip has to be playing. The constructor has run
  // the match to 0.5 s before a test gets here.
  const FootballerAnimationNode& Clip(int32_t id) {
    return *thinking.Body(id).AnimationController().StateMachineContext().CurrentNode();
  }

  ThinkingMatch thinking;
  FootballMatchContext& context = thinking.context;
};

TEST_F(ForcedMoves, TakeTheBallAlongInsteadOfKickingIt) {
  FootballPlayer& player = thinking.Body(5);
  context.ballController->SetPosition(player.Position() + player.Direction() * 0.5f);
  Helpers::ForceTransitionKickToDribble(player, SpeedCategory::Jog, 90);
  EXPECT_TRUE(player.HasBall());
  EXPECT_TRUE(player.BaseHumanoid()->IsInDribble());
  EXPECT_EQ(Clip(5).Metadata().ballContactType, BallContactType::Dribble);
}

TEST_F(ForcedMoves, SpinToEitherSideWithTheBall) {
  FootballPlayer& player = thinking.Body(5);
  for (const bool mirrored : {false, true}) {
    // The first spin has moved the ball, so it is put half a metre before him again for the other
    // side.
    context.ballController->SetPosition(player.Position() + player.Direction() * 0.5f);
    Helpers::ForceTransitionSpinDribble(player, mirrored);
    EXPECT_EQ(Clip(5).Metadata().trickType, TrickType::Spin);
    EXPECT_GT(context.ballController->GetVelocity().Length(), 0.5f);
    DravelFootballerAnimationController& body = player.AnimationController();
    // Plays the spin on in a simulation that starts from the player's state. The match doesn't
    // tick, so his own orientation stays the one to compare with.
    FootballerSimulation spinning(body.StateMachine(), SimulatedFootballer::Of(player));
    for (int tick = 0; tick < 20; ++tick) spinning.Tick(body.StateMachineParameters());
    EXPECT_EQ(base::DeltaAngle(player.Orientation(), spinning.transform.orientation) > 0, mirrored) << "to the right";
  }
}

// A staged tackle of a standing player by another: what comes of it was decided before.
TEST_F(ForcedMoves, StageTackles) {
  // The last field is the type that the contact has in the end. A standing tackle that succeeds
  // becomes a trap; a slide tackle, or one that fails, keeps its type.
  struct Case {
    BallContactType type;
    bool successful;
    BallContactType contactAfter;
  };
  using enum BallContactType;
  for (const Case& c : {Case{StandingTackle, true, Trap}, Case{SlideTackle, true, SlideTackle},
                        Case{StandingTackle, false, StandingTackle}}) {
    Helpers::TackleOrchestrationContext tackle({14}, {5}, TrickType::None, c.type, c.successful);
    tackle.RegisterTackler(thinking.Body(14));
    tackle.RegisterTarget(thinking.Body(5));
    BallContactDescriptor contact(c.type, false);
    // The order of the steps is enforced: finishing before the start throws, and so does a second
    // start.
    EXPECT_THROW(tackle.TackleFinished(contact), base::Exception);
    tackle.TackleInitiated();
    EXPECT_THROW(tackle.TackleInitiated(), base::Exception);
    // While the tackle runs, the target is taken out of the collision checks.
    EXPECT_FALSE(context.playerCollisionSystem->IsCollisionCheckEnabledForPlayer({5}));

    // Writes the staged result into the contact that is passed in: the success, the type, and kick
    // data only if the tackle succeeds.
    tackle.TackleFinished(contact);
    EXPECT_EQ(contact.isSuccessfulContact, c.successful);
    EXPECT_EQ(contact.KickDataIsSet(), c.successful);
    EXPECT_EQ(contact.ballContactType, c.contactAfter);
    thinking.match.Update(context.CurrentTime().time + 0.3f);
    // The target may show the tackle by a stagger or by a clip of a special action. Either will do
    // after a success, and neither may appear after a failure.
    EXPECT_EQ(thinking.Body(5).Staggered() || Clip(5).Metadata().specialActionType != PlayerSpecialActionType::None,
              c.successful);
    // The next case uses the same two players, so they get 5 s to come to rest.
    thinking.match.Update(context.CurrentTime().time + 5);
  }
}

TEST_F(ForcedMoves, LeadThinkingPlayersByTheGamesInterface) {
  PlayerAPI players(thinking.match);
  TeamAPI teams(thinking.match);
  UtilityAPI utilities(thinking.match);
  EXPECT_FALSE(players.IsAttackingRun({9}));
  players.SetAttackingRun({9}, {30, 0, 5});
  EXPECT_TRUE(players.IsAttackingRun({9}));
  // An attacking run ends by itself: 1.6 s later it is over, though nobody has called it off.
  thinking.match.Update(context.CurrentTime().time + 1.6f);
  EXPECT_FALSE(players.IsAttackingRun({9}));

  EXPECT_EQ(players.GetController({3}), players.GetAiController({3}));
  // An id that isn't in the match gives null and doesn't throw.
  EXPECT_EQ(players.GetController({22}), nullptr);
  EXPECT_TRUE(players.CreateJockeyMovement({3}, {1, 0, 0}).isDefensiveMovement);
  EXPECT_EQ(teams.GetHumanGamerSelectedPlayerId(), InvalidPlayerId);
  EXPECT_EQ(teams.GetOpponentOffsideLine(0), teams.GetMyTeamOffsideLine(1));

  const Vector3 nearGoal = teams.GetGoalPosition(1);
  // Next to his own goal the goalkeeper is the closest. Shutting out 11 leads to the next player,
  // who has to be the first of the list below too, as that is sorted by distance.
  EXPECT_EQ(utilities.GetClosestPlayerId(1, nearGoal, InvalidPlayerId, false), PlayerId{11});
  const auto closest = utilities.GetClosestPlayerControllers(1, nearGoal, 3, {11}, false);
  ASSERT_EQ(closest.size(), 3u);
  EXPECT_EQ(closest[0]->PlayerId(), utilities.GetClosestPlayerId(1, nearGoal, {11}, false));
}

TEST_F(ForcedMoves, NameTheClipThatPlays) {
  const auto textOf = [&](int32_t id) {
    return PlayerAboveHeadUI::PlayingAnimationDebugUI(context, thinking.Body(id))->text;
  };
  // Tries the players from 1 on and stops at the first whose text has no percentage in it.
  int32_t id = 1;
  while (id < 10 && textOf(id).find('%') != std::string::npos) ++id;  // he changes from one clip to another
  EXPECT_TRUE(textOf(id).starts_with(Clip(id).ToString())) << textOf(id);
}

}  // namespace
}  // namespace football
