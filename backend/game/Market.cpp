/*
 * Answers the requests of the transfer market and moves it on with time. The list, the user's bids
 * and his sales all live in the account's market, which the request functions and AdvanceMarket
 * change in place. A sale starts in PutOnAuction, is decided by FinishSale once its time is up,
 * and stays in the list as sold or failed until ClaimSale removes it or the player is put on
 * auction again. Purchases check what is available in both currencies before they change anything,
 * except for the one that ends the lesson.
 */
#include "backend/game/Market.h"

#include <algorithm>

#include "backend/game/Auctions.h"
#include "backend/game/Rewards.h"
#include "backend/game/Squad.h"
#include "base/Checked.h"
#include "communication/handlers/Squad.h"
#include "communication/handlers/Transfers.h"
#include "wire/messages/Users.h"
#include "world/Calendar.h"
#include "world/Prices.h"

namespace backend {

using namespace Communication;
namespace Handlers = communication::Handlers;

namespace {

using enum SellingPlayerCurrentStatus;

GetTransfersResponse GetTransfers(Turn& turn, const GetTransfersRequest&) { return *turn.account.market; }

bool IsBuffed(const std::shared_ptr<AuctionPlayer>& player) { return !player->playerInfo->modifierData.empty(); }

// Who learns to bid needs a list that doesn't run out. Without ends of their own, auctions last as long as the client
// lets him look at them. He bids on the first player. Others with a buff, whom the client would put before that one,
// are left out until he has learnt it.
GetTransfersResponse GetTransfersToLearn(Turn& turn, const GetTransfersRequest&) {
  OfferFirstBargain(turn);
  GetTransfersResponse list = *turn.account.market;
  // The search starts behind the first player, so he stays even with a buff. The list must not be
  // empty here.
  list.players.erase(std::remove_if(list.players.begin() + 1, list.players.end(), &IsBuffed), list.players.end());
  for (auto& player : list.players) {
    // The copied list still points to the players of the market, so this prolongs the real auction
    // to at least an hour from now. The end of 0 goes into a new state made for the client alone;
    // written into the shared one, it would make the real auction look long over.
    player->auctionState->expiresAt = std::max(player->auctionState->expiresAt, turn.now + world::Hour);
    const auto state = New<AuctionState>(*player->auctionState);
    state->expiresAt = 0;
    player = New<AuctionPlayer>({.auctionState = state, .playerInfo = player->playerInfo});
  }
  return list;
}

GetTransfersResponse ResetTransfers(Turn& turn, const EmptyMessage&) {
  turn.account.market->players.clear();
  turn.account.market->scoutPlayers.clear();
  RenewTransferList(turn);
  return *turn.account.market;
}

AuctionBidResponse Bid(Turn& turn, const AuctionBidRequest& request) {
  using enum AuctionBidResult;
  GetTransfersResponse& market = *turn.account.market;
  const auto player = FindAuction(turn, request.auctionId);
  // This answer has no auction state, as there may be no auction to take it from. The later
  // refusals send it along.
  if (!player || player->auctionState->status != AuctionStatus::AUCTION_ACTIVE || !request.offer)
    return {.status = BID_WRONG_AUCTION, .wallet = turn.State().wallet};

  AuctionState& auction = *player->auctionState;
  const AuctionOffer& offer = *request.offer;
  const auto answer = [&](AuctionBidResult result) -> AuctionBidResponse {
    return {.status = result, .auctionState = player->auctionState, .wallet = turn.State().wallet};
  };
  // The offer must reach the next one in both currencies. A lower one was made from an outdated
  // state, so the answer brings the current one.
  if (offer.softCurrency < auction.nextOffer->softCurrency || offer.hardCurrency < auction.nextOffer->hardCurrency)
    return answer(BID_AUCTION_CHANGED);
  // Whoever raises his own bid gets that one back.
  const AuctionOffer returned = IsLeading(turn, auction) ? *auction.bids.back()->offer : AuctionOffer();
  // With 300 available and a leading bid of 500, an offer of 700 passes, since 300 + 500 covers
  // it. Whoever isn't leading has nothing returned and would need the full 700.
  if (Available(turn, CurrencyType::Hard) + returned.hardCurrency < offer.hardCurrency)
    return answer(BID_NOT_ENOUGH_HARD_CURRENCY);
  if (Available(turn, CurrencyType::Soft) + returned.softCurrency < offer.softCurrency)
    return answer(BID_NOT_ENOUGH_SOFT_CURRENCY);

  AddBid(turn, auction,
         New<AuctionUser>({.userInfo = turn.State().userInfo, .clubInfo = turn.State().userData->ClubData}),
         request.offer);
  // Only the first bid moves the player to the user's own list. When a bid is raised he is no
  // longer among the market's players, nothing is erased, and he isn't entered twice.
  if (std::erase(market.players, player)) market.myBiddedPlayers.push_back(player);
  return answer(BID_SUCCESS);
}

AuctionStateBroadcast Watch(Turn& turn, const AuctionChangeSubscriptionRequest& request) {
  using enum AuctionChangeSubscriptionRequest::AuctionSubscriptionType;
  if (request.type == AUCTION_SUBSCRIBE)
    turn.account.watchedAuctions.insert(request.auctionId);
  else
    turn.account.watchedAuctions.erase(request.auctionId);
  // The current state is sent after unsubscribing too, and is null for an auction that isn't
  // found.
  const auto player = FindAuction(turn, request.auctionId);
  return {.auctionState = player ? player->auctionState : nullptr, .wallet = turn.State().wallet};
}

BuyScoutPlayerResponse BuyScouted(Turn& turn, const BuyScoutPlayerRequest& request) {
  using enum BuyScoutResult;
  const auto& offers = turn.account.market->scoutPlayers;
  const auto offer = std::ranges::find(offers, request.scoutOfferId, &ScoutPlayer::scoutOfferId);
  if (offer == offers.end() || (*offer)->isBought) return {.status = SCOUT_BUY_INVALID, .wallet = turn.State().wallet};
  const ScoutPrice& price = *(*offer)->price;
  // Both currencies are checked before either is paid, so a refusal costs nothing.
  const bool canPay = Available(turn, CurrencyType::Hard) >= price.hardCurrency &&
                      Available(turn, CurrencyType::Soft) >= price.softCurrency;
  if (!canPay) return {.status = SCOUT_NOT_ENOUGH_CURRENCY, .wallet = turn.State().wallet};
  Pay(turn, CurrencyType::Hard, price.hardCurrency);
  Pay(turn, CurrencyType::Soft, price.softCurrency);
  (*offer)->isBought = true;
  TakeOver(turn, *(*offer)->playerInfo, price.softCurrency);
  return {.status = SCOUT_BUY_SUCCESS, .wallet = turn.State().wallet};
}

bool HasPlayersToSell(const Turn& turn) {
  const auto& squad = turn.Squad();
  // Players already on sale count as gone. With 20 in the squad, 2 of them on sale, and a minimum
  // of 18, nobody else can be sold; with 21 one can, which leaves just the minimum.
  const auto left = std::ssize(squad.allPlayers) - std::ranges::count(squad.allPlayers, true, &PlayerData::isBeingSold);
  return left > squad.squadRules->minimalNumberOfPlayersForMatch;
}

SellImmediatelyResponse SellAtOnce(Turn& turn, const SellImmediatelyRequest& request) {
  using enum SellImmediatelyPlayersStatus;
  const PlayerData& player = PlayerOf(turn, request.playerId);
  if (player.isBeingSold) return {.status = SELL_IMMEDIATELY_UNKNOWN_STATUS, .wallet = turn.State().wallet};
  // Read before RemovePlayer, since the reference to the player may not outlive his removal.
  const int64_t price = player.sellImmediatelyPrice;
  if (!HasPlayersToSell(turn) || !RemovePlayer(turn, request.playerId))
    return {.status = SELL_IMMEDIATELY_NOT_ENOUGH_PLAYERS, .wallet = turn.State().wallet};
  turn.Wallet().softCurrency += price;
  return {.status = SELL_IMMEDIATELY_OK, .wallet = turn.State().wallet};
}

SellPlayerResponse PutOnAuction(Turn& turn, const SellPlayerRequest& request) {
  PlayerData& player = PlayerOf(turn, request.playerId);
  if (player.isBeingSold) return {.status = SellPlayerStatus::SELL_PLAYER_NO_EFFECT};
  if (!HasPlayersToSell(turn)) return {.status = SellPlayerStatus::SELL_PLAYER_NOT_ENOUGH_PLAYERS};

  auto& sales = turn.account.market->sellingPlayerInformation;
  // Keeps one entry for each player at most, which matters because sales are looked up by the
  // player's id.
  std::erase_if(sales, [&](const auto& sale) { return sale->playerData->playerId == request.playerId; });  // it failed
  player.isBeingSold = true;
  // The wish is first held within the player's limits, then rounded: asking 50 where 100 to 900 is
  // allowed starts at 100.
  player.beingSoldPrice = world::RoundPrice(
      std::clamp(request.startSoftCurrencyPrice, player.sellOnAuctionMinPrice, player.sellOnAuctionMaxPrice));
  // The sale gets its own copy of the player, made after the mark and the price were set. It shows
  // both, and stays readable when he has left the squad.
  sales.push_back(New<SellingPlayerInformation>({.playerData = New<PlayerData>(player),
                                                 .currentStatus = SELLING_PLAYER_ON_SALE,
                                                 .expiresAt = turn.now + world::SaleTime,
                                                 .startingPrice = player.beingSoldPrice}));
  return {.status = SellPlayerStatus::SELL_PLAYER_OK, .player = sales.back()};
}

double ChanceOfSale(const SellingPlayerInformation& sale) {
  const int64_t lowest = sale.playerData->sellOnAuctionMinPrice;
  // At least 1, so that equal limits don't lead to a division by zero.
  const int64_t range = std::max<int64_t>(sale.playerData->sellOnAuctionMaxPrice - lowest, 1);
  // Where the price lies between the limits: 1500 between 1000 and 3000 gives 0.25, a quarter of
  // the way from the chance at the lowest price to that at the highest.
  const double greed = std::clamp(double(sale.startingPrice - lowest) / double(range), 0.0, 1.0);
  return std::lerp(world::ChanceAtLowestPrice, world::ChanceAtHighestPrice, greed);
}

void FinishSale(const Turn& turn, const std::shared_ptr<SellingPlayerInformation>& sale) {
  const std::string& playerId = sale->playerData->playerId;
  // The player is removed only if the roll succeeds. If he can't be removed then, the sale counts
  // as failed.
  const bool isSold = turn.Chance(ChanceOfSale(*sale)) && RemovePlayer(turn, playerId);
  sale->currentStatus = isSold ? SELLING_PLAYER_SOLD : SELLING_PLAYER_FAILED;
  if (isSold) {
    // Who asks for little gets more, as several clubs want the player.
    const int64_t missing = std::max<int64_t>(sale->playerData->marketValue - sale->startingPrice, 0);
    // A start at 1000 with a market value of 1500 misses 500, of which a roll of 40 adds 200: 1200
    // before rounding. A start above the market value adds nothing.
    sale->soldPrice = world::RoundPrice(sale->startingPrice + missing * turn.Roll(0, 100) / 100);
  }
  // Frees a player whose sale failed. Still marked, he would be refused by both SellAtOnce and
  // PutOnAuction.
  for (const auto& player : turn.Squad().allPlayers)
    if (player->playerId == playerId) player->isBeingSold = false;
  turn.Push(Handlers::PlayerSaleFinished, PlayerSaleFinished({.player = sale}));
}

// What the login tells of the market.
void UpdateSummary(const Turn& turn) {
  const GetTransfersResponse& market = *turn.account.market;
  const auto count = [&](SellingPlayerCurrentStatus status) {
    return int32_t(
        std::ranges::count(market.sellingPlayerInformation, status, &SellingPlayerInformation::currentStatus));
  };
  turn.State().myBiddedPlayers = market.myBiddedPlayers;
  turn.State().successfulSalesCount = count(SELLING_PLAYER_SOLD);
  turn.State().failedSalesCount = count(SELLING_PLAYER_FAILED);
}

ClaimSoldPlayerResponse ClaimSale(Turn& turn, const ClaimSoldPlayerRequest& request) {
  // The condition pays as well: the price of each finished sale is added just as its entry goes. A
  // repeated claim finds no entry and pays nothing, and a sale still running is left alone.
  std::erase_if(turn.account.market->sellingPlayerInformation, [&](const auto& sale) {
    if (sale->playerData->playerId != request.playerId || sale->currentStatus == SELLING_PLAYER_ON_SALE) return false;
    turn.Wallet().softCurrency += sale->soldPrice;
    return true;
  });
  return {.wallet = turn.State().wallet};
}

EmptyMessage MarkAsSeen(Turn& turn, const EmptyMessage&) {
  for (const auto& player : turn.Squad().allPlayers) player->isNew = false;
  turn.Remember(turn.Squad());  // his client does the same
  return {};
}

// The player whom the user has won by learning to bid. He must have been on offer.
SimpleResponse FinishTutorial(Turn& turn, const FinishTransferCenterTutorialRequest& request) {
  const auto& state = base::Deref(request.player).auctionState;
  const auto player = FindAuction(turn, base::Deref(state).auctionId);
  // He must still be in the market's list, from which he is taken here. So a second request for
  // the same player fails instead of handing him over twice.
  if (!player || !std::erase(turn.account.market->players, player)) return {.status = SimpleStatus::Failed};
  const int64_t price = player->auctionState->nextOffer->softCurrency;
  Pay(turn, CurrencyType::Soft, price);  // who has less gets him all the same: the lesson promises him
  TakeOver(turn, *player->playerInfo, price);
  return {.status = SimpleStatus::Success};
}

}  // namespace

void ForgetFailedSales(Account& account) {
  const auto& squad = account.state->squadData->allPlayers;
  // Only failed sales are dropped. Sold players are missing from the squad too, but their entries
  // must wait for ClaimSale, which pays for them.
  std::erase_if(account.market->sellingPlayerInformation, [&squad](const auto& sale) {
    return sale->currentStatus == SELLING_PLAYER_FAILED &&
           !std::ranges::count(squad, sale->playerData->playerId, &PlayerData::playerId);
  });
}

void AdvanceMarket(const Turn& turn) {
  AdvanceAuctions(turn);
  // Of a copy, as whoever is sold takes his failed sales with him.
  for (const auto& sale : std::vector(turn.account.market->sellingPlayerInformation))
    if (sale->currentStatus == SELLING_PLAYER_ON_SALE && sale->expiresAt <= turn.now) FinishSale(turn, sale);
  if (turn.account.market->expiresAt <= turn.now) RenewTransferList(turn);
  // Comes last, so that the counts include the sales that have just ended.
  UpdateSummary(turn);
}

void AddTransferRequests(Requests& requests) {
  requests.On(Handlers::GetTransfers, &GetTransfers);
  requests.On(Handlers::GetTransfersInTransferCenterTutorial, &GetTransfersToLearn);
  requests.On(Handlers::ResetTransfersList, &ResetTransfers);
  requests.On(Handlers::AuctionBid, &Bid);
  requests.On(Handlers::AuctionChangeSubscription, &Watch);
  requests.On(Handlers::BuyScoutPlayer, &BuyScouted);
  requests.On(Handlers::SellPlayerImmediately, &SellAtOnce);
  requests.On(Handlers::PutPlayerOnAuction, &PutOnAuction);
  requests.On(Handlers::ClaimSoldPlayer, &ClaimSale);
  requests.On(Handlers::MarkNewPlayersAsSeen, &MarkAsSeen);
  requests.On(Handlers::FinishTransferCenterTutorial, &FinishTutorial);
}

}  // namespace backend
