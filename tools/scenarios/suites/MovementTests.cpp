/*
 * Builds scenes in which players move by script, by the team's plan or from a gamepad provider,
 * and enters them in the catalogue as one batch. A scene is a chain of calls on a TestBuilder:
 * place a player, open a script with his team and id, append actions, close it, and let Build turn
 * the whole into a test. JockeyTest and JockeyHysteresisTest share one scene and differ in the
 * scripts they pass in. Expectations are asserts inside the scripts, and they appear in the 11
 * against 11 scene and in JockeyTest.
 */
#include "football/behaviours/human/InputProviders.h"
#include "football/match/FormationData.h"
#include "tools/scenarios/ScenarioAssertBuilder.h"
#include "tools/scenarios/ScenarioEngineIntegrator.h"
#include "tools/scenarios/TestBuilder.h"
#include "tools/scenarios/suites/Suites.h"

// All kinds of movement: by the team's plan, jockeying, under a user's control, into each other, along figures.
namespace football {
namespace {

using enum SpeedCategory;
using enum e_PlayerRole;
using ScenarioEngineIntegrator::BuildModel;

DeploymentPosition Norm(float x, float z) { return DeploymentPosition::Norm(x, z); }

// The ball lies loose at (0.31, 0), because 9 is added without it. His last argument is his place
// in the formation, (1, 0, 0), which differs from the spot (0.2, 0.2) where he starts, so the plan
// has somewhere to send him.
std::shared_ptr<IntegrationTest> MoveWithStrategyInput() {
  return TestBuilder::CreateBuilder()
      .AddPlayerToLeftTeam(9, Norm(0.2f, 0.2f), CF, false, 0, Vector3{1, 0, 0})
      .ScriptBegin(0, 9)
      .MoveByStrategyInput({}, 15)
      .ScriptEnd()
      .SetBallPosition(Norm(0.31f, 0))
      .SetDynamicDuration(30)
      .Build();
}

// Both formations, drawn into their own halves. One player has the ball and stands; the others go by the team's plan.
std::shared_ptr<IntegrationTest> MoveWithStrategyInput11ON11() {
  // Serves both as player id and as index into the formation, and applies to the left team only.
  constexpr int32_t BallHolder = 6;
  // The number counts through both teams: the left team uses its ids as they are, the right team
  // adds PlayersInTeam. With eleven in a team, the right team's player 0 is number 11. The number
  // is copied into the returned option, which therefore stays valid after this call.
  const auto moveToStablePosition = [](int32_t number) -> AIOption {
    return [=](AIOptionBuilder& src) {
      src.MoveByStrategyInput({}, 40,
                              ScenarioAssertBuilder().AssertPlayerAtStablePosition({number}, 37, 2, 0.75f).Done());
    };
  };
  const AIOption standWithBall = [](AIOptionBuilder& src) { src.BeIdle(); };

  // Places and roles come from two different sources but are read with the same index, so both
  // need at least PlayersInTeam entries in the same order of players.
  const FormationData::Positions& places = FormationData::AllFormations().front();
  const FormationData roles = FormationData::Default();
  auto builder = TestBuilder::CreateBuilder();
  for (int32_t id = 0; id < PlayersInTeam; ++id) {
    const Vector3 place = places[size_t(id)].position;
    const e_PlayerRole role = roles.positions[size_t(id)].role;
    // Squeezes the whole length of the pitch into the left half: x = -1 stays -1, x = 1 becomes 0,
    // and x = -0.5 becomes -0.75. The width is kept.
    const DeploymentPosition left = Norm(0.5f * place.x - 0.5f, place.z);
    const bool hasBall = id == BallHolder;
    // The flag that gives a player the ball and the position of the ball are set separately, so
    // the ball is put on the holder's own spot.
    if (hasBall) builder.SetBallPosition(left);
    builder.AddPlayerToLeftTeam(id, left, role, hasBall, 0, place)
        .ScriptBegin(0, id)
        .Inject(hasBall ? standWithBall : moveToStablePosition(id))
        .ScriptEnd();
    // The right team is mirrored in x only: x = -0.5 becomes 0.75, while z stays. Two opponents
    // with the same id thus start in the same lane. Both teams get the unsqueezed place as their
    // formation position, so the deployment is not yet where the plan wants them.
    builder.AddPlayerToRightTeam(id, Norm(0.5f - 0.5f * place.x, place.z), role, false, 0, place)
        .ScriptBegin(1, id)
        .Inject(moveToStablePosition(id + PlayersInTeam))
        .ScriptEnd();
  }
  return builder.SetDynamicDuration(40).Build();
}

// One with the ball, and one who jockeys in front of him.
std::shared_ptr<IntegrationTest> Jockey(const AIOption& attacker, const AIOption& defender) {
  // Both players belong to the left team, and 9 stands on the right goal's side of 10. Each option
  // is injected between ScriptBegin and ScriptEnd, so what it appends belongs to that player's
  // script.
  return TestBuilder::CreateBuilder()
      .AddPlayerToLeftTeam(10, Norm(0, 0), CF, true)
      .SetBallPosition(Norm(0, 0))
      .ScriptBegin(0, 10)
      .Inject(attacker)
      .ScriptEnd()
      .AddPlayerToLeftTeam(9, Norm(0.2f, 0), CF)
      .ScriptBegin(0, 9)
      .Inject(defender)
      .ScriptEnd()
      .AddGkToRightTeam()
      .Build();
}

std::shared_ptr<IntegrationTest> JockeyTest() {
  const PlayerStatsModel stats = BuildModel(1, 1);
  const AIOption attacker = [=](AIOptionBuilder& src) {
    src.AbsoluteMoveToTheTop(stats, Run, 5).AbsoluteMoveToTheBottom(stats, Run, 5);
  };
  // Two squares, right, up, left and down, first at a walk and then at a jog, with 2 for each
  // side. The orientation is asserted after the jogging sides alone, and there it equals the way
  // he runs: 90 for right, 0 for up, -90 for left, 180 for down. The walking sides leave it open.
  const AIOption defender = [=](AIOptionBuilder& src) {
    src.AbsoluteMoveToTheRight(stats, Walk, 2, {}, true)
        .AbsoluteMoveToTheTop(stats, Walk, 2, {}, true)
        .AbsoluteMoveToTheLeft(stats, Walk, 2, {}, true)
        .AbsoluteMoveToTheBottom(stats, Walk, 2, {}, true)
        .AbsoluteMoveToTheRight(stats, Jog, 2, {}, true)
        .AssertPlayerOrientation(90)
        .AbsoluteMoveToTheTop(stats, Jog, 2, {}, true)
        .AssertPlayerOrientation(0)
        .AbsoluteMoveToTheLeft(stats, Jog, 2, {}, true)
        .AssertPlayerOrientation(-90)
        .AbsoluteMoveToTheBottom(stats, Jog, 2, {}, true)
        .AssertPlayerOrientation(180);
  };
  return Jockey(attacker, defender);
}

// Both go right along the same line. The attacker starts behind and runs for 200, while the
// defender has just one jogging leg of 2, so the attacker comes up on him from behind.
std::shared_ptr<IntegrationTest> JockeyHysteresisTest() {
  const PlayerStatsModel stats = BuildModel(1, 1);
  return Jockey([=](AIOptionBuilder& src) { src.AbsoluteMoveToTheRight(stats, Run, 200); },
                [=](AIOptionBuilder& src) { src.AbsoluteMoveToTheRight(stats, Jog, 2, {}, true); });
}

// 9 has an input provider where other scenes give a script, so his movement comes from the
// gamepad. 8 gets neither here.
std::shared_ptr<IntegrationTest> TestLocomotionOrientation() {
  return TestBuilder::CreateBuilder()
      .AddPlayerToLeftTeam(9, Norm(0, 0), CF, true)
      .SetBallPosition(Norm(0, 0))
      .ControlledByHuman<GamepadMovementInputProvider>(0, 9)
      .AddPlayerToLeftTeam(8, Norm(0.3f, 0.2f), RM)
      .Build();
}

// The two share z = 0 and run at each other from x = 0.5 and x = 0.7. At equal speed they meet
// near 0.6, long before their 10 of running is over.
std::shared_ptr<IntegrationTest> CollisionTest() {
  return TestBuilder::CreateBuilder()
      .AddPlayerToLeftTeam(9, Norm(0.5f, 0), CF, true)
      .SetBallPosition(Norm(0.5f, 0))
      .ScriptBegin(0, 9)
      .MoveRight(Run, 10)
      .ScriptEnd()
      .AddPlayerToLeftTeam(4, Norm(0.7f, 0), CB)
      .ScriptBegin(0, 4)
      .MoveLeft(Run, 10)
      .ScriptEnd()
      .Build();
}

// Nobody is scripted. The ball at the centre matches the spot of 9, who owns it, and the opponent
// stands 0.1 in front of him.
std::shared_ptr<IntegrationTest> DribbleTestScenario() {
  return TestBuilder::CreateBuilder()
      .AddGkToRightTeam()
      .AddPlayerToLeftTeam(9, Norm(0, 0), CF, true)
      .AddPlayerToRightTeam(3, Norm(0.1f, 0), CB)
      .CreateBallAtTheCenter()
      .Build();
}

std::shared_ptr<IntegrationTest> RectangleMovementOnePlayer() {
  return TestBuilder::CreateBuilder()
      .AddPlayerToLeftTeam(9, Norm(0, 0), CF, true)
      .ScriptBegin(0, 9)
      .BehaviorRectangularMovement({}, Jog, 1.5f)
      .ScriptEnd(true)
      .Build();
}

std::shared_ptr<IntegrationTest> ZigZagMovementOnePlayer() {
  return TestBuilder::CreateBuilder()
      .AddPlayerToLeftTeam(9, Norm(0, 0), CF, true)
      .ScriptBegin(0, 9)
      .ZigZagMovement({}, -45, 45, Sprint, 2, 2)
      .MoveLeft(Sprint, 7.2f)
      .ScriptEnd(true)
      .Build();
}

// Both players start at x = -0.9 and get the same acceleration, 3 without the ball and 9 with it,
// so the two runs can be compared side by side. Keep their arguments equal when changing one. 9
// then sprints on for another 4.5.
std::shared_ptr<IntegrationTest> LinearAccelerationRunningScenario() {
  return TestBuilder::CreateBuilder()
      .AddPlayerToLeftTeam(3, Norm(-0.9f, 0.3f), CB)
      .ScriptBegin(0, 3)
      .LinearAcceleration({}, 0, 1, 10, 10, 5)
      .ScriptEnd()
      .AddPlayerToLeftTeam(9, Norm(-0.9f, 0), CF, true)
      .ScriptBegin(0, 9)
      .LinearAcceleration({}, 0, 1, 10, 10, 5)
      .MoveRight(Sprint, 4.5f)
      .ScriptEnd()
      .SetBallPosition(Norm(-0.89f, 0))
      .Build();
}

std::shared_ptr<IntegrationTest> LocalMovementTest() {
  // No direction is named here, so this leg depends on the default in MovementParams.
  const MovementParams forward = {.speedCategory = Run, .durationSeconds = 2};
  // Designated initializers have to follow the order in which MovementParams declares its members.
  // The script uses this leg four times, which makes 8 seconds of it.
  const MovementParams left = {
      .movementDirection = MovementDirection::Left, .speedCategory = Run, .durationSeconds = 2};
  return TestBuilder::CreateBuilder()
      .AddPlayerToLeftTeam(9, Norm(-0.9f, 0), CF, true)
      .ScriptBegin(0, 9)
      .MoveRight(Sprint, 2)
      .LocalMovement(forward)
      .LocalMovement(left)
      .LocalMovement(left)
      .LocalMovement(left)
      .LocalMovement(left)
      .ScriptEnd()
      .SetBallPosition(Norm(-0.89f, 0))
      .Build();
}

}  // namespace

// The scenes sit in an unnamed namespace, so other files can't reach them: a new scene has to be
// added here to appear in the catalogue.
void AddMovementTests(ScenarioCatalogue& catalogue) {
  TestBatch batch(catalogue, "Movement Tests/Misc");
  batch.Add("MoveWithStrategyInput", &MoveWithStrategyInput);
  // The one scene of this batch that opts out of automated testing. The others pass no options and
  // take the defaults.
  batch.Add("MoveWithStrategyInput11ON11", &MoveWithStrategyInput11ON11,
            {.tooltip = "This test moves the players using strategy only. Players are expected to move to stable "
                        "positions,\nguided by formation, and stand there.",
             .useForAutomatedTesting = false});
  batch.Add("JockeyTest", &JockeyTest);
  batch.Add("JockeyHysteresisTest", &JockeyHysteresisTest);
  batch.Add("TestLocomotionOrientation", &TestLocomotionOrientation);
  batch.Add("CollisionTest", &CollisionTest);
  batch.Add("DribbleTestScenario", &DribbleTestScenario);
  batch.Add("RectangleMovementOnePlayer", &RectangleMovementOnePlayer);
  batch.Add("ZigZagMovementOnePlayer", &ZigZagMovementOnePlayer);
  batch.Add("LinearAccelerationRunningScenario", &LinearAccelerationRunningScenario);
  batch.Add("LocalMovementTest", &LocalMovementTest);
}

}  // namespace football
