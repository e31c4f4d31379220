/*
 * Collects the situations of all the suites listed below by passing one catalogue to their
 * functions in turn.
 */
#include "tools/scenarios/suites/Suites.h"

#include "tools/scenarios/ScenarioEngineIntegrator.h"

namespace football {

std::vector<ScenarioTestDescriptor> ScenarioEngineIntegrator::GetAllTestBatches() {
  ScenarioCatalogue catalogue;
  // The functions share one signature, which lets their addresses stand in one list. A suite that
  // is declared but not listed here still compiles, yet its situations don't show up in the
  // result.
  for (const auto& add :
       {&AddDirectionMovementTests, &AddMovementTests,          &AddMoveToPointTests,    &AddCircleMovementTests,
        &AddGetTheBallTests,        &AddApproachAndMirrorTests, &AddStatComparisonTests, &AddHuntingTests,
        &AddPlanningAiTests,        &AddAttackingRunsTests,     &AddPassScenariosTests,  &AddPassingHeuristicsTests,
        &AddPassInteractionTests,   &AddPassingOneTouchTests,   &AddTwoTouchTests,       &AddHighPassingTests,
        &AddPassAndMoveTests,       &AddReceiveResolveTests,    &AddGoalkeeperTests,     &AddShootingTests,
        &AddDribbleTests,           &AddExternalInputTests,     &AddEventTests,          &AddHumanControlTests})
    add(catalogue);
  return catalogue;
}

}  // namespace football
