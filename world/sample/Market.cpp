/*
 * Builds the sample transfer market: open auctions, those the user bid in, scout offers and his
 * own sales. OfferedNow makes a player from a number, Auction adds bids and the next price, and
 * Sale describes a player whom the user sells. SampleTransfers hands out the numbers: 0 to 7 for
 * open auctions, 8 and 9 for the user's bids, 10 to 13 for scouts. They must stay distinct,
 * because players and ids are derived from them.
 */
#include <algorithm>

#include "world/Calendar.h"
#include "world/Dice.h"
#include "world/Players.h"
#include "world/Prices.h"
#include "world/sample/Sections.h"
#include "world/sample/World.h"

namespace Communication {
namespace {

using namespace sample;
using namespace world;
using enum PositionOnPitch;

constexpr int64_t FirstOffered = 9'000'000;  // numbers of the players on the market

const std::vector<std::vector<PositionOnPitch>> Wanted = {{ST}, {MC, AMC}, {DC}, {GK}, {DL, ML}, {AMR, MR}, {DMC, MC}};

std::shared_ptr<TransferPlayerInfo> OfferedNow(int64_t number) {
  const int64_t id = FirstOffered + number;
  // Positions repeat after seven numbers, so 3 and 10 are both goalkeepers.
  const auto player = Offered(Stranger(id, 58 + Dice(14, id), Wanted[size_t(number) % Wanted.size()]), id);
  if (Favours(*Buff(), player->nationality, player->age))
    player->modifierData = {New<PlayerModifierData>({.Type = PlayerModifierType::Buffed, .Value = Buff()->buffValue})};
  return player;
}

// The bidders are indices of teams, the highest bid last. Prices are rounded up, so that nobody beats the user's bid.
std::shared_ptr<AuctionPlayer> Auction(int64_t number, const std::vector<size_t>& bidders, int64_t end) {
  const auto player = OfferedNow(number);
  // Each bid adds a tenth of the player's value. For a value of 20,000 the first two bids are
  // 20,999 and 22,999 and the next offer is 24,999, all before RoundPrice.
  const auto offer = [&](size_t bids) {
    return New<AuctionOffer>(
        {.softCurrency = RoundPrice(ValueOf(player->stats->currentOVR) * (10 + int64_t(bids)) / 10 + 999)});
  };
  const auto state = New<AuctionState>({.auctionId = 700 + number,
                                        .serialId = int32_t(bidders.size()) + 1,
                                        .nextOffer = offer(bidders.size()),
                                        .expiresAt = end,
                                        .status = AuctionStatus::AUCTION_ACTIVE});
  const auto teams = TeamsWithUser();
  for (const size_t bidder : bidders)
    state->bids.push_back(
        New<AuctionBid>({.bidder = New<AuctionUser>({.userInfo = teams[bidder].user, .clubInfo = teams[bidder].club}),
                         .offer = offer(state->bids.size())}));
  return New<AuctionPlayer>({.auctionState = state, .playerInfo = player});
}

std::shared_ptr<SellingPlayerInformation> Sale(std::shared_ptr<PlayerData> player, SellingPlayerCurrentStatus status,
                                               int64_t end) {
  // Read before the player is moved into the result, which leaves this pointer null.
  const int64_t start = player->sellOnAuctionMinPrice;
  // A sold player brings a quarter more than his starting price, 10,000 for 8,000 before rounding;
  // others show 0.
  const int64_t sold = status == SellingPlayerCurrentStatus::SELLING_PLAYER_SOLD ? RoundPrice(start * 5 / 4) : 0;
  return New<SellingPlayerInformation>({.playerData = std::move(player),
                                        .currentStatus = status,
                                        .expiresAt = end,
                                        .startingPrice = start,
                                        .soldPrice = sold});
}

}  // namespace

std::shared_ptr<GetTransfersResponse> SampleTransfers(int64_t now) {
  using enum SellingPlayerCurrentStatus;
  const auto transfers = New<GetTransfersResponse>({.expiresAt = now + Hour});  // then the first one ends
  for (int64_t number = 0; number < 8; ++number) {
    std::vector<size_t> bidders;
    // There are 0 to 3 bidders, counted from 1 because index 0 is the user.
    for (int64_t bid = 0; bid < number % 4; ++bid) bidders.push_back(size_t(1 + Dice(127, number, bid)));
    transfers->players.push_back(Auction(number, bidders, now + Hour + number * Hour / 2));
  }
  // The user wins one and was outbid in another.
  transfers->myBiddedPlayers = {Auction(8, {5, 0}, now + Hour / 2), Auction(9, {0, 12}, now + 2 * Hour)};

  // Prices in hard currency rise from 20 to 80, and the last player is already bought.
  for (int64_t number = 10; number < 14; ++number) {
    const auto player = OfferedNow(number);
    transfers->scoutPlayers.push_back(New<ScoutPlayer>(
        {.scoutOfferId = 300 + number,
         .playerInfo = player,
         .price = New<Communication::ScoutPrice>(
             {.hardCurrency = 20 * (number - 9), .softCurrency = RoundPrice(ValueOf(player->stats->currentOVR))}),
         .isBought = number == 13}));
  }

  const auto squad = Squad(now);
  const auto sold = [](int64_t number) { return Card(Stranger(number, 57, {MC}), number); };
  // Players on sale or unsold still belong to the squad, which needs at least 13 here; the sold
  // ones have left and are made anew.
  transfers->sellingPlayerInformation = {
      Sale(squad->allPlayers.back(), SELLING_PLAYER_ON_SALE, now + 3 * Hour),
      Sale(sold(FirstOffered + 100), SELLING_PLAYER_SOLD, now - 2 * Hour),
      Sale(sold(FirstOffered + 101), SELLING_PLAYER_SOLD, now - 5 * Hour),
      Sale(squad->allPlayers[12], SELLING_PLAYER_FAILED, now - 8 * Hour),
  };
  return transfers;
}

}  // namespace Communication
