#pragma once

#include "model/competitions/ChampionsLeagueWrappers.h"

namespace screens {

// What the controls of cup and champions league show when they are opened alone: the user's, or else a season in its
// middle. The models have it then.
std::shared_ptr<const model::CupDataWrapper> SampleCup();
std::shared_ptr<const model::ChampionsLeagueDataWrapper> SampleChampionsLeague();

std::shared_ptr<const model::ChampionsLeagueGroupTableWrapper> SampleGroupTable();  // the model stays as it is

}  // namespace screens
