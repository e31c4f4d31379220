/*
 * Puts a scripted controller on player 4 and checks how his humanoid turns the commands into an
 * action, and his body into movement. The script stays in place until it is replaced, so every
 * later request gets the same commands again. The dribble and tackle solvers are asked directly,
 * for players who stand where the test needs them.
 */
#include "football/decisions/Humanoid.h"

#include <gtest/gtest.h>

#include "football/ai/ProxyAiSettings.h"
#include "football/behaviours/PlayerController.h"
#include "football/decisions/DribbleSolverAPI.h"
#include "football/decisions/PlayerActionStateMachine.h"
#include "football/decisions/TackleSolverAPI.h"
#include "football/match/FootballMath.h"
#include "football/tests/ThinkingMatch.h"

namespace football {
namespace {

// Asks for whatever a test wants.
struct TestController final : PlayerController {
  void RequestCommand(PlayerCommandQueue& queue) override {
    // Counted before the exception, so that failed requests count as well.
    ++requests;
    if (fails) throw base::InvalidOperationException("lost his head");
    for (const PlayerCommand& command : commands) queue.Add(command);
  }
  using PlayerController::RangeVelocityWithHysteresis;

  std::vector<PlayerCommand> commands;
  int requests = 0;
  bool fails = false;
};

struct HumanoidTest : testing::Test {
  HumanoidTest() { thinking.AIPlayer(4).SetExternalController(&controller); }

  // The tests recognize a command by its id, so one that is compared later is kept in a variable
  // and not made anew.
  PlayerCommand Command(e_FunctionType type, SpeedCategory speed = SpeedCategory::Stop) {
    PlayerCommand command = PlayerCommand::New(thinking.context);
    command.desiredFunctionType = type;
    command.desiredDirection = {1, 0, 0};
    command.desiredSpeedCategory = speed;
    return command;
  }
  // One tick is enough for the humanoid to ask for the commands and choose. The name is copied, so
  // it stays valid whatever action follows.
  std::string ActionAfter(std::vector<PlayerCommand> commands) {
    controller.commands = std::move(commands);
    thinking.match.Tick();
    return std::string(humanoid.Context().currentAction->Name());
  }

  static const ProxyAiSettings& WithoutPasses() {  // which could reach him
    // Static, because the match gets a pointer to it. A pass would have to go at least 1000 m,
    // which no pitch allows.
    static const ProxyAiSettings settings = [] {
      ProxyAiSettings changed = ShippedAIAssets().DefaultProxyAiSettings();
      changed.minDistanceForPass = 1000;
      return changed;
    }();
    return settings;
  }

  ThinkingMatch thinking{{.proxyAiSettings = &WithoutPasses()}};
  TestController controller;
  Humanoid& humanoid = static_cast<Humanoid&>(thinking.AIPlayer(4).Humanoid());
};

TEST_F(HumanoidTest, DoesTheFirstThingThatCanBeDone) {
  using enum e_FunctionType;
  const PlayerCommand run = Command(Movement, SpeedCategory::Run);
  // He has no ball, so pass and shot are passed over and the run is taken. The second movement
  // could be done too but comes later, and the id below shows that it wasn't chosen.
  EXPECT_EQ(ActionAfter({Command(Pass), Command(Shot), run, Command(Movement)}), "MovementAction");
  EXPECT_EQ(humanoid.CurrentCommand().id, run.id);
  EXPECT_EQ(ActionAfter({}), "MovementAction") << "he goes on with what he does";
  EXPECT_EQ(humanoid.CurrentCommand().id, run.id);

  const float before = thinking.Body(4).Position().x;
  // Runs to 2 s of match time, not for 2 s more.
  thinking.match.Update(2);
  EXPECT_GT(thinking.Body(4).Position().x, before + 5) << "his body does it";
  EXPECT_EQ(ActionAfter({Command(SupportPlayerMovement)}), "DoNothingAction");

  humanoid.Context().MarkAsFinished();
  EXPECT_EQ(ActionAfter({run}), "MovementAction");
  EXPECT_EQ(thinking.Errors(), "");
}

TEST_F(HumanoidTest, KeepsToHisWayOfGoingWhileHisLookWavers) {
  struct Case {
    float look, wavers;  // from his way
    float direction;     // of his way, from his facing
  };
  FootballPlayer& body = thinking.Body(4);
  // The same two angles come in both orders, since the first one decides. A look at 52 turns him
  // 90 degrees to the right, which leaves his way at -90 from his facing, and falling back to 38
  // doesn't change that. Beginning at 38 he faces his way, and 52 doesn't turn him.
  for (const Case& c : {Case{38, 52, 0}, Case{52, 38, -90}, Case{140, 150, -90}, Case{150, 140, 180}}) {
    body.AnimationController().SetInitialPosition({-48, 0, -30}, 90, false);  // where nobody plays
    for (int32_t tick = 0; tick < 240; ++tick) {                              // he stands, goes, and looks to and fro
      // He stands for 90 ticks, jogs for 90, and for the last 60 his look changes every 5 ticks.
      // Only these last ones are checked.
      const bool isWavering = tick >= 180;
      PlayerCommand go = Command(e_FunctionType::Movement, tick < 90 ? SpeedCategory::Stop : SpeedCategory::Jog);
      const float look = isWavering && tick % 10 < 5 ? c.wavers : c.look;
      // The point is worked out anew from where he is in every tick, so the angle stays the same
      // as he moves on.
      go.desiredLookAt = body.Position() + GFUtil::ConvertOrientationToDirection(90 + look) * 10;
      ActionAfter({go});
      if (!isWavering) continue;
      EXPECT_EQ(body.AnimationController().StateMachineParameters().direction, c.direction) << c.look;
    }
  }
  EXPECT_EQ(thinking.Errors(), "");
}

TEST_F(HumanoidTest, GoesToAPointAndStandsThereAsHeIsTold) {
  struct Case {
    float distance, direction;
    SpeedCategory speed;
    float facing;  // there
  };
  using enum SpeedCategory;
  FootballPlayer& body = thinking.Body(4);
  // From a sprint over 20 m to a step of 10 cm. He starts facing 0, so the first case also asks
  // for half a turn on the way.
  for (const Case& c :
       {Case{20, 45, Sprint, 180}, Case{8, 0, Jog, -90}, Case{2, 180, Run, 0}, Case{0.1f, 30, Walk, 90}}) {
    body.AnimationController().SetInitialPosition({-48, 0, -30}, 0, false);  // where nobody plays
    PlayerCommand go = Command(e_FunctionType::MoveToPointMovement, c.speed);
    go.desiredDirection = GFUtil::ConvertOrientationToDirection(c.direction);
    go.desiredPoint = body.Position() + go.desiredDirection * c.distance;
    // Counted from the destination and not from where he starts, so that the facing is right once
    // he has arrived.
    go.desiredLookAt = *go.desiredPoint + GFUtil::ConvertOrientationToDirection(c.facing) * 10;
    controller.commands = {go};
    thinking.match.Update(thinking.context.CurrentTime().time + 5);
    EXPECT_LT(Distance(body.Position(), *go.desiredPoint), 0.05f) << c.distance;
    EXPECT_NEAR(base::DeltaAngle(body.Orientation(), c.facing), 0, 2) << c.distance;
    EXPECT_LT(body.Velocity().Length(), 0.1f) << c.distance;
  }
  EXPECT_EQ(thinking.Errors(), "");
}

TEST_F(HumanoidTest, FailsAloneAndNotInSilence) {
  ActionAfter({Command(e_FunctionType::Movement, SpeedCategory::Run)});
  controller.fails = true;
  thinking.match.Update(1);
  EXPECT_EQ(humanoid.CurrentActionType(), PlayerActionType::Movement);
  // The first request went well, before the failures were switched on. After 50 requests there
  // have to be 49 errors.
  EXPECT_EQ(thinking.context.guardedErrors.Count(), controller.requests - 1);
  EXPECT_EQ(thinking.context.guardedErrors.First(), "lost his head");
}

TEST_F(HumanoidTest, IsHeldByAStagger) {
  const PlayerCommand run = Command(e_FunctionType::Movement, SpeedCategory::Run);
  ActionAfter({run});
  FootballPlayer& body = thinking.Body(4);
  body.AnimationController().SetStaggerAnimationCommand(
      thinking.context.footballerCommandGenerator->CreateStaggerCommand(thinking.context.CurrentTime(), body, 0,
                                                                        PlayerSpecialActionType::StaggerUpperBody));
  EXPECT_EQ(ActionAfter({run}), "StaggerAction");
  // The stagger is to last about 0.1 s. The loop stops two ticks before that and the update goes
  // two ticks beyond, so rounding of the tick times can't decide the test.
  const float free = thinking.context.CurrentTime().time + 0.1f;
  while (thinking.context.CurrentTime().time < free - 2 * TickDuration) EXPECT_EQ(ActionAfter({run}), "StaggerAction");
  thinking.match.Update(free + 2 * TickDuration);
  EXPECT_EQ(ActionAfter({run}), "MovementAction");
}

TEST_F(HumanoidTest, AsksInSomeTicksOnlyWhereTheGameWantsThat) {
  thinking.AI().switches.tickCountBetweenRequestCommand = 3;
  std::vector<int> asked;
  for (int tick = 0; tick < 9; ++tick) {
    const int before = controller.requests;
    thinking.match.Tick();
    if (controller.requests > before) asked.push_back(tick);
  }
  // He is asked in the first tick at once and again after two; from then on three ticks lie
  // between the requests.
  EXPECT_EQ(asked, (std::vector{0, 2, 5, 8}));
}

TEST_F(HumanoidTest, KeepsHisPaceWhileTheWishIsNearIt) {
  using enum SpeedCategory;
  struct Case {
    SpeedCategory pace;
    float wish, speed;
  };
  for (const Case& c :
       {Case{Jog, 4.5f, 4}, Case{Jog, 4.8f, 5}, Case{Stop, 2, 0}, Case{Run, 6.4f, 5}, Case{Walk, 5, 5}}) {
    // The pace he already has comes from the command of this tick, so it has to be set before the
    // wish is tried. From a jog, 4.5 still gives 4, while 4.8 is far enough to give 5. From a run,
    // even 6.4 stays at 5.
    ActionAfter({Command(e_FunctionType::Movement, c.pace)});
    EXPECT_EQ(controller.RangeVelocityWithHysteresis(c.wish), c.speed) << c.wish;
  }
}

TEST_F(HumanoidTest, FindsDribblesUnlessHeDribblesSoAlready) {
  using enum SpeedCategory;
  Humanoid& onBall = static_cast<Humanoid&>(thinking.AIPlayer(9).Humanoid());
  DribbleSolverAPI& solver = *onBall.DribbleSolverAPI();
  const Vector3 ahead = thinking.Body(9).Direction();
  const auto solve = [&](SpeedCategory speed, Vector3 direction) {
    return solver.SolveDribble(thinking.context.CurrentTime(), direction, speed);
  };
  EXPECT_TRUE(solve(Stop, ahead)->IsInPlaceCommand());
  const auto run = solve(Run, ahead);
  ASSERT_TRUE(run);
  EXPECT_FALSE(run->IsInPlaceCommand());

  // Makes the run his current animation command by hand, without a tick. After that a turn of 4
  // degrees at the same speed counts as the same dribble and is refused, but 30 degrees make a new
  // one.
  onBall.Context().SetAnimationCommandFromQuery(run->dribbleResult);
  EXPECT_FALSE(solve(Run, GetRotated2DDegrees(ahead, 4)));
  EXPECT_EQ(solver.LastSolveResult(), DribbleSolveResult::FailSameCommand);
  EXPECT_TRUE(solve(Run, GetRotated2DDegrees(ahead, 30)));
}

TEST_F(HumanoidTest, TacklesOpponentsOnly) {
  TestController standing;
  // A controller without commands keeps both from acting on their own.
  for (const int32_t id : {9, 15}) thinking.AIPlayer(id).SetExternalController(&standing);
  thinking.match.Tick();
  FootballPlayer& victim = thinking.Body(9);
  FootballPlayer& tackler = thinking.Body(15);
  const Vector3 before = victim.Position() + victim.Direction() * 1.2f;
  // The tackler stands 1.2 m before the victim and is turned by 180 degrees, so they face each
  // other.
  tackler.AnimationController().SetInitialPosition(before, victim.Orientation() + 180, false);
  TackleSolverAPI& solver = *static_cast<Humanoid&>(thinking.AIPlayer(15).Humanoid()).TackleSolverAPI();
  const auto solve = [&](FootballPlayer* target, TackleOutcome outcome) {
    return solver.SolveTackle(target, false, outcome, 3);
  };
  EXPECT_TRUE(solve(&victim, TackleOutcome::ForceSuccess)->IsSuccessful());
  // A failing tackle is still a tackle that can be played; its contact with the ball is called off
  // in advance.
  const auto failing = solve(&victim, TackleOutcome::FailOnly);
  EXPECT_FALSE(failing->IsSuccessful());
  EXPECT_TRUE(failing->tackleResult->command->isBallContactAborted);
  // No target at all and a mate of the tackler are refused alike. The null needs the cast, since
  // both entries of the list must have one type.
  for (FootballPlayer* nobody : {static_cast<FootballPlayer*>(nullptr), &thinking.Body(16)}) {
    EXPECT_FALSE(solve(nobody, TackleOutcome::Any));
    EXPECT_EQ(solver.LastSolveResult(), TackleSolveResult::CantSolveNow);
  }
}

}  // namespace
}  // namespace football
