/*
 * Sets a goalkeeper of the right team against one or two players of the left and lets scripts
 * decide how the danger comes. The keeper himself is never scripted, so what he does is his own
 * decision. Some scenes assert that no goal is scored; others carry no asserts and are there to be
 * watched, and the batch is kept out of automated testing. The through passes share one builder
 * and differ in places, pass type and what the striker does.
 */
#include "tools/scenarios/ScenarioAssertBuilder.h"
#include "tools/scenarios/TestBuilder.h"
#include "tools/scenarios/suites/Suites.h"

// The right team's goalkeeper against shots, through passes, and strikers who come alone.
namespace football {
namespace {

using enum e_PlayerRole;

DeploymentPosition Norm(float x, float z) { return DeploymentPosition::Norm(x, z); }

// The pass has to end beside the post; the striker may or may not be there.
std::shared_ptr<IntegrationTest> PassBehindDefence(DeploymentPosition passer, DeploymentPosition striker, PassType type,
                                                   const AIOption& strikerMovement) {
  // Passer and striker have separate scripts that run side by side, so the striker's waiting has
  // to cover the passer's half second of idling as well as the flight of the ball.
  return TestBuilder::CreateBuilder()
      .AddPlayerToLeftTeam(9, passer, CF, true)
      .AddPlayerToLeftTeam(8, striker, CF, true)
      .AddGkToRightTeam()
      .SetBallPosition(Norm(0.25f, 0))
      .ScriptBegin(0, 9)
      .BeIdle(0.5f)
      .SchedulePassTo({8}, type)
      .ScriptEnd()
      .ScriptBegin(0, 8)
      .Inject(strikerMovement)
      .ScriptEnd()
      .Build();
}

std::shared_ptr<IntegrationTest> BufferZoneTest() {
  // The aim is derived from the post instead of being written out, so it follows the dimensions in
  // PitchDescription: the post's place, moved 0.9 along -z.
  const Vector3 besideThePost = PitchDescription().RightPostPosition(false) + Vector3{0, 0, -0.9f};
  return TestBuilder::CreateBuilder()
      .AddPlayerToLeftTeam(9, Norm(0.68f, -0.02f), CF, true, 90)
      .AddGkToRightTeam()
      .SetBallPosition(Norm(0.7f, 0))
      .ScriptBegin(0, 9)
      .BeIdle(0.5f)
      .ShootAt({}, besideThePost, 0.8f, 3)
      .ScriptEnd()
      .Build();
}

std::shared_ptr<IntegrationTest> ShootFromLeftAfterDirectPassLowLeftFast() {
  // The pass count guards the goal count: without it, a scene in which nobody touched the ball
  // would also end with zero goals and succeed.
  return TestBuilder::CreateBuilder()
      .SetBallPosition(Norm(0.7f, -0.3f))
      .AddGkToRightTeam()
      .AddPlayerToLeftTeam(8, Norm(0.7f, -0.3f), CM, true)
      .AddPlayerToLeftTeam(9, Norm(0.7f, 0.3f), CF, false, 90)
      .ScriptBegin(0, 8)
      .ScheduleDirectPassTo({9})
      .ScriptEnd()
      .ScriptBegin(0, 9)
      .ShootAt({}, {52.5f, 0, 3}, 1, 3)
      .ScriptEnd()
      .SetDuration(5)
      .AddScenarioAsserts(ScenarioAssertBuilder().AssertNumberOfAllPasses(1).AssertNumberOfGoals(0).Done())
      .Build();
}

// The angle is that of his sprint, from +x towards +z; he starts with his body turned as far from +z.
std::shared_ptr<IntegrationTest> OneVsGk(Vector2 position, float angle) {
  // He starts a little behind the ball and to its side: for position {0.3, 0} that is (0.28,
  // -0.02). Zero goals are reached by a save, but equally by a miss or a lost ball.
  return TestBuilder::CreateBuilder()
      .AddPlayerToLeftTeam(9, Norm(position.x - 0.02f, position.y - 0.02f), CF, true, angle)
      .AddGkToRightTeam()
      .SetBallPosition(position)
      .ScriptBegin(0, 9)
      .BeIdle(0.5f)
      .AbsoluteMoveByTheAngle({}, angle, SpeedCategory::Sprint, 5)
      .ScriptEnd()
      .AddScenarioAsserts(ScenarioAssertBuilder().AssertNumberOfGoals(0).Done())
      .Build();
}

std::shared_ptr<IntegrationTest> OneVsGkGiveUpFromTheMiddle() {
  // Angle 0 takes him along +x towards the goal for two seconds, then 180 takes him back along -x
  // for five, when the keeper may already have come out.
  return TestBuilder::CreateBuilder()
      .AddPlayerToLeftTeam(9, Norm(0.6f, 0), CF, true)
      .AddGkToRightTeam()
      .SetBallPosition(Norm(0.6f, 0))
      .ScriptBegin(0, 9)
      .BeIdle(0.5f)
      .AbsoluteMoveByTheAngle({}, 0, SpeedCategory::Run, 2)
      .AbsoluteMoveByTheAngle({}, 180, SpeedCategory::Run, 5)
      .ScriptEnd()
      .AddScenarioAsserts(ScenarioAssertBuilder().AssertNumberOfGoals(0).Done())
      .Build();
}

std::shared_ptr<IntegrationTest> OneVsGkByThemselves() {
  // Nobody has a script here, so the scene depends on the players' own decisions.
  return TestBuilder::CreateBuilder()
      .AddPlayerToLeftTeam(9, Norm(0, 0), CF, true)
      .AddGkToRightTeam()
      .CreateBallAtTheCenter()
      .Build();
}

std::shared_ptr<IntegrationTest> OneVsGKWithChasers() {
  // The chasers start 0.2 behind the striker, one on either side, so he has to stay ahead of them
  // on his way to the goal.
  return TestBuilder::CreateBuilder()
      .AddPlayerToLeftTeam(10, Norm(0, 0), CF, true)
      .AddPlayerToRightTeam(2, Norm(-0.2f, -0.2f), CB)
      .AddPlayerToRightTeam(3, Norm(-0.2f, 0.2f), CB)
      .CreateBallAtTheCenter()
      .AddGkToRightTeam()
      .Build();
}

}  // namespace

void AddGoalkeeperTests(ScenarioCatalogue& catalogue) {
  using enum PassType;
  const AIOption wait = [](AIOptionBuilder& src) { src.BeIdle(10.5f); };
  // The shot comes up 6.2 seconds into his script, after 3.2 of idling and 3 of jogging. A change
  // to either number shifts his run against the arrival of the pass.
  const AIOption comeAndShoot = [](AIOptionBuilder& src) {
    src.BeIdle(3.2f).MoveLeft(SpeedCategory::Jog, 3).ShootAtCenterOfRightGoal({}, 0.5f, 2);
  };

  TestBatch batch(catalogue, "GoalkeeperTests", {.useForAutomatedTesting = false});
  batch.Add("BufferZoneTest", &BufferZoneTest);
  batch.Add("ThroughPassTowardsGoalGoalkeeperGetsTheBall",
            [=] { return PassBehindDefence(Norm(0.23f, -0.02f), Norm(0.45f, 0.2f), PassType::ThroughPass, wait); });
  // The striker at 0.27 stands just beyond the ball at 0.25, close to the passer at 0.23; in the
  // test above he waits far off at 0.45 and to the side.
  batch.Add("ThroughPassTowardsGoalPlayerGetsTheBall",
            [=] { return PassBehindDefence(Norm(0.23f, 0), Norm(0.27f, 0), PassType::ThroughPass, wait); });
  batch.Add("ThroughPassTowardsGoalPlayerGetsTheBallAndScores",
            [=] { return PassBehindDefence(Norm(0.23f, -0.02f), Norm(0.65f, 0.03f), HighThroughPass, comeAndShoot); });
  batch.Add("ShootFromLeftAfterDirectPassLowLeftFast", &ShootFromLeftAfterDirectPassLowLeftFast);
  batch.Add("OneVsGkFromTheMiddle", [] { return OneVsGk({0.3f, 0}, 0); });
  // The two flanks mirror each other: from 0.7 an angle of -45 leads towards +x and -z, and from
  // -0.7 an angle of 45 leads towards +x and +z, both inwards.
  batch.Add("OneVsGkFromTheLeft", [] { return OneVsGk({0.4f, 0.7f}, -45); });
  batch.Add("OneVsGkFromTheRight", [] { return OneVsGk({0.4f, -0.7f}, 45); });
  batch.Add("OneVsGkGiveUpFromTheMiddle", &OneVsGkGiveUpFromTheMiddle);
  batch.Add("OneVsGk", &OneVsGkByThemselves);
  batch.Add("OneVsGKWithChasers", &OneVsGKWithChasers);
}

}  // namespace football
