/*
 * Declares the functions through which the suites fill one shared catalogue, so that a single
 * caller can gather them without knowing what is in them. They return nothing and append to the
 * vector they are given.
 */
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
// Adds scenes for watching, which are marked as not for automated testing, next to speed
// comparisons that are checked.
void AddStatComparisonTests(ScenarioCatalogue& catalogue);

void AddDribbleTests(ScenarioCatalogue& catalogue);
void AddEventTests(ScenarioCatalogue& catalogue);
void AddExternalInputTests(ScenarioCatalogue& catalogue);
void AddGoalkeeperTests(ScenarioCatalogue& catalogue);
void AddHighPassingTests(ScenarioCatalogue& catalogue);
void AddHumanControlTests(ScenarioCatalogue& catalogue);
void AddPassAndMoveTests(ScenarioCatalogue& catalogue);
void AddPassingHeuristicsTests(ScenarioCatalogue& catalogue);
void AddPassInteractionTests(ScenarioCatalogue& catalogue);
void AddPassingOneTouchTests(ScenarioCatalogue& catalogue);
void AddPassScenariosTests(ScenarioCatalogue& catalogue);
// Adds 24 situations: 12 contests, 4 changes of direction and one entry that becomes 8 by its
// angles.
void AddReceiveResolveTests(ScenarioCatalogue& catalogue);
// Adds 12 situations in three batches, 6 of them from a table of targets.
void AddShootingTests(ScenarioCatalogue& catalogue);
void AddTwoTouchTests(ScenarioCatalogue& catalogue);

}  // namespace football
