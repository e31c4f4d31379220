/*
 * Feeds passes, shots and goals to a rigged match through its event hub and checks how the rigging
 * moves from phase to phase. The phase decides who may pass or shoot, whom the next pass must
 * reach and which outcome is faked for the goalkeeper. Rigging and goalkeeper share the match
 * context, so an event sent to the hub shows its effect in both. A match without rigging is
 * checked at the end.
 */
#include <gtest/gtest.h>

#include "football/ai/rigging/ActionRiggingContext.h"
#include "football/behaviours/ForceSpotCalculator.h"
#include "football/match/FootballMatchEventHub.h"
#include "football/tests/ThinkingMatch.h"

namespace football {
namespace {

constexpr PlayerId Assistant = {6}, Shooter = {10};  // the team that attacks towards +x

// A move that is told what happens on the pitch.
struct Rigging : testing::Test {
  // The config carries just a pointer to the settings. They are static so that it stays valid
  // after the return, and they are built once for the tests that share them.
  static FootballMatchConfig Config() {
    static const ProxyAiSettings settings = [] {
      ProxyAiSettings rigged = ShippedAIAssets().DefaultProxyAiSettings();
      rigged.enableDefaultRigging = RiggingType::DefaultRigging;
      return rigged;
    }();
    return {.proxyAiSettings = &settings};
  }

  void Pass(PlayerId from, PlayerId to) {
    PassEvent pass(context.CurrentTime());
    pass.passingPlayerId = from;
    pass.receivingPlayerId = to;
    context.eventHub->OnPass(pass);
  }
  void Ball(BallEventType type, PlayerId lastTouch, float time) {
    BallEvent event;
    event.eventTime.time = time;
    event.eventType = type;
    event.lastPlayerToTouchTheBallId = lastTouch;
    context.eventHub->OnBallEvent(event);
  }

  // Declared before the two references, which are bound to parts of it.
  ThinkingMatch thinking{Config()};
  FootballMatchContext& context = thinking.context;
  ActionRiggingContext& rigging = *context.actionRiggingContext;
};

TEST_F(Rigging, LeadsFromPassToPassToTheGoal) {
  // The move runs from 0.5 s to 20 s of match time. At 0.4 s play is still free and the goalkeeper
  // is made to succeed; at 0.6 s the first phase has begun.
  rigging.SetRiggingSetup({Assistant, Shooter, 0.5f, 20});
  thinking.match.Update(0.4f);
  EXPECT_EQ(rigging.CurrentPhase(), RiggingPhaseId::FreePlayPhase);
  EXPECT_EQ(context.goalkeeperSaveDecision->fakedOutcome, GoalkeeperDefendOutcome::Success);
  thinking.match.Update(0.6f);
  EXPECT_EQ(rigging.CurrentPhase(), RiggingPhaseId::SetupPassToAssistantPhase);
  EXPECT_FALSE(rigging.AllowShooting());

  // Entered by hand, so the test need not wait for the players to get ready.
  rigging.TransitionToPhase(RiggingPhaseId::PassToAssistantPhase);
  EXPECT_TRUE(rigging.NextPassMustSucceed());
  EXPECT_TRUE(rigging.ShouldSkipPassEvaluation({}, {52, 0, 0}, {7})) << "to the assistant or to nobody";
  EXPECT_FALSE(rigging.ShouldSkipPassEvaluation({}, {52, 0, 0}, Assistant));
  EXPECT_TRUE(rigging.IsImmuneToStagger(Assistant));
  EXPECT_FALSE(rigging.IsImmuneToStagger({13})) << "of the other team";
  // A pass to somebody else does not count as the step, so the assistant is still awaited.
  Pass({7}, {8});
  EXPECT_EQ(rigging.NextPassReceiverId(), Assistant);
  Pass({7}, Assistant);
  EXPECT_EQ(rigging.CurrentPhase(), RiggingPhaseId::PassToShooterPhase);
  EXPECT_EQ(rigging.NextPassReceiverId(), Shooter);
  EXPECT_EQ(rigging.RigTackle(), RigTackle::TackleFail);
  Pass(Assistant, Shooter);
  EXPECT_EQ(rigging.CurrentPhase(), RiggingPhaseId::ShootPhase);
  EXPECT_FALSE(rigging.AllowPassing());
  EXPECT_EQ(rigging.NextShooterId(), Shooter);
  EXPECT_EQ(context.goalkeeperSaveDecision->fakedOutcome, GoalkeeperDefendOutcome::Miss);

  context.eventHub->OnShotFinished(ShootEvent());
  // The end of the shot must not stop the faking, or the goalkeeper would answer it by his own
  // decision. The trap that follows does.
  EXPECT_TRUE(context.goalkeeperSaveDecision->shouldFakeOutcome) << "he answers the shot only now";
  context.eventHub->OnTrap(TrapEvent());
  EXPECT_FALSE(context.goalkeeperSaveDecision->shouldFakeOutcome);
  // This goal is in time but by the wrong player. The next one, by the shooter at exactly 20 s,
  // still counts, so the end belongs to the span.
  Ball(BallEventType::GoalScored, {7}, 15);
  EXPECT_FALSE(rigging.RiggingStatus().IsSuccess(rigging.Setup()));
  Ball(BallEventType::GoalScored, Shooter, 20);
  EXPECT_TRUE(rigging.RiggingStatus().IsSuccess(rigging.Setup()));
  // Success also depends on the last pass, so one that does not come from the assistant takes it
  // away again.
  Pass({7}, Shooter);
  EXPECT_FALSE(rigging.RiggingStatus().IsSuccess(rigging.Setup())) << "the last pass was another one";
}

TEST_F(Rigging, FindsThePlacesOfBothPlayersInFrontOfTheGoal) {
  // The second round mirrors the first: ids 6 and 10 become 17 and 21, and forward turns the sign
  // of x, so the same comparisons hold for both directions of attack.
  for (const int32_t team : {0, 1}) {
    const PlayerId first = {Assistant.id + 11 * team}, second = {Shooter.id + 11 * team};
    const float forward = team == 0 ? 1 : -1;
    rigging.SetRiggingSetup({first, second, 0, 20});
    context.ballController->SetPosition(thinking.Body(7 + 11 * team).Position());
    // Update takes a point in match time, not a duration, so the second round has to go on from
    // the current time.
    thinking.match.Update(context.CurrentTime().time + 0.5f);
    rigging.DetermineShooterAssistantSetup();
    const Vector3 assistant = *rigging.ForcedPosition(first);
    const Vector3 shooter = *rigging.ForcedPosition(second);
    EXPECT_GT(std::abs(assistant.z - shooter.z), 12);
    EXPECT_GT(shooter.x * forward, 0) << team;
    // The shooter has to wait in the other half but on his own side of the offside line.
    EXPECT_LT(shooter.x * forward, thinking.AI().GetTeam(1 - team).GetOffsideLine(0) * forward) << team;
    EXPECT_EQ(rigging.ForcedPosition({7}), std::nullopt);
  }
}

TEST_F(Rigging, GrowsUrgentTowardsItsEnd) {
  struct Case {
    float now, minTime, maxTime, window;
  };
  // The window moves from -0.51 before the span to -0.6 after it. In the third case 0.1 lies
  // halfway between -1.9 and 2.1, which gives the middle, -0.555.
  for (const Case& c : {Case{0.1f, 5, 10, -0.51f}, Case{0.1f, -10, 0, -0.6f}, Case{0.1f, -1.9f, 2.1f, -0.555f}}) {
    rigging.SetRiggingSetup({Assistant, Shooter, c.minTime, c.maxTime});
    thinking.match.Update(c.now);
    EXPECT_NEAR(rigging.RiggedPassSafetyWindow(), c.window, 0.002f) << c.minTime;
  }
}

// With the settings left at their defaults the rigging permits both shots and passes, skips no
// pass and fakes nothing.
TEST(UnriggedMatch, IsLeftAlone) {
  ThinkingMatch thinking;
  thinking.match.Update(1);
  ActionRiggingContext& rigging = *thinking.context.actionRiggingContext;
  EXPECT_TRUE(rigging.AllowShooting() && rigging.AllowPassing() && rigging.ShouldThroughPass());
  EXPECT_FALSE(rigging.IsImmuneToStagger({21}));
  EXPECT_FALSE(rigging.ShouldSkipPassEvaluation({50, 0, 0}, {52, 0, 0}, {20}));
  EXPECT_TRUE(rigging.ShouldPlayerSkipHunting(false));
  EXPECT_FALSE(rigging.ShouldPlayerSkipHunting(true));
  EXPECT_FALSE(thinking.context.goalkeeperSaveDecision->shouldFakeOutcome);
}

}  // namespace
}  // namespace football
