#pragma once

#include <memory>

#include "wire/messages/Settings.h"

namespace Communication::world {

// From which rating on players are of which rarity, and what is fixed about matches.
std::shared_ptr<BasicSettings> Settings();

}  // namespace Communication::world
