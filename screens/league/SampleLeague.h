#pragma once

#include "model/competitions/LeagueWrappers.h"

namespace screens {

// What the league's controls show when they are opened alone: a season on its second day.
std::vector<std::shared_ptr<const model::LeagueUserInfoWrapper>> SampleLeagueTable();

}  // namespace screens
