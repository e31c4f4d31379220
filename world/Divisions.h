#pragma once

#include <memory>
#include <vector>

#include "wire/messages/Divisions.h"
#include "wire/messages/League.h"

namespace Communication::world {

// All of the league, the lowest first.
std::vector<std::shared_ptr<DivisionInfo>> Divisions();

// Which place brings which pack there.
std::shared_ptr<LeagueRules> RulesOf(int32_t division);

}  // namespace Communication::world
