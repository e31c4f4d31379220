#pragma once

#include <cstddef>
#include <cstdint>

#include "world/Calendar.h"

// Market, sales and contracts. What the shop sells stands in Shop.cpp, what featured players cost in Deals.cpp.
namespace Communication::world {

constexpr int64_t MostMoney = 1'000'000'000'000'000;  // of any currency, that somebody can have

constexpr int32_t TokensForBooster = 5;  // each that the user lacks for a rest

// What the price tag of a player says: 8.4K, 39K. So that he costs and brings just that.
constexpr int64_t RoundPrice(int64_t price) {
  const int64_t step = price < 1'000 ? 1 : price < 10'000 ? 100 : 1'000;
  return price / step * step;
}

// The transfer market. What a player is worth follows from his rating: ValueOf in Players.h.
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
constexpr int32_t FirstBargainCosts = 20;  // percent of the user's money, at most, where he learns to bid
constexpr int32_t FirstBargainHelps = 4;   // by which that player is better than those he has

// In percent of what the user has paid for a player: so much he is worth to others from then on, and more as he gets
// better. The highest price in a sale is a quarter above that, so nobody lives on buying and selling.
constexpr int64_t ValueAfterTransfer = 80;

constexpr int32_t BidStep = 10;                 // percent that the next bid must add
constexpr int64_t RivalsBidEvery = 5 * Minute;  // on average

// The user's own sales. The price that he asks lies between the lowest and the highest one that the player allows.
constexpr int64_t SaleTime = 3 * Hour;
constexpr double ChanceAtLowestPrice = 1;
constexpr double ChanceAtHighestPrice = 0.25;

// Contracts. So many matches of a fair one cost the player's worth: whoever plays can pay his eleven. He asks for more
// at first, and for less once the user has made an offer; whoever offers far too little angers him twice as fast.
constexpr int64_t WorthOfMatches = 100;
constexpr int64_t LowestMatchPrice = 50;
constexpr int64_t FirstDemand = 120;  // percent of a fair price, as the next ones
constexpr int64_t LaterDemand = 110;
constexpr int64_t Insult = 70;
constexpr int32_t UsualContract = 20;  // matches
constexpr int32_t ShortestContract = 5;
constexpr int32_t LongestContract = 50;
constexpr int32_t MatchesToExtend = 10;  // so many are left when he talks about another one
constexpr int32_t MatchesToWarn = 5;
constexpr int64_t AngerLasts = 5 * Hour;
constexpr int32_t TokensToCalmDown = 15;  // so that he talks again at once

}  // namespace Communication::world
