/*
 * Lets 9 pass to 8 at a series of angles, and checks which way he faces and how many passes are
 * counted. Each registration lists its angles as a parameter, and its lambda hands the chosen
 * value to a factory. The factory writes the angle into the passer's script, places both players
 * with PassingScene and adds the asserts on the whole scene.
 */
#include "football/match/FootballMath.h"
#include "tools/scenarios/ScenarioAssertBuilder.h"
#include "tools/scenarios/suites/PassingScene.h"
#include "tools/scenarios/suites/Suites.h"

// Where a passer looks when he has passed, and whether he runs on.
namespace football {
namespace {

// The angle is used twice: turned into a direction for the run after the pass, and asserted as the
// passer's orientation right after it, before he idles. The receiver stays at (3, 8) whatever the
// angle, so the angle changes the run and not the target.
std::shared_ptr<IntegrationTest> PassAndMove(float angle, SpeedCategory speedAfterPass, int32_t passAndMovePasses) {
  const AIOption passing = [=](AIOptionBuilder& src) {
    src.DribbleRight(SpeedCategory::Jog, 0.5f)
        .PassAndMove({8}, GFUtil::ConvertOrientationToDirection(angle), speedAfterPass, PassType::ShortPass)
        .AssertPlayerOrientation(angle)
        .BeIdle(1);
  };
  const AIOption waiting = [](AIOptionBuilder& src) { src.BeIdle(0.2f); };
  return PassingScene({{0, 0}, 90, passing}, {{3, 8}, 180, waiting})
      .AddScenarioAsserts(ScenarioAssertBuilder().AssertNumberOfPassAndMovePasses(passAndMovePasses).Done())
      .SetDynamicDuration(5)
      .Build();
}

std::shared_ptr<IntegrationTest> OrientationAfterPass(float angle) {
  const AIOption passing = [=](AIOptionBuilder& src) {
    src.BeIdle(0.1f).SchedulePassTo({8}, PassType::ShortPass).AssertPlayerOrientation(angle);
  };
  const AIOption waiting = [](AIOptionBuilder& src) { src.BeIdle(0.2f); };
  // Puts the receiver 12 metres away in the direction of the angle: 90 gives (12, 0). The passer
  // starts at 90 in each case, so the other angles make him turn. The z of the direction becomes
  // the second coordinate of the position.
  const Vector3 receiver = GFUtil::ConvertOrientationToDirection(angle) * 12;
  return PassingScene({{0, 0}, 90, passing}, {{receiver.x, receiver.z}, -90, waiting})
      .AddScenarioAsserts(ScenarioAssertBuilder().AssertNumberOfAllPasses(1).Done())
      .SetDynamicDuration(2)
      .Build();
}

}  // namespace

void AddPassAndMoveTests(ScenarioCatalogue& catalogue) {
  // Steps of 45 round the full circle. -180 is left out because it is the same direction as 180.
  const ScenarioParameter allAround = {"angle", {0, 45, 90, 135, 180, -135, -90, -45}};
  TestBatch batch(catalogue, "Passing Tests/Pass And Move");
  batch.Add("PassAndMoveOrientationCheck", {allAround},
            [](auto values) { return PassAndMove(float(values[0]), SpeedCategory::Sprint, 1); });
  // With Stop as the speed after the pass there is no run, so the count has to be 0, but the
  // orientation is asserted as before.
  batch.Add("PassAndMoveForbidden", {allAround},
            [](auto values) { return PassAndMove(float(values[0]), SpeedCategory::Stop, 0); });

  TestBatch(catalogue, "Passing Tests/Pass Orientation Tests")
      .Add("OrientationAfterPass", {{"angle", {0, 45, 90, 135, 180}}},
           [](auto values) { return OrientationAfterPass(float(values[0])); });
}

}  // namespace football
