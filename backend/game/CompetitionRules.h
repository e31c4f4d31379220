#pragma once

#include <cstdint>

// By which the server runs league, cup and champions league. Times are in milliseconds.
namespace backend::rules {

constexpr int64_t RoundTime = 24 * 3'600'000;
constexpr int32_t RoundsOfASeason = 7;
constexpr int64_t WaitForMatch = 15 * 60'000;  // so long a round doesn't end while the user plays one of its matches

// How strong the clubs of the lowest division are on average, how much stronger those of the next, and how far most of
// them are from that.
constexpr int32_t LowestDivisionOvr = 50;
constexpr int32_t DivisionStep = 7;
constexpr int32_t ClubSpread = 5;
constexpr int32_t ChampionsLeagueEdge = 3;  // its clubs are stronger than those of the user's division

// Champions league matches begin at a full quarter of an hour, while the user is there.
constexpr int64_t AppointmentStep = 15 * 60'000;
constexpr int64_t EarliestAppointment = 10 * 60'000;
constexpr int64_t ClockTolerance = 30'000;  // by which clients' clocks are wrong
constexpr int64_t StartWindow = 60'000;     // before and after its time, in which the user can start it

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

}  // namespace backend::rules
