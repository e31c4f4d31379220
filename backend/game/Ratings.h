#pragma once

#include "backend/game/AccountStore.h"

// How good the user's players are in a match, as the game shows it: each at his place, with the season's bonus.
namespace backend {

// By which a season makes somebody better.
int32_t BonusOf(const Account& account, int32_t nationality, int32_t age);

// Who doesn't play has no place to lose by.
int32_t RatingOnPitch(const Account& account, const Communication::PlayerData& player);

int32_t RatingOfEleven(const Account& account);  // on average, rounded down

}  // namespace backend
