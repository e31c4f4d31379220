#pragma once

#include "model/squad/PlayerDataWrapper.h"

namespace model {

// Makes a player better whom the current week favours.
void AddBuffOfTheWeek(PlayerDataWrapper& player);

// A player in a reward or a pack, as good as he will be in the squad. Null for null.
std::shared_ptr<PlayerDataWrapper> WrapPlayer(const std::shared_ptr<Communication::PlayerData>& player);

}  // namespace model
