#pragma once

#include "football/ai/CustomBehaviorTeamController.h"
#include "football/behaviours/CooldownStopwatch.h"

namespace football {

class FEStateCollector;
class Player;

// Sends players behind the opponents' line, not too many and not too often.
class AttackingRunTeamController final : public CustomBehaviorTeamController {
 public:
  AttackingRunTeamController(Team& team, FEStateCollector& collector);

  void Process() override;

 private:
  struct AttackingRunTeamControllerState {
    int32_t numberOfActiveAttackingRunners = 0;
    CooldownStopwatch cooldown;

    void VisitFields(StateFields& fields);
  };

  void StopRuns();
  void StartRuns(int32_t maxRunners);

  AttackingRunTeamControllerState state;
};

}  // namespace football
