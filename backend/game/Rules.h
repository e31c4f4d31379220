#pragma once

#include <cstddef>
#include <cstdint>

// Prices, chances and times by which the server runs economy and competitions. Times are in milliseconds.
namespace backend::rules {

constexpr int64_t Second = 1000;
constexpr int64_t Minute = 60 * Second;
constexpr int64_t Hour = 60 * Minute;
constexpr int64_t Day = 24 * Hour;

constexpr int64_t MostMoney = 1'000'000'000'000'000;  // of any currency, that somebody can have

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
constexpr int64_t AngerLasts = 5 * Hour;

// League, cup and champions league.
constexpr int64_t RoundTime = Day;
constexpr int32_t RoundsOfASeason = 7;
constexpr int64_t WaitForMatch = 15 * Minute;  // in which the user is there; then it is lost with its round

// How strong the clubs of the lowest division are on average, how much stronger those of the next, and how far most of
// them are from that.
constexpr int32_t LowestDivisionOvr = 50;
constexpr int32_t DivisionStep = 7;
constexpr int32_t ClubSpread = 5;
constexpr int32_t EdgeOverFirstRivals = 3;  // at least, in the user's first friendly matches

// Champions league matches begin at a full quarter of an hour, while the user is there; in the last ones of a round at
// a full minute.
constexpr int64_t AppointmentStep = 15 * Minute;
constexpr int64_t EarliestAppointment = 10 * Minute;
constexpr int64_t ClockTolerance = 30 * Second;  // by which clients' clocks are wrong
constexpr int64_t StartWindow = Minute;          // before and after its time, in which the user can start it

// Fans for a match; one that was played without the user brings as many or costs them.
constexpr int32_t FansForVictory = 40;
constexpr int32_t FansForDraw = 15;
constexpr int32_t FansForDefeat = 5;
constexpr int32_t FansForMissedVictory = 10;
constexpr int32_t FansLostByMissedDefeat = 10;

constexpr int32_t LeadForAttack = 8;     // by which a team must be stronger to take an attack from the other
constexpr int32_t GoalsForBestPack = 3;  // by which a match must be won
constexpr int64_t MoneyForMatch = 300;
constexpr int64_t MoneyForFan = 30;  // that the match brought

// At a season's end.
constexpr int64_t MoneyForPlace = 1'000;  // for each club that stands lower in the table
constexpr int64_t MoneyForRound = 1'500;  // of cup and champions league, that the user has reached
constexpr int64_t TokensForTwoCrowns = 150;
constexpr int64_t TokensForThreeCrowns = 400;

// What each quest and each milestone of a list brings; later milestones bring more.
struct QuestPrizes {
  int32_t points;
  int64_t money;
  int64_t tokens;
};
constexpr QuestPrizes DailyQuests = {.points = 10, .money = 2'500, .tokens = 5};
constexpr QuestPrizes WeeklyQuests = {.points = 50, .money = 12'500, .tokens = 20};

}  // namespace backend::rules
