#pragma once

#include <memory>

#include "wire/messages/TrophyRoad.h"

namespace Communication::world {

// How many fans open which stadium and which feature, and what else they bring.
std::shared_ptr<TrophyRoadSettings> TrophyRoad();

}  // namespace Communication::world
