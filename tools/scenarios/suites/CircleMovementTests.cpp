#include "tools/scenarios/ScenarioAssertBuilder.h"
#include "tools/scenarios/TestBuilder.h"
#include "tools/scenarios/suites/Suites.h"

// Players who run around the centre spot, each as far from it as he begins.
namespace football {
namespace {

using enum SpeedCategory;

std::shared_ptr<IntegrationTest> MoveInCircle(SpeedCategory speed, bool lookAtCenter) {
  const DeploymentPosition center = DeploymentPosition::Abs(0, 0);
  const auto circle = [=](int32_t id) -> AIOption {
    return [=](AIOptionBuilder& src) {
      src.MoveInCircle(center, lookAtCenter, speed, {}, 30,
                       ScenarioAssertBuilder().AssertPlayerRunningInCircles({id}, center, 3).Done());
    };
  };

  auto builder = TestBuilder::CreateBuilder();
  for (const auto& [id, radius] : {std::pair{9, 5.0f}, {8, 8.0f}, {7, 11.0f}, {6, 15.0f}})
    builder.AddPlayerToLeftTeam(id, DeploymentPosition::Abs(0, radius), e_PlayerRole::CF, false, 90)
        .ScriptBegin(0, id)
        .Inject(circle(id))
        .ScriptEnd();
  // One comes from the outside and joins in.
  return builder.AddPlayerToLeftTeam(5, DeploymentPosition::Abs(-3.5f, 0.3f), e_PlayerRole::CF, false, 90)
      .ScriptBegin(0, 5)
      .MoveRight(Run, 1)
      .Inject(circle(5))
      .ScriptEnd()
      .SetDuration(30)
      .Build();
}

}  // namespace

void AddCircleMovementTests(ScenarioCatalogue& catalogue) {
  TestBatch batch(catalogue, "Movement Tests/Circle Movement Tests");
  const std::string check = " speed, different radii.\nChecks if animation is not >turn<";
  batch.Add("MoveInCircleSprint", [] { return MoveInCircle(Sprint, false); },
            {.tooltip = "Players running in circles around pitch center, at sprint" + check});
  batch.Add("MoveInCircleRun", [] { return MoveInCircle(Run, false); },
            {.tooltip = "Players running in circles around pitch center, at run" + check});
  batch.Add("MoveInCircleSidestep", [] { return MoveInCircle(Run, true); },
            {.tooltip = "Players running in circles sideways around pitch center, at run " + check});
}

}  // namespace football
