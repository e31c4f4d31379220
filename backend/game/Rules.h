#pragma once

#include <cstddef>
#include <cstdint>

// Prices, chances and times by which the server runs the game's economy. Times are in milliseconds.
namespace backend::rules {

constexpr int64_t Second = 1000;
constexpr int64_t Minute = 60 * Second;
constexpr int64_t Hour = 60 * Minute;
constexpr int64_t Day = 24 * Hour;

// The transfer market. What a player is worth follows from his rating: sample::ValueOf.
constexpr size_t AuctionsOnOffer = 12;
constexpr size_t ScoutedPlayers = 4;
constexpr int32_t WeakestOffered = -6;  // from the average of the user's eleven
constexpr int32_t StrongestOffered = 6;
constexpr int64_t ShortestAuction = 10 * Minute;
constexpr int64_t LongestAuction = 4 * Hour;
constexpr int64_t TransferListLife = 6 * Hour;  // or until the first of its auctions ends
constexpr int64_t ResultsStay = Hour;           // of auctions in which the user has bid

// In percent of a player's worth.
constexpr int32_t LowestStartingPrice = 50;
constexpr int32_t HighestStartingPrice = 70;
constexpr int32_t LowestLimit = 85;  // beyond which nobody but the user bids
constexpr int32_t HighestLimit = 130;
constexpr int32_t ScoutPrice = 120;

constexpr int32_t BidStep = 10;                 // percent that the next bid must add
constexpr int64_t RivalsBidEvery = 5 * Minute;  // on average

// The user's own sales. The price that he asks lies between the lowest and the highest one that the player allows.
constexpr int64_t SaleTime = 3 * Hour;
constexpr double ChanceAtLowestPrice = 0.95;
constexpr double ChanceAtHighestPrice = 0.25;

}  // namespace backend::rules
