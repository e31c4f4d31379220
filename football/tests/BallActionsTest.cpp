#include "football/tests/BallActions.h"

#include "football/ai/rigging/ActionRiggingContext.h"
#include "football/decisions/PassInteractionAPI.h"
#include "football/decisions/PassSolverAPI.h"
#include "football/decisions/ShootSolverAPI.h"
#include "football/decisions/TackleSolverAPI.h"
#include "football/match/KickData.h"

namespace football {
namespace {

TEST_F(BallActions, DribblesOnAndOn) {
  const float start = thinking.Body(7).Position().x;
  for (int i = 0; i < 40; ++i) {
    Run(0.1f);
    ASSERT_LT(Distance(thinking.Body(7).Position(), context.ballController->GetPosition()), 3) << i;
  }
  EXPECT_TRUE(thinking.Body(7).HasBall());
  EXPECT_GT(thinking.Body(7).Position().x, start + 8);
  EXPECT_EQ(thinking.Errors(), "");
}

// Whenever he decides to stop, he does so with one of his next touches.
TEST_F(BallActions, StopsWithTheBallOutOfARun) {
  for (const float run : {0.8f, 0.9f, 1.0f, 1.1f, 1.2f, 1.3f}) {
    Dribble(7, SpeedCategory::Run);
    Run(run);
    const float decision = thinking.Body(7).Position().x;
    for (int32_t tick = 0; tick < 150; ++tick) {
      DribbleSolverAPI& solver = *Mind(7).DribbleSolverAPI();
      if (auto option = solver.SolveDribble(context.CurrentTime(), {-1, 0, 0}, SpeedCategory::Stop))
        Tell(7, PlayerCommand::NewDribble(context, option));
      Run(TickDuration);
    }
    EXPECT_TRUE(thinking.Body(7).HasBall());
    EXPECT_LT(context.ballController->GetVelocity().Length(), 1) << "after a run of " << run;
    EXPECT_LT(thinking.Body(7).Position().x, decision + 6) << "after a run of " << run;
  }
}

TEST_F(BallActions, WaitsUntilTheBallIsAtHisFeet) {
  context.ballController->ResetState(thinking.Body(7).Position() + Vector3{1, 1.5f, 0});
  std::shared_ptr<DribbleOption> touch;
  for (int32_t tick = 0; tick < 60 && !touch; ++tick) {
    touch = Mind(7).DribbleSolverAPI()->SolveDribble(context.CurrentTime(), {0, 0, 1}, SpeedCategory::Jog);
    Run(TickDuration);
  }
  ASSERT_TRUE(touch);
  EXPECT_LT(touch->ContactPosition().y, 0.35f);
}

struct Passes : BallActions {
  // From player 7 to player 8.
  std::shared_ptr<PassOption> SolvePass() {
    PassSolverAPI& solver = *Mind(7).PassSolverAPI();
    SkipPassReason reason;
    const Vector3 target = thinking.Body(8).Position() + Vector3{3, 0.11f, 0};
    const auto kick = solver.CalculateKickResult(target, PassType::ShortPass, {1, 0, 0}, SpeedCategory::Jog, false,
                                                 BallContactKickType::Kick, reason);
    EXPECT_TRUE(kick) << base::ToText(reason);
    if (!kick) return nullptr;
    const auto receive =
        solver.TrySolveTrapWithSpeed({kick->CompletionTime(), kick->CompletionTime() + 4}, {1, 0, 0},
                                     SpeedCategory::Run, thinking.AIPlayer(8), kick, false, false, 5.0f);
    EXPECT_TRUE(receive);
    if (!receive) return nullptr;
    const auto refined = solver.RefineKickAnimation(
        context.memory.New<PassOption>(8, PassType::ShortPass, BallContactKickType::Kick, receive, kick, false), false,
        {1, 0, 0}, SpeedCategory::Jog);
    EXPECT_TRUE(refined.passOption) << base::ToText(refined.skipReason);
    return refined.passOption;
  }
};

TEST_F(Passes, ArePlayedAwayFromWhoStandsAtThePassersBack) {
  const auto pass = SolvePass();
  ASSERT_TRUE(pass);
  const Vector3 way = (pass->BallRecievePosition() - pass->BallKickPosition()).Normalized();
  const Vector3 behind = Get2D(context.ballController->GetPosition() - way * 0.9f);
  for (const auto& [place, isInTheWay] :
       {std::pair{behind, false}, {Get2D(pass->BallKickPosition() + way * 4), true}}) {
    Place(15, place);
    EXPECT_EQ(Mind(7).PassSolverAPI()->WillBallPassThroughPlayer(*pass, thinking.AIPlayer(15)), isInTheWay);
  }
}

TEST_F(Passes, AreTrappedByTheirReceivers) {
  const auto option = SolvePass();
  ASSERT_TRUE(option);
  std::vector<std::string> events;
  context.eventHub->OnPass += [&](const PassEvent& pass) {
    EXPECT_EQ(pass.receivingPlayerId, PlayerId{8});
    events.push_back("pass");
  };
  context.eventHub->OnTrap += [&](const TrapEvent& trap) {
    EXPECT_EQ(trap.descriptor.player, &thinking.Body(8));
    EXPECT_EQ(trap.descriptor.contactWithBallType, ContactWithBallType::PassRecieve);
    events.push_back("trap");
  };
  Tell(7, PlayerCommand::NewPass(context, option));
  Run(option->RecieveTime() - context.CurrentTime().time + 0.5f);
  EXPECT_EQ(events, (std::vector<std::string>{"pass", "trap"}));
  EXPECT_TRUE(thinking.Body(8).HasBall());
  EXPECT_EQ(thinking.Errors(), "");
}

TEST_F(Passes, AreNotWaitedForOnceTheyAreGivenUp) {
  const auto option = SolvePass();
  ASSERT_TRUE(option);
  Tell(7, PlayerCommand::NewPass(context, option));
  Run(2 * TickDuration);
  EXPECT_TRUE(Mind(8).IsTrapping());
  EXPECT_FALSE(thinking.Body(8).IsBallContactAborted());
  Mind(7).TransitionToIdle();
  EXPECT_TRUE(thinking.Body(8).IsBallContactAborted());
}

TEST_F(Passes, LeaveTacklersBehind) {
  const auto option = SolvePass();
  ASSERT_TRUE(option);
  Tell(7, PlayerCommand::NewPass(context, option));
  Run(option->KickTime() - context.CurrentTime().time - 0.1f);
  Place(15, Get2D(context.ballController->GetPosition()) + Vector3{0.9f, 0, -0.4f});
  const auto tackle =
      Mind(15).TackleSolverAPI()->SolveTackle(&thinking.Body(7), false, TackleOutcome::ForceSuccess, 10);
  ASSERT_TRUE(tackle);
  Tell(15, PlayerCommand::NewTackle(context, tackle));
  Run(option->KickTime() - context.CurrentTime().time + 0.05f);
  EXPECT_TRUE(thinking.Body(15).IsBallContactAborted());
}

// An opponent who wants the ball reaches it, but only takes it where the game lets him.
struct SteeredPass : Passes, testing::WithParamInterface<bool> {};

TEST_P(SteeredPass, Arrives) {
  const bool mustSucceed = GetParam();
  const auto option = SolvePass();
  ASSERT_TRUE(option);
  Tell(7, PlayerCommand::NewPass(context, option));
  Run(option->KickTime() - context.CurrentTime().time + 2 * TickDuration);
  if (mustSucceed) context.actionRiggingContext->RigKeepingThePossession();
  Place(15, Get2D(base::Lerp(option->BallKickPosition(), option->BallRecievePosition(), 0.7f)) + Vector3{1, 0, 0});
  while (context.CurrentTime().time < option->RecieveTime() + 0.3f) {
    PlayerCommand trap = PlayerCommand::New(context);
    trap.desiredFunctionType = e_FunctionType::Trap;
    trap.desiredDirection = {-1, 0, 0};
    trap.desiredSpeedCategory = SpeedCategory::Jog;
    trap.maxHorizontalOffsetPerSecond = 2;
    trap.touchInfo.kickToIntercept = context.passContext->ActiveBallKick();
    if (trap.touchInfo.kickToIntercept) Tell(15, trap);
    Run(TickDuration);
  }
  EXPECT_EQ(thinking.Body(mustSucceed ? 8 : 15).HasBall(), true);
}

INSTANTIATE_TEST_SUITE_P(, SteeredPass, testing::Bool());

// An opponent steps into the pass; then somebody has the ball, or nobody.
struct SteppedInto : Passes, testing::WithParamInterface<std::pair<OpponentPassInteractionType, PlayerId>> {};

TEST_P(SteppedInto, Pass) {
  const auto& [type, taker] = GetParam();
  const auto option = SolvePass();
  ASSERT_TRUE(option);
  const Vector3 way = base::Lerp(option->BallKickPosition(), option->BallRecievePosition(), 0.6f);
  Place(15, Get2D(way) + Vector3{1, 0, 1});
  Tell(7, PlayerCommand::NewPass(context, option));
  Run(option->KickTime() - context.CurrentTime().time + 0.05f);
  PassInteractionAPI& interaction = *Mind(15).PassInteractionAPI();
  const auto step = interaction.GetInteractionForActivePass(type);
  ASSERT_TRUE(step);
  interaction.ApplyPassInteraction(context.passContext->ActivePass(), step, type);
  Run(option->RecieveTime() - context.CurrentTime().time + 0.1f);
  EXPECT_EQ(context.ballAuthority->PlayerWithBall(),
            taker.IsValid() ? &context.footballPlayers[taker]->BaseAnimationController() : nullptr);
  EXPECT_LE(context.ballController->GetVelocity().Length(), 5) << "it was touched";
  EXPECT_EQ(thinking.Errors(), "");
}

INSTANTIATE_TEST_SUITE_P(, SteppedInto,
                         testing::Values(std::pair(OpponentPassInteractionType::ForceIntercept, PlayerId{15}),
                                         std::pair(OpponentPassInteractionType::AttemptIntercept, PlayerId{8}),
                                         std::pair(OpponentPassInteractionType::Deflect, InvalidPlayerId)));

TEST_F(BallActions, ShootsWhereHeAims) {
  const AIShootingIdea idea = {.targetPosition = {20, 1, 3}, .desiredPower = 0.6f};
  const auto kick = ShootSolverAPI::GetKickDesciptor(thinking.Body(7), context.ballController->GetPosition(), idea);
  const auto result = ShootSolverAPI::SolveKickCommand(thinking.Body(7), kick, SpeedCategory::Run);
  ASSERT_TRUE(result);
  PlayerCommand shot =
      PlayerCommand::NewShoot(context, context.memory.New<ShootOption>(result, false, KickType::Regular));
  shot.desiredFunctionType = e_FunctionType::Shot;
  Tell(7, shot);
  Run(0.1f);
  const auto announced = context.passContext->ActiveShootAtGoal();
  EXPECT_FALSE(announced) << "it is only announced";
  Run(result->CompletionTime() - context.CurrentTime().time + 0.1f);
  ASSERT_TRUE(context.passContext->ActiveShootAtGoal());
  const Vector3 way = context.ballController->GetVelocity().Normalized();
  EXPECT_GT(Dot(way, (idea.targetPosition - context.ballController->GetPosition()).Normalized()), 0.97f);
  EXPECT_EQ(thinking.Errors(), "");
}

}  // namespace
}  // namespace football
