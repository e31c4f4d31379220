#pragma once

#include "model/squad/PlayerDataWrapper.h"

namespace model {

// A player in a reward, a pack or an auction. Null for null.
std::shared_ptr<PlayerDataWrapper> WrapPlayer(const std::shared_ptr<Communication::PlayerData>& player);

}  // namespace model
