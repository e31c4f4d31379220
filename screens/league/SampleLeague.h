#pragma once

#include "model/competitions/LeagueWrappers.h"

namespace screens {

// What the league's controls show when they are opened alone: a season on its second day.
void FillWithSampleLeague();                                                           // unless the model has one
std::vector<std::shared_ptr<const model::LeagueUserInfoWrapper>> SampleLeagueTable();  // the model stays as it is

}  // namespace screens
