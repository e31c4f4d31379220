#pragma once

#include "tools/scenarios/ScenarioTestDescriptor.h"

// Each adds its situations to the catalogue. A new suite is declared here and called in GetAllTestBatches.
namespace football {

using ScenarioCatalogue = std::vector<ScenarioTestDescriptor>;

void AddDirectionMovementTests(ScenarioCatalogue& catalogue);

}  // namespace football
