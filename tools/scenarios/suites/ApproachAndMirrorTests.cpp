#include "tools/scenarios/TestBuilder.h"
#include "tools/scenarios/suites/Suites.h"

// A marker closes an opponent with the ball down and then does as he does. To be watched.
namespace football {
namespace {

using enum SpeedCategory;

std::shared_ptr<IntegrationTest> ApproachAndMirror(DeploymentPosition marker, DeploymentPosition carrier,
                                                   const AIOption& carrierMovement) {
  return TestBuilder::CreateBuilder()
      .AddPlayerToLeftTeam(9, marker, e_PlayerRole::CF)
      .AddPlayerToRightTeam(9, carrier, e_PlayerRole::CF, true, 90)
      .ScriptBegin(0, 9)
      .MoveByApproachAndMirror(15)
      .ScriptEnd()
      .ScriptBegin(1, 9)
      .Inject(carrierMovement)
      .ScriptEnd()
      .SetBallPosition(carrier)
      .SetDynamicDuration(30)
      .Build();
}

}  // namespace

void AddApproachAndMirrorTests(ScenarioCatalogue& catalogue) {
  struct Case {
    std::string_view name;
    Vector2 marker;
    Vector2 carrier;
    AIOption carrierMovement;
  };
  const AIOption sprintLeft = [](AIOptionBuilder& src) { src.DribbleLeft(Sprint, Unlimited); };
  const AIOption jogLeft = [](AIOptionBuilder& src) { src.DribbleLeft(Jog, Unlimited); };
  const AIOption downThenLeft = [](AIOptionBuilder& src) { src.DribbleOrMoveDown(Run, 1).DribbleLeft(Run, Unlimited); };
  const AIOption zigZag = [](AIOptionBuilder& src) {
    for (const Vector3 direction : {Vector3{-1, 0, -1}, {-1, 0, 1}, {-1, 0, -1}})
      src.DribbleOrMoveWithLookDirection(direction, direction, Jog, 1);
    src.DribbleLeft(Jog, Unlimited);
  };
  const AIOption wideZigZag = [](AIOptionBuilder& src) {
    for (const float across : {-1.0f, 1.0f, -1.0f}) src.Dribble({-0.25f, 0, across}, Jog, 3);
    src.DribbleLeft(Jog, Unlimited);
  };

  TestBatch batch(catalogue, "Movement Tests/Approach And Mirror Tests", {.useForAutomatedTesting = false});
  for (const Case& test : {Case{"GoingStraightAhead", {0, 0}, {0, 5}, sprintLeft},
                           {"ChangingDirection", {0, 7}, {10, 7}, downThenLeft},
                           {"ChangingDirectionMultipleTimes_01", {-10, 7}, {10, 7}, zigZag},
                           {"ChangingDirectionMultipleTimes_02", {25, 0}, {45, 0}, wideZigZag},
                           {"ChangingDirectionMultipleTimes_03", {5, 0}, {25, 0}, wideZigZag},
                           {"GoingStraightAtYou", {-10, 7}, {10, 7}, jogLeft}})
    batch.Add("ApproachAndMirrorBaller" + std::string(test.name), [=] {
      return ApproachAndMirror(DeploymentPosition::Abs(test.marker.x, test.marker.y),
                               DeploymentPosition::Abs(test.carrier.x, test.carrier.y), test.carrierMovement);
    });
}

}  // namespace football
