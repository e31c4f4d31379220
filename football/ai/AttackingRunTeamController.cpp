#include "football/ai/AttackingRunTeamController.h"

namespace football {

AttackingRunTeamController::AttackingRunTeamController(Team& team, FEStateCollector&)
    : CustomBehaviorTeamController(team) {}

void AttackingRunTeamController::Process() {}

}  // namespace football
