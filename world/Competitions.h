#pragma once

#include <cstddef>
#include <cstdint>

#include "world/Calendar.h"

// How many clubs meet in each competition, and how long its parts are.
namespace Communication::world {

constexpr int32_t LeagueSize = 18;  // everybody meets everybody twice
constexpr int32_t MatchDays = 2 * (LeagueSize - 1);
constexpr int32_t DaysOfRound = 5;

constexpr size_t CupSize = 128;

constexpr size_t Groups = 8;  // of the champions league, whose first two go on
constexpr size_t ClubsOfGroup = 4;
constexpr int32_t GroupRounds = 3;

static_assert(CupSize == size_t(1) << RoundsOfASeason, "Half of the clubs leave the cup in each round");
static_assert(2 * Groups == size_t(1) << (RoundsOfASeason - GroupRounds), "So do they after the groups");

}  // namespace Communication::world
