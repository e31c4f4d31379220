#pragma once

#include "football/match/DeploymentProviders.h"
#include "match/data/HighlightScenario.h"

namespace match {

// Who stands where at the beginning of a highlight, for matches of the engine alone. The attackers are team 0.
std::shared_ptr<football::PitchDeploymentProvider> DeploymentOf(const HighlightScenario& scenario);

}  // namespace match
