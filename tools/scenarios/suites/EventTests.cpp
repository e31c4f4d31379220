#include "football/match/FootballMath.h"
#include "tools/scenarios/ScenarioAssertBuilder.h"
#include "tools/scenarios/TestBuilder.h"
#include "tools/scenarios/suites/Suites.h"

// The ball leaves the pitch, lies still, or is passed to somebody who stands offside.
namespace football {
namespace {

using enum e_PlayerRole;
using enum SpeedCategory;

DeploymentPosition Norm(float x, float z) { return DeploymentPosition::Norm(x, z); }

std::shared_ptr<IntegrationTest> ShootOverTheGoalLine(Vector3 target, const Predicates& asserts) {
  return TestBuilder::CreateBuilder()
      .SetBallPosition(Norm(0.78f, 0))
      .AddPlayerToLeftTeam(9, Norm(0.65f, 0), CF, true, 90)
      .ScriptBegin(0, 9)
      .BeIdle(0.5f)
      .ShootAt({}, target, 1, 1)
      .ScriptEnd()
      .SetDuration(2)
      .AddScenarioAsserts(asserts)
      .Build();
}

std::shared_ptr<IntegrationTest> TestThrowInEvent() {
  return TestBuilder::CreateBuilder()
      .SetBallPosition(Norm(0.65f, 0.9f))
      .AddPlayerToLeftTeam(9, Norm(0.65f, 0.9f), CF, true)
      .ScriptBegin(0, 9)
      .BeIdle(0.5f)
      .DribbleUp(Run, 3)
      .ScriptEnd()
      .SetDuration(2)
      .AddScenarioAsserts(ScenarioAssertBuilder().AssertNumberOfThrowIns(1).Done())
      .Build();
}

// He takes the ball along, at an angle to the way that he came.
std::shared_ptr<IntegrationTest> PickUpBall(float angle, float distance) {
  return TestBuilder::CreateBuilder()
      .AddPlayerToLeftTeam(9, DeploymentPosition::Abs(0, -distance), CF)
      .ScriptBegin(0, 9)
      .Trap(GFUtil::ConvertOrientationToDirection(angle), Run, false, 5)
      .ScriptEnd()
      .SetDuration(4)
      .AddScenarioAsserts(ScenarioAssertBuilder().AssertPlayerKeptPossession(0, {9}).Done())
      .Build();
}

std::shared_ptr<IntegrationTest> CheckOffside() {
  return TestBuilder::CreateBuilder()
      .AddPlayerToLeftTeam(5, Norm(0, 0), CM, true)
      .AddPlayerToLeftTeam(10, Norm(0.2f, 0.2f), CF)
      .AddPlayerToRightTeam(5, Norm(0.1f, 0.2f), DM)
      .AddGkToLeftTeam()
      .AddGkToRightTeam()
      .CreateBallAtTheCenter()
      .ScriptBegin(0, 5)
      .ScheduleDirectPassTo({10})
      .ScriptEnd()
      .ScriptBegin(0, 10)
      .MoveRight(Run, 2)
      .ScriptEnd()
      .ScriptBegin(1, 5)
      .BeIdle(5)
      .ScriptEnd()
      .SetDynamicDuration(5)
      .AddScenarioAsserts(ScenarioAssertBuilder().AssertNumberOfOffsides(1).Done())
      .Build();
}

}  // namespace

void AddEventTests(ScenarioCatalogue& catalogue) {
  TestBatch events(catalogue, "EventTests");
  events.Add("TestGoalEvent", [] {
    return ShootOverTheGoalLine({52.5f, 1, 0},
                                ScenarioAssertBuilder().AssertNumberOfShots(1).AssertNumberOfGoals(1).Done());
  });
  events.Add("TestThrowInEvent", &TestThrowInEvent);
  events.Add("TestGoalOutEvent", [] {
    return ShootOverTheGoalLine({52.5f, 1, -6},
                                ScenarioAssertBuilder().AssertNumberOfShots(1).AssertNumberOfGoalOuts(1).Done());
  });

  TestBatch(catalogue, "Dead Ball Tests")
      .Add("PickUpBall", {{"playerToBallAngle", {0, 45, 90, 135, 180, -135, -90, -45}}, {"distance", {2, 10}}},
           [](auto values) { return PickUpBall(float(values[0]), float(values[1])); });
  TestBatch(catalogue, "Passing Tests/Offside Tests").Add("CheckOffside", &CheckOffside);
}

}  // namespace football
