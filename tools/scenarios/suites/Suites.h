#pragma once

#include "tools/scenarios/ScenarioTestDescriptor.h"

// Each adds its situations to the catalogue. A new suite is declared here and called in GetAllTestBatches.
namespace football {

using ScenarioCatalogue = std::vector<ScenarioTestDescriptor>;

void AddApproachAndMirrorTests(ScenarioCatalogue& catalogue);
void AddAttackingRunsTests(ScenarioCatalogue& catalogue);
void AddCircleMovementTests(ScenarioCatalogue& catalogue);
void AddDirectionMovementTests(ScenarioCatalogue& catalogue);
void AddGetTheBallTests(ScenarioCatalogue& catalogue);
void AddHuntingTests(ScenarioCatalogue& catalogue);
void AddMovementTests(ScenarioCatalogue& catalogue);
void AddMoveToPointTests(ScenarioCatalogue& catalogue);

void AddPlanningAiTests(ScenarioCatalogue& catalogue);
void AddStatComparisonTests(ScenarioCatalogue& catalogue);

}  // namespace football
