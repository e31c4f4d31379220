#include <gtest/gtest.h>

#include "football/ball/BallAuthority.h"
#include "football/ball/BallController.h"
#include "football/behaviours/PlayerController.h"
#include "football/decisions/DribbleSolverAPI.h"
#include "football/decisions/GoalkeeperHumanoid.h"
#include "football/decisions/Humanoid.h"
#include "football/decisions/PassInteractionAPI.h"
#include "football/decisions/PassSolverAPI.h"
#include "football/decisions/ShootSolverAPI.h"
#include "football/match/FootballMatchEventHub.h"
#include "football/match/Goalkeeper.h"
#include "football/match/KickData.h"
#include "football/tests/ThinkingMatch.h"

namespace football {
namespace {

// Wants what a test tells him, once.
struct ToldController final : PlayerController {
  void RequestCommand(PlayerCommandQueue& queue) override {
    for (PlayerCommand& command : std::exchange(commands, {})) queue.Add(std::move(command));
  }
  std::vector<PlayerCommand> commands;
};

// Two team-mates with the ball between them, and nobody near.
struct BallActions : testing::Test {
  BallActions() {
    for (int32_t id = 0; id < PlayersInMatch; ++id)
      thinking.AIPlayer(id).SetExternalController(&controllers[size_t(id)]);
    Place(7, {-10, 0, 0});
    Place(8, {8, 0, 4});
    context.ballController->ResetState(thinking.Body(7).Position() + Vector3{0.6f, 0.11f, 0});
    context.ballAuthority->TakeTheBall(thinking.Body(7).AnimationController());
    Dribble(7, SpeedCategory::Jog);
    Run(1);
    while (thinking.Body(7).IsKickInProgress()) Run(TickDuration);
  }

  void Place(int32_t id, Vector3 position) {
    context.footballPlayers[PlayerId{id}]->BaseAnimationController().SetInitialPosition(position, id < 11 ? 90 : -90,
                                                                                        false);
  }
  void Tell(int32_t id, PlayerCommand command) { controllers[size_t(id)].commands = {std::move(command)}; }
  Humanoid& Mind(int32_t id) { return static_cast<Humanoid&>(thinking.AIPlayer(id).Humanoid()); }
  void Run(float seconds) { thinking.match.Update(context.CurrentTime().time + seconds); }

  void Dribble(int32_t id, SpeedCategory speed) {
    const auto option = Mind(id).DribbleSolverAPI()->SolveDribble(context.CurrentTime(), {1, 0, 0}, speed);
    ASSERT_TRUE(option);
    Tell(id, PlayerCommand::NewDribble(context, option));
  }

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

  PerPlayer<ToldController> controllers;
  ThinkingMatch thinking;
  FootballMatchContext& context = thinking.context;
};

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

TEST_F(BallActions, PassesToOneWhoTrapsIt) {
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

// An opponent steps into the pass; then somebody has the ball, or nobody.
struct SteppedInto : BallActions, testing::WithParamInterface<std::pair<OpponentPassInteractionType, PlayerId>> {};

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

TEST_F(BallActions, GoalkeepersSaveAndStandAgain) {
  struct Case {
    Vector3 target;  // on the goal line
    GoalkeeperBallContactType contact;
  };
  using enum GoalkeeperBallContactType;
  thinking.AIPlayer(11).SetExternalController(nullptr);
  thinking.Body(7).AnimationController().AbortBallContact();
  context.ballAuthority->ReleaseTheBall(thinking.Body(7).AnimationController());
  auto& keeper = static_cast<GoalkeeperHumanoid&>(thinking.AIPlayer(11).Humanoid());
  const float goalLine = thinking.AI().GetTeam(1).MyGoalPosition().x;
  for (const Case& c : {Case{{goalLine, 1.2f, 2.5f}, Deflect}, Case{{goalLine, 0.4f, -3}, Deflect},
                        Case{{goalLine, 1.3f, 0.5f}, Catch}}) {
    *context.goalkeeperSaveDecision = {true, GoalkeeperDefendOutcome::Success, c.contact,
                                       GoalkeeperDeflectType::ToPlay};
    int saves = 0;
    const auto deflected = [&](const GoalkeeperEvent&) { ++saves; };
    context.eventHub->OnGoalkeeperDeflected += deflected;
    Place(7, {0, 0, 20});
    Place(11, {goalLine - 1, 0, 0});
    context.ballController->ResetState({goalLine - 20, 0.11f, 4});
    Run(1);
    EXPECT_EQ(keeper.CurrentGoalkeeperAction(), GoalkeeperActionType::Positioning);

    context.ballController->Kick(ShootSolverAPI::CalculateKickDescriptorWithSpeed(
        context.ballController->GetPosition(), c.target, 20, {}, context.randomGenerator, false));
    thinking.AIPlayer(context.eventHub->GetLastPlayerToTouchTheBall().id)
        .SetLastTouchTime_ms(context.CurrentTime().time * 1000);
    Run(0.1f);
    EXPECT_TRUE(keeper.IsDiving()) << c.target.z;
    Run(1.5f);
    const bool holdsIt = context.ballAuthority->GoalkeeperHoldingBall();
    EXPECT_EQ(holdsIt, c.contact == Catch) << c.target.z;
    EXPECT_EQ(saves, c.contact == Deflect) << c.target.z;
    EXPECT_EQ(keeper.CurrentGoalkeeperAction(),
              holdsIt ? GoalkeeperActionType::CaughtBall : GoalkeeperActionType::Positioning);
    context.eventHub->OnGoalkeeperDeflected = {};
    context.ballAuthority->ReleaseTheBall(context.footballPlayers[PlayerId{11}]->BaseAnimationController());
  }
  EXPECT_EQ(thinking.Errors(), "");
}

TEST_F(BallActions, GoalkeepersWaitForSlowBallsUntilSomebodyElseTakesThem) {
  thinking.AIPlayer(11).SetExternalController(nullptr);
  thinking.Body(7).AnimationController().AbortBallContact();
  context.ballAuthority->ReleaseTheBall(thinking.Body(7).AnimationController());
  auto& keeper = static_cast<GoalkeeperHumanoid&>(thinking.AIPlayer(11).Humanoid());
  const float goalLine = thinking.AI().GetTeam(1).MyGoalPosition().x;
  Place(11, {goalLine - 1, 0, 0});
  context.ballController->ResetState({goalLine - 20, 0.11f, 0});
  context.ballController->Kick(KickDescriptor({11, 0, 0}));
  thinking.AIPlayer(context.eventHub->GetLastPlayerToTouchTheBall().id)
      .SetLastTouchTime_ms(context.CurrentTime().time * 1000);
  Run(0.5f);
  EXPECT_TRUE(keeper.IsDiving());
  keeper.Goalkeeper().AnimationController().AbortBallContact();
  Run(0.1f);
  EXPECT_EQ(keeper.CurrentGoalkeeperAction(), GoalkeeperActionType::Positioning);
}

TEST_F(BallActions, GoalkeepersTakeTheBallOffTheFeetOfAttackersAndKeepIt) {
  Dribble(7, SpeedCategory::Stop);
  Run(2);
  thinking.AIPlayer(11).SetExternalController(nullptr);
  auto& keeper = static_cast<GoalkeeperHumanoid&>(thinking.AIPlayer(11).Humanoid());
  const float goalLine = thinking.AI().GetTeam(1).MyGoalPosition().x;
  Place(11, {goalLine - 1, 0, 0});
  Place(7, {goalLine - 6, 0, 0});
  context.ballController->ResetState(thinking.Body(7).Position() + Vector3{0.6f, 0.11f, 0});
  Run(0.1f);
  EXPECT_TRUE(keeper.IsCollecting());
  keeper.Goalkeeper().AnimationController().AbortBallContact();
  Run(0.1f);
  EXPECT_TRUE(keeper.IsCollecting()) << "he tries again";

  Run(2);
  EXPECT_TRUE(context.ballAuthority->GoalkeeperHoldingBall());
  for (int i = 0; i < 20; ++i) {
    Run(0.1f);
    EXPECT_NEAR(context.ballController->GetPosition().y, 1, 0.1f) << "in his hands";
  }
  EXPECT_EQ(thinking.Errors(), "");
}

}  // namespace
}  // namespace football
