#pragma once

#include <array>
#include <cstdint>

#include "wire/messages/Packs.h"

// What matches and seasons bring. What packs hold stands in Packs.cpp.
namespace Communication::world {

// Fans for a match; one that was played without the user brings as many or costs them.
constexpr int32_t FansForVictory = 40;
constexpr int32_t FansForDraw = 15;
constexpr int32_t FansForDefeat = 5;
constexpr int32_t FansForMissedVictory = 10;
constexpr int32_t FansLostByMissedDefeat = 10;

// The packs for a draw, a victory and a clear one.
using PacksOfMatch = std::array<PackInfo::PackType, 3>;
constexpr PacksOfMatch FriendlyPacks = {PackInfo::PackType::Training, PackInfo::PackType::TrainingGreat,
                                        PackInfo::PackType::TrainingSuperb};
constexpr PacksOfMatch LeaguePacks = {PackInfo::PackType::League, PackInfo::PackType::LeagueGreat,
                                      PackInfo::PackType::LeagueSuperb};
constexpr PacksOfMatch CupPacks = {PackInfo::PackType::Cup, PackInfo::PackType::CupGreat,
                                   PackInfo::PackType::CupSuperb};
constexpr PacksOfMatch ChampionsLeaguePacks = {PackInfo::PackType::ChampionsLeague,
                                               PackInfo::PackType::ChampionsLeagueGreat,
                                               PackInfo::PackType::ChampionsLeagueSuperb};
constexpr int32_t GoalsForBestPack = 3;    // by which a match must be won
constexpr int32_t FriendliesWithPack = 4;  // a day

constexpr int64_t MoneyForMatch = 300;
constexpr int64_t MoneyForFan = 30;  // that the match brought

// At a season's end.
constexpr int64_t MoneyForPlace = 1'000;  // for each club that stands lower in the table
constexpr int64_t MoneyForRound = 1'500;  // of cup and champions league, that the user has reached
constexpr int64_t TokensForTwoCrowns = 150;
constexpr int64_t TokensForThreeCrowns = 400;

}  // namespace Communication::world
