#pragma once

#include <cstdint>

// What matches and seasons bring, besides packs.
namespace Communication::world {

// Fans for a match; one that was played without the user brings as many or costs them.
constexpr int32_t FansForVictory = 40;
constexpr int32_t FansForDraw = 15;
constexpr int32_t FansForDefeat = 5;
constexpr int32_t FansForMissedVictory = 10;
constexpr int32_t FansLostByMissedDefeat = 10;

constexpr int32_t GoalsForBestPack = 3;  // by which a match must be won
constexpr int64_t MoneyForMatch = 300;
constexpr int64_t MoneyForFan = 30;  // that the match brought

// At a season's end.
constexpr int64_t MoneyForPlace = 1'000;  // for each club that stands lower in the table
constexpr int64_t MoneyForRound = 1'500;  // of cup and champions league, that the user has reached
constexpr int64_t TokensForTwoCrowns = 150;
constexpr int64_t TokensForThreeCrowns = 400;

}  // namespace Communication::world
