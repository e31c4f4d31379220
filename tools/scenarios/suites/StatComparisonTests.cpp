/*
 * Lets strikers with scaled statistics run side by side, so that their differences show as
 * distance. Right turns a list of stretches into a script, and Row places five such runners, a
 * sixth with the ball and a goalkeeper. The speed comparisons also check the average speed of the
 * five runners against their own model. The acceleration scenes have no asserts and are kept out
 * of automated testing.
 */
#include "tools/scenarios/ScenarioAssertBuilder.h"
#include "tools/scenarios/ScenarioEngineIntegrator.h"
#include "tools/scenarios/TestBuilder.h"
#include "tools/scenarios/suites/Suites.h"

// Strikers side by side, each with other statistics, who run towards the right goal.
namespace football {
namespace {

using enum SpeedCategory;
using ScenarioEngineIntegrator::BuildModel;

// How a player runs: with speeds so many times the usual ones.
struct Stretch {
  // Both rates are factors handed to BuildModel, where 1 is the usual value; 1.3 stands for a
  // player 1.3 times as fast.
  float runRate;
  float accelRate;
  SpeedCategory speed;
  float seconds;
};

// Adds one move for each stretch, in list order: {1, 1, Run, 3} and then {1, 2, Sprint, 10} is 3
// seconds of running followed by 10 of sprinting. The lambda copies the vector, as callers pass
// temporary lists.
AIOption Right(const std::vector<Stretch>& stretches) {
  return [=](AIOptionBuilder& src) {
    for (const Stretch& stretch : stretches)
      src.AbsoluteMoveToTheRight(BuildModel(stretch.runRate, stretch.accelRate), stretch.speed, stretch.seconds);
  };
}

// Five runners with an option each, one with the ball, and a goalkeeper who watches them.
TestBuilder Row(const std::array<AIOption, 5>& runners, const AIOption& carrier) {
  auto builder = TestBuilder::CreateBuilder();
  // Lane 0 is player 10 at z = 0.4 and lane 4 is player 6 at z = 0, so the order of the array
  // decides who gets which id. CompareSpeeds relies on it. These scripts start again at their end,
  // the carrier's doesn't.
  for (int32_t lane = 0; lane < 5; ++lane)
    builder.AddPlayerToLeftTeam(10 - lane, DeploymentPosition::Norm(-0.5f, 0.4f - 0.1f * float(lane)), e_PlayerRole::CF)
        .ScriptBegin(0, 10 - lane)
        .Inject(runners[size_t(lane)])
        .ScriptEnd(true);
  return builder.AddPlayerToLeftTeam(5, DeploymentPosition::Norm(-0.5f, -0.3f), e_PlayerRole::CF, true)
      .SetBallPosition(DeploymentPosition::Norm(-0.5f, -0.3f))
      .ScriptBegin(0, 5)
      .Inject(carrier)
      .ScriptEnd()
      .AddGkToRightTeam()
      .ScriptBegin(1, 0)
      .BeIdle()
      .ScriptEnd();
}

std::shared_ptr<IntegrationTest> AccelerationDuringRun() {
  // All run alike for 3 seconds, so that the sprint starts from equal speeds and only the
  // acceleration tells them apart.
  const auto runner = [](float accelRate) { return Right({{1, 1, Run, 3}, {1, accelRate, Sprint, 10}}); };
  return Row({runner(2), runner(1.6f), runner(1.3f), runner(1), runner(0.7f)}, runner(0.5f)).Build();
}

std::shared_ptr<IntegrationTest> AccelerationFromIdle() {
  const auto runner = [](float runRate, float accelRate) { return Right({{runRate, accelRate, Run, 10}}); };
  return Row({runner(1.3f, 1.5f), runner(1.2f, 1.3f), runner(1.1f, 1.1f), runner(1, 1), runner(0.9f, 0.7f)},
             runner(0.8f, 0.5f))
      .Build();
}

// Each must be as fast as his statistics say, between the second and the fourth second.
std::shared_ptr<IntegrationTest> CompareSpeeds(SpeedCategory category, float PlayerStatsModel::*speed) {
  // The tolerance is 5% of the model at 0.9, so 0.045 of the usual speed where speed follows the
  // rate. Neighbours are 0.1 apart, so their bands don't touch: 1 reaches up to 1.045 and 1.1 down
  // to 1.055.
  const float tolerance = 0.05f * (BuildModel(0.9f).*speed);
  // The id must be that of the lane Row puts the option in, or the assert would measure another
  // player. Checking from second 2 leaves out the start from standing.
  const auto runner = [=](int32_t id, float runRate) -> AIOption {
    return [=](AIOptionBuilder& src) {
      const PlayerStatsModel stats = BuildModel(runRate);
      src.AbsoluteMoveToTheRight(stats, category, 10,
                                 ScenarioAssertBuilder().AssertAvgSpeed({id}, 2, 4, stats.*speed, tolerance).Done());
    };
  };
  // The ball carrier makes up the row but isn't measured.
  return Row({runner(10, 1.3f), runner(9, 1.2f), runner(8, 1.1f), runner(7, 1), runner(6, 0.9f)},
             Right({{0.8f, 1, category, 10}}))
      .SetDuration(10)
      .Build();
}

std::shared_ptr<IntegrationTest> DribbleAccelerationDuringRun() {
  return TestBuilder::CreateBuilder()
      .AddPlayerToLeftTeam(10, DeploymentPosition::Norm(-0.5f, -0.2f), e_PlayerRole::CF)
      .ScriptBegin(0, 10)
      .Inject(Right({{0.8f, 1, Run, 3}, {0.857f, 1, Sprint, 10}}))
      .ScriptEnd(true)
      .AddPlayerToLeftTeam(5, DeploymentPosition::Norm(-0.5f, -0.3f), e_PlayerRole::CF, true)
      .SetBallPosition(DeploymentPosition::Norm(-0.5f, -0.3f))
      .ScriptBegin(0, 5)
      .Inject(Right({{1, 1, Run, 3}, {1, 0.8f, Sprint, 10}}))
      .ScriptEnd()
      .Build();
}

// The player with the ball starts further forward, at -0.1 against -0.5, and the one without it
// sprints at an angle from behind.
std::shared_ptr<IntegrationTest> DribbleAccelerationFromIdle() {
  return TestBuilder::CreateBuilder()
      .AddPlayerToLeftTeam(6, DeploymentPosition::Norm(-0.5f, 0), e_PlayerRole::CF)
      .ScriptBegin(0, 6)
      .AbsoluteMoveByTheAngle(BuildModel(1.5f, 1.5f), 45, Sprint, 10)
      .ScriptEnd(true)
      .AddPlayerToLeftTeam(5, DeploymentPosition::Norm(-0.1f, -0.3f), e_PlayerRole::CF, true)
      .SetBallPosition(DeploymentPosition::Norm(-0.1f, -0.3f))
      .ScriptBegin(0, 5)
      .Inject(Right({{1, 1.5f, Run, 10}}))
      .ScriptEnd()
      .Build();
}

}  // namespace

void AddStatComparisonTests(ScenarioCatalogue& catalogue) {
  TestBatch batch(catalogue, "StatComparisonTests");
  const ScenarioTraits watched = {.useForAutomatedTesting = false};
  batch.Add("StatsComparisonAccelerationDuringRun", &AccelerationDuringRun, watched);
  batch.Add("StatsComparisonAccelerationFromIdle", &AccelerationFromIdle, watched);
  batch.Add("StatsComparisonDribbleAccelerationDuringRun", &DribbleAccelerationDuringRun, watched);
  batch.Add("StatsComparisonDribbleAccelerationFromIdle", &DribbleAccelerationFromIdle, watched);

  // A std::string and not a literal, since the tooltips below are joined with + and two literals
  // can't be.
  const std::string tooltip =
      " forward, with different stats settings.\nChecks whether the characters are really moved at the desired speed.";
  // The category and the member must belong together: the players move in the one and are measured
  // against the other.
  batch.Add("StatsComparisonSprintingSpeed", [] { return CompareSpeeds(Sprint, &PlayerStatsModel::sprintSpeed); },
            {.tooltip = "Makes 4 players sprint" + tooltip});
  batch.Add("StatsComparisonRunningSpeed", [] { return CompareSpeeds(Run, &PlayerStatsModel::runSpeed); },
            {.tooltip = "Makes 4 players run" + tooltip});
}

}  // namespace football
