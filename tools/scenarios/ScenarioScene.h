#pragma once

#include "base/Callback.h"
#include "tools/scenarios/ScenarioTestDescriptor.h"

namespace football {

// Shows a situation as it is played: a pitch with two goals and all players, seen by a camera that follows the ball. It
// needs a host. When the situation is over, whoever waits gets its verdicts, and the players play on.
void PlayScenario(const ScenarioTestDescriptor& test,
                  base::Callback<void(const std::vector<PredicateStatus>& messages)> onEnded);

}  // namespace football
