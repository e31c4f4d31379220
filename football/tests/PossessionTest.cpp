/*
 * Places players and the ball by hand, lets the AI think for some ticks, and checks whom it holds
 * to be nearest to the ball or in possession of it. Positions count only once the AI has processed
 * them, so the tests call Think after each change. The last test checks instead which player is
 * handed to a human controller.
 */
#include <gtest/gtest.h>

#include "football/behaviours/PlayerController.h"
#include "football/tests/ThinkingMatch.h"

namespace football {
namespace {

struct PossessionTest : testing::Test {
  // Everybody far away from a ball that rests on the centre spot, and nobody has it.
  PossessionTest() {
    // Player 9 starts with the ball, so it is taken from him before it is put on the centre spot.
    thinking.context.ballAuthority->ReleaseTheBall(thinking.Body(9).AnimationController());
    thinking.context.ballController->ResetState({0, 0.11f, 0});
    // Ids 0 to 10 stand at x = -45 and the others at x = 45, spread over z from -25 to 25. Id 13,
    // for example, is third in its team and gets z = -15.
    for (int32_t id = 0; id < PlayersInMatch; ++id)
      thinking.Place(id, {id < 11 ? -45.0f : 45.0f, 0, -25 + 5 * float(id % 11)});
  }
  void Think(int ticks = 1) {
    for (; ticks > 0; --ticks) ai.Process();
  }

  ThinkingMatch thinking;
  // Has to follow the match it refers to, since members are initialised in the order of their
  // declaration.
  AISystem& ai = thinking.AI();
};

TEST_F(PossessionTest, GoesToWhoIsClearlyNearerToTheBall) {
  thinking.Place(7, {-10, 0, 0});
  Think(2);
  EXPECT_EQ(ai.BestPossessionTeam(), &ai.GetTeam(0));
  EXPECT_EQ(ai.DesignatedPossessionPlayer().Id().id, 7);
  EXPECT_EQ(thinking.context.possession.designatedPlayer.id, 7);

  // At 9.5 m against 10 m the team changes at once, but the designated player stays. It takes the
  // clear lead of 7 m against 10 m below to replace him.
  thinking.Place(15, {9.5f, 0, 0});  // a little nearer: the two must not take turns
  Think(2);
  EXPECT_EQ(ai.BestPossessionTeam(), &ai.GetTeam(1));
  EXPECT_EQ(ai.DesignatedPossessionPlayer().Id().id, 7);
  thinking.Place(15, {7, 0, 0});
  Think(2);
  EXPECT_EQ(ai.DesignatedPossessionPlayer().Id().id, 15);

  // At equal distances no team is the best one, yet the designated player is kept from before.
  thinking.Place(7, {-7, 0, 0});
  Think(2);
  EXPECT_EQ(ai.BestPossessionTeam(), nullptr) << "both are as near";
  EXPECT_EQ(ai.DesignatedPossessionPlayer().Id().id, 15);
}

TEST_F(PossessionTest, IsRememberedForTwentySeconds) {
  thinking.Place(15, {7, 0, 0});
  Think(2);
  EXPECT_NEAR(ai.GetPossessionFactor(0), 0.5f, 0.01f);
  // About 60 ticks make a second, so 1300 of them last more than 21 seconds and the early, even
  // share has dropped out.
  Think(1300);
  EXPECT_EQ(ai.GetPossessionFactor(1), 1);
  EXPECT_EQ(ai.GetPossessionFactor(0), 0);
  EXPECT_GT(ai.GetAveragePossessionSide(), 0) << "the side of the goal that team 1 defends";
}

// The search looks in wide steps first: it must not miss the first chance by them.
TEST_F(PossessionTest, KnowsWhenAPlayerReachesAMovingBall) {
  // The fixed seed gives the same 300 situations in each run, so a failing index can be looked
  // into again.
  RandomGenerator random(5);
  for (int i = 0; i < 300; ++i) {
    const Vector3 from = {random.Range(-30, 30), 0, random.Range(-20, 20)};
    const Vector3 velocity = {random.Range(-6, 6), 0, random.Range(-4, 4)};
    const Vector3 kick = {random.Range(-20, 20), random.Range(0, 8), random.Range(-20, 20)};
    thinking.Place(7, from, velocity);
    thinking.context.ballController->ResetState({0, 0.11f, 0});
    thinking.context.ballController->Kick(KickDescriptor(kick));
    Think();

    const Player& player = thinking.AIPlayer(7);
    // He is there if the ball is below 1.5 m at that moment and he can cover the ground to it in
    // that time.
    const auto isThere = [&](float time_ms) {
      const Vector3 ball = thinking.context.ballController->GetPredictedBallPosition_ms(time_ms);
      return ball.y < 1.5f && player.CalculateTimeNeededForDistance_ms(Get2D(ball), time_ms).usual_ms <= time_ms;
    };
    const float needed = player.GetTimeNeededToGetToBall_ms();
    if (needed < 80) continue;  // at his feet
    if (needed < 3000) {
      EXPECT_TRUE(isThere(needed)) << i;
      // One tick earlier he must still be too late, which proves that the time found is the first
      // chance and not just one of them.
      EXPECT_FALSE(isThere(needed - TickDuration_ms)) << i;
    } else {
      // A result of 3000 ms or more means that he has no chance within three seconds, which is
      // sampled here every half second.
      for (float time = 0; time < 3000; time += 500) EXPECT_FALSE(isThere(time)) << i;
    }
    EXPECT_LE(player.GetTimeNeededToGetToBall_optimistic_ms(), needed) << i;
  }
}

// Possession in this sense is not exclusive: two opponents can have it together while the ball
// lies close to both. A fast ball takes it away though the player has hardly moved.
TEST_F(PossessionTest, IsThatOfWhoHasTheBallAtHisFeet) {
  thinking.Place(7, {-0.3f, 0, 0});
  thinking.Place(15, {0.5f, 0, 0.5f});
  Think(2);
  EXPECT_TRUE(thinking.AIPlayer(7).HasPossession());
  EXPECT_TRUE(thinking.AIPlayer(15).HasPossession());
  EXPECT_FALSE(thinking.AIPlayer(8).HasPossession());
  thinking.context.ballController->Kick(KickDescriptor(Vector3{9, 0, 0}));
  Think();
  EXPECT_FALSE(thinking.AIPlayer(7).HasPossession()) << "it flies past him";
}

// A user always plays whoever of his team is on the ball or next to it.
TEST(HumanGamer, HasOnePlayerAtATime) {
  // A copy is changed, so that the shipped settings stay as they are for other tests. The match
  // gets a pointer to it, so the copy is declared first and is destroyed last.
  ProxyAiSettings settings = ShippedAIAssets().DefaultProxyAiSettings();
  settings.enableHumanGamer = true;
  ThinkingMatch thinking({.proxyAiSettings = &settings});
  // The type of a player's controller tells whether a user steers him. Collecting the ids in a
  // list also reveals when there is nobody or more than one.
  const auto played = [&] {
    std::vector<int32_t> players;
    for (int32_t id = 0; id < PlayersInMatch; ++id)
      if (dynamic_cast<DummyGameHumanController*>(&thinking.AIPlayer(id).GetController())) players.push_back(id);
    return players;
  };
  EXPECT_EQ(played(), std::vector{9}) << "he has the ball";
  thinking.context.ballAuthority->ReleaseTheBall(thinking.Body(9).AnimationController());
  thinking.context.ballController->ResetState(thinking.Body(3).Position());
  thinking.match.Update(0.5f);
  EXPECT_EQ(played(), std::vector{3});
  EXPECT_EQ(thinking.AI().GetTeam(0).DesignatedTeamPossessionPlayer().Id().id, 3);
}

}  // namespace
}  // namespace football
