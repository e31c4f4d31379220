#pragma once

#include "football/ai/CustomBehaviorTeamController.h"

namespace football {

class FEStateCollector;

// Sends players behind the opponents' line, not too many and not too often.
class AttackingRunTeamController final : public CustomBehaviorTeamController {
 public:
  AttackingRunTeamController(Team& team, FEStateCollector& collector);

  void Process() override;
};

}  // namespace football
