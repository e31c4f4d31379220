/*
 * Sets up attacks for 9 and 10 and expects one pass and one shot from each scene. LongPassTest
 * scripts its attackers, while the other scenes hand them to the planning AI. Two scenes are
 * placed by hand; the other two restore a RecordedSituation through PlanFrom, which adds the
 * control, the asserts and the duration.
 */
#include "tools/scenarios/ScenarioAssertBuilder.h"
#include "tools/scenarios/suites/RecordedSituation.h"
#include "tools/scenarios/suites/Suites.h"

// Two attackers who are to play one pass and one shot. Where nobody scripts them, they have to find both themselves.
namespace football {
namespace {

using enum e_PlayerRole;

DeploymentPosition Abs(float x, float z) { return DeploymentPosition::Abs(x, z); }

// Shared by the scenes here, so a change to these counts changes what they all expect.
Predicates OnePassAndOneShot() {
  return ScenarioAssertBuilder().AssertNumberOfAllPasses(1).AssertNumberOfShots(1).Done();
}

// The pass goes 60 metres across the pitch, from z = 30 to z = -30, with three opponents on z = 0
// between the two. 9 waits 1 second and 10 sprints for 2, so the receiver is still running when
// the high pass is scheduled.
std::shared_ptr<IntegrationTest> LongPassTest() {
  return TestBuilder::CreateBuilder()
      .SetBallPosition(Abs(20, 30))
      .AddPlayerToLeftTeam(9, Abs(20, 30), CF, true)
      .ScriptBegin(0, 9)
      .BeIdle(1)
      .SchedulePassTo({10}, PassType::HighPass)
      .ScriptEnd()
      .AddPlayerToLeftTeam(10, Abs(20, -30), CF, false, 180)
      .ScriptBegin(0, 10)
      .MoveRight(SpeedCategory::Sprint, 2)
      .BeIdle()
      .ScriptEnd()
      .AddGkToRightTeam()
      .AddPlayerToRightTeam(3, Abs(20, 0), CF)
      .AddPlayerToRightTeam(4, Abs(25, 0), DM)
      .AddPlayerToRightTeam(5, Abs(30, 0), CM)
      .ScriptBegin(1, 3)
      .BeIdle()
      .ScriptEnd()
      .AddScenarioAsserts(OnePassAndOneShot())
      .SetDuration(6)
      .Build();
}

// Neither attacker has a script. Opponent 3 at (42, -5) has none either.
std::shared_ptr<IntegrationTest> BoxPassShootTest() {
  return TestBuilder::CreateBuilder()
      .SetBallPosition(Abs(30, -10))
      .AddPlayerToLeftTeam(9, Abs(30, -10), CF, true, 90)
      .ControlledByPlanningAi(0, 9)
      .AddPlayerToLeftTeam(10, Abs(40, 5), CF, false, 180)
      .ControlledByPlanningAi(0, 10)
      .AddGkToRightTeam()
      .AddPlayerToRightTeam(3, Abs(42, -5), CF, false, 180)
      .AddScenarioAsserts(OnePassAndOneShot())
      .SetDuration(6)
      .Build();
}

// Puts 9 and 10 of the left team under the planning AI, so the situation has to contain both. The
// other restored players get no control here.
std::shared_ptr<IntegrationTest> PlanFrom(const RecordedSituation& situation, float duration) {
  return situation.Restore()
      .ControlledByPlanningAi(0, 9)
      .ControlledByPlanningAi(0, 10)
      .AddScenarioAsserts(OnePassAndOneShot())
      .SetDuration(duration)
      .Build();
}

RecordedSituation NearTheBox() {
  // The index of a row is the player's id, and a row holds x, z and orientation. The ball is given
  // as x, height and z. This can be checked against the carrier: row 9 of the left team is at
  // about (37.7, 15.8), and the ball lies at (38.1, 15.6).
  RecordedSituation situation = {
      .left = {{{-50.90513f, 0.2740817f, 80.19684f},
                {17.91486f, 21.22048f, -21.1015f},
                {4.384711f, 4.187601f, 40.96875f},
                {4.831377f, -7.833129f, 16.64238f},
                {15.35804f, -22.71357f, 56.92465f},
                {27.16175f, 7.608968f, 38.15474f},
                {24.78431f, -8.755544f, 60.44522f},
                {27.93151f, -26.79816f, 67.67707f},
                {39.02558f, 5.54027f, 25.05949f},
                {37.6777f, 15.83856f, 95.91785f},
                {39.57507f, -11.09034f, 83.2859f}}},
      .right = {{{50.33465f, 1.273899f, -64.10242f},
                 {33.659f, -16.64644f, 35.29292f},
                 {39.37509f, -8.1458f, 80.68876f},
                 {38.81556f, 6.136857f, 48.34246f},
                 {41.06961f, 5.08389f, 22.19565f},
                 {30.49645f, -3.054883f, 41.6014f},
                 {30.25375f, 5.33866f, 42.83916f},
                 {29.31263f, 19.28553f, 50.8132f},
                 {26.03937f, -19.56333f, 38.77063f},
                 {14.37929f, -5.223425f, 39.93601f},
                 {15.62381f, 4.964866f, 35.66716f}}},
      .ballCarrier = 9,
      .ball = {38.08703f, 0.11f, 15.63037f},
  };
  // Exchanges the formation places of 8 and 9 while their recorded positions stay as they are.
  // This needs a value that can be changed, which is why the situation is made in a function and
  // not kept as a constant.
  std::swap(situation.leftFormation[8], situation.leftFormation[9]);
  return situation;
}

// The ball starts with 6, at about (17.8, -18.0), and not with one of the two whom PlanFrom puts
// under the planning AI.
const RecordedSituation InMidfield = {
    .left = {{{-50.6796f, -0.4495757f, 103.9232f},
              {9.881592f, 20.21888f, 160.9131f},
              {-0.1164241f, 2.594539f, 160.9179f},
              {3.090182f, -9.257251f, 171.6697f},
              {11.48503f, -21.67133f, 47.17719f},
              {34.52941f, 1.003587f, -170.345f},
              {17.75446f, -18.02606f, -56.92136f},
              {20.37374f, -26.59601f, 31.47691f},
              {26.13076f, 22.7514f, -136.1168f},
              {21.58263f, -1.64136f, -146.6029f},
              {33.99009f, -9.06581f, 163.9872f}}},
    .right = {{{50.17286f, -1.119541f, -115.779f},
               {26.72813f, -21.8841f, -64.85449f},
               {33.81607f, -7.259003f, 172.825f},
               {35.08012f, 1.362838f, -147.6293f},
               {28.14196f, 12.32539f, -169.8498f},
               {17.46431f, -18.95253f, -73.00281f},
               {22.78181f, -3.674999f, -152.9555f},
               {18.58558f, 13.3703f, 178.9225f},
               {21.23081f, -22.13107f, 161.9291f},
               {10.39348f, -11.80812f, 104.964f},
               {7.714717f, -1.832299f, 173.4604f}}},
    .ballCarrier = 6,
    .ball = {16.80775f, 0.1144313f, -17.15543f},
};

}  // namespace

void AddPlanningAiTests(ScenarioCatalogue& catalogue) {
  // Given to the batch and not to single tests, so it covers the four scenes together.
  TestBatch batch(catalogue, "PlanningAiTests", {.useForAutomatedTesting = false});
  batch.Add("LongPassTest", &LongPassTest);
  batch.Add("BoxPassShootTest", &BoxPassShootTest);
  // NearTheBox is called inside the lambda, so each run builds its situation afresh. InMidfield
  // needs no capture, being a variable at namespace scope; its scene gets 10 where this one gets
  // 6.
  batch.Add("BoxPassShootV2", [] { return PlanFrom(NearTheBox(), 6); });
  batch.Add("BoxPassShootV3", [] { return PlanFrom(InMidfield, 10); });
}

}  // namespace football
