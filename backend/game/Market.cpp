#include "backend/game/Market.h"

#include <algorithm>

#include "backend/game/Rewards.h"
#include "backend/game/Squad.h"
#include "base/Checked.h"
#include "wire/sample/Teams.h"
#include "wire/sample/World.h"

namespace backend {

using namespace Communication;
using communication::Handlers;

namespace {

constexpr int64_t Hour = 3'600'000;
constexpr int64_t SaleTime = 3 * Hour;
constexpr double RivalBidsEachSecond = 0.01;

bool IsLeading(const Turn& turn, const AuctionState& auction) {
  return !auction.bids.empty() && auction.bids.back()->bidder->userInfo->userId == turn.State().userInfo->userId;
}

// A bid takes the money out of the wallet until somebody offers more or the auction ends.
void Reserve(const Turn& turn, const AuctionOffer& offer, int32_t sign) {
  Wallet& wallet = turn.Wallet();
  wallet.hardCurrency -= sign * offer.hardCurrency;
  wallet.softCurrency -= sign * offer.softCurrency;
  wallet.reservedHardCurrency += sign * offer.hardCurrency;
  wallet.reservedSoftCurrency += sign * offer.softCurrency;
}

void AddBid(AuctionState& auction, std::shared_ptr<AuctionUser> bidder, std::shared_ptr<AuctionOffer> offer) {
  auction.nextOffer = New<AuctionOffer>({.hardCurrency = offer->hardCurrency + offer->hardCurrency / 10,
                                         .softCurrency = offer->softCurrency + offer->softCurrency / 10 + 1});
  auction.bids.push_back(New<AuctionBid>({.bidder = std::move(bidder), .offer = std::move(offer)}));
  ++auction.serialId;
}

void PushState(const Turn& turn, const std::shared_ptr<AuctionState>& auction) {
  turn.Push(Handlers::AuctionStateBroadcast,
            AuctionStateBroadcast({.auctionState = auction, .wallet = turn.State().wallet}));
}

void TakeOver(const Turn& turn, const TransferPlayerInfo& bought) {
  PlayerData& player = AddPlayer(turn, NewPlayer(turn, bought.stats->currentOVR, bought.position));
  player.firstName = bought.firstName;
  player.lastName = player.jerseyName = bought.lastName;
  player.stats = bought.stats;
  player.nationality = bought.nationality;
  player.age = bought.age;
  player.skinColor = bought.skinColor;
  player.head = bought.head;
  player.canPlay = bought.canPlay;
  player.acceptablePositions = bought.acceptablePositions;
  turn.Push(Handlers::SquadBroadcast, SquadBroadcast({.squadData = turn.State().squadData}));
}

std::shared_ptr<AuctionPlayer> FindAuction(const Turn& turn, int64_t auctionId) {
  for (const auto* list : {&turn.account.market->myBiddedPlayers, &turn.account.market->players})
    for (const auto& player : *list)
      if (player->auctionState->auctionId == auctionId) return player;
  return nullptr;
}

void FinishAuction(const Turn& turn, AuctionPlayer& player) {
  AuctionState& auction = *player.auctionState;
  auction.status = AuctionStatus::AUCTION_FINISHED;
  ++auction.serialId;
  if (IsLeading(turn, auction)) {
    const AuctionOffer& price = *auction.bids.back()->offer;
    turn.Wallet().reservedHardCurrency -= price.hardCurrency;
    turn.Wallet().reservedSoftCurrency -= price.softCurrency;
    TakeOver(turn, *player.playerInfo);
  }
  PushState(turn, player.auctionState);
}

void AdvanceAuctions(const Turn& turn) {
  for (const auto& player : turn.account.market->myBiddedPlayers) {
    AuctionState& auction = *player->auctionState;
    if (auction.status != AuctionStatus::AUCTION_ACTIVE) continue;
    if (auction.expiresAt > 0 && auction.expiresAt <= turn.now) {
      FinishAuction(turn, *player);
      continue;
    }
    if (!IsLeading(turn, auction) || !turn.Chance(RivalBidsEachSecond)) continue;
    Reserve(turn, *auction.bids.back()->offer, -1);
    const auto rival = sample::Teams().at(size_t(turn.Roll(1, 127)));
    AddBid(auction, New<AuctionUser>({.userInfo = rival.user, .clubInfo = rival.club}), auction.nextOffer);
    PushState(turn, player->auctionState);
  }
}

void FinishSale(const Turn& turn, const std::shared_ptr<SellingPlayerInformation>& sale) {
  using enum SellingPlayerCurrentStatus;
  const bool isSold = turn.Chance(0.75) && RemovePlayer(turn, sale->playerData->playerId);
  sale->currentStatus = isSold ? SELLING_PLAYER_SOLD : SELLING_PLAYER_FAILED;
  sale->soldPrice = isSold ? sale->startingPrice * turn.Roll(100, 150) / 100 : 0;
  ++(isSold ? turn.State().successfulSalesCount : turn.State().failedSalesCount);
  turn.Push(Handlers::PlayerSaleFinished, PlayerSaleFinished({.player = sale}));
}

GetTransfersResponse Renew(const Turn& turn) {
  GetTransfersResponse& market = *turn.account.market;
  const auto fresh = SampleTransfers(turn.now);
  market.players = fresh->players;
  market.scoutPlayers = fresh->scoutPlayers;
  market.expiresAt = fresh->expiresAt;
  std::erase_if(market.myBiddedPlayers,
                [](const auto& player) { return player->auctionState->status != AuctionStatus::AUCTION_ACTIVE; });
  return market;
}

GetTransfersResponse GetTransfers(Turn& turn, const GetTransfersRequest&) {
  AdvanceMarket(turn);
  return *turn.account.market;
}

AuctionBidResponse Bid(Turn& turn, const AuctionBidRequest& request) {
  using enum AuctionBidResult;
  GetTransfersResponse& market = *turn.account.market;
  const auto player = FindAuction(turn, request.auctionId);
  if (!player || player->auctionState->status != AuctionStatus::AUCTION_ACTIVE || !request.offer)
    return {.status = BID_WRONG_AUCTION, .wallet = turn.State().wallet};

  AuctionState& auction = *player->auctionState;
  const AuctionOffer& offer = *request.offer;
  const auto answer = [&](AuctionBidResult result) -> AuctionBidResponse {
    return {.status = result, .auctionState = player->auctionState, .wallet = turn.State().wallet};
  };
  if (offer.softCurrency < auction.nextOffer->softCurrency || offer.hardCurrency < auction.nextOffer->hardCurrency)
    return answer(BID_AUCTION_CHANGED);
  if (turn.Wallet().hardCurrency < offer.hardCurrency) return answer(BID_NOT_ENOUGH_HARD_CURRENCY);
  if (turn.Wallet().softCurrency < offer.softCurrency) return answer(BID_NOT_ENOUGH_SOFT_CURRENCY);

  if (IsLeading(turn, auction)) Reserve(turn, *auction.bids.back()->offer, -1);
  Reserve(turn, offer, 1);
  AddBid(auction, New<AuctionUser>({.userInfo = turn.State().userInfo, .clubInfo = turn.State().userData->ClubData}),
         request.offer);
  if (std::erase(market.players, player)) market.myBiddedPlayers.push_back(player);
  return answer(BID_SUCCESS);
}

AuctionStateBroadcast Subscribe(Turn& turn, const AuctionChangeSubscriptionRequest& request) {
  const auto player = FindAuction(turn, request.auctionId);
  return {.auctionState = player ? player->auctionState : nullptr, .wallet = turn.State().wallet};
}

BuyScoutPlayerResponse BuyScouted(Turn& turn, const BuyScoutPlayerRequest& request) {
  using enum BuyScoutResult;
  const auto& offers = turn.account.market->scoutPlayers;
  const auto offer = std::ranges::find(offers, request.scoutOfferId, &ScoutPlayer::scoutOfferId);
  if (offer == offers.end() || (*offer)->isBought) return {.status = SCOUT_BUY_INVALID, .wallet = turn.State().wallet};
  const ScoutPrice& price = *(*offer)->price;
  const bool canPay =
      turn.Wallet().hardCurrency >= price.hardCurrency && turn.Wallet().softCurrency >= price.softCurrency;
  if (!canPay) return {.status = SCOUT_NOT_ENOUGH_CURRENCY, .wallet = turn.State().wallet};
  Pay(turn, CurrencyType::Hard, price.hardCurrency);
  Pay(turn, CurrencyType::Soft, price.softCurrency);
  (*offer)->isBought = true;
  TakeOver(turn, *(*offer)->playerInfo);
  return {.status = SCOUT_BUY_SUCCESS, .wallet = turn.State().wallet};
}

bool HasPlayersToSell(const Turn& turn) {
  const auto isSold = [](const auto& player) { return player->isBeingSold; };
  const auto& squad = turn.Squad();
  const auto left = std::ssize(squad.allPlayers) - std::ranges::count_if(squad.allPlayers, isSold);
  return left > squad.squadRules->minimalNumberOfPlayersForMatch;
}

SellImmediatelyResponse SellAtOnce(Turn& turn, const SellImmediatelyRequest& request) {
  using enum SellImmediatelyPlayersStatus;
  const int64_t price = PlayerOf(turn, request.playerId).sellImmediatelyPrice;
  if (!HasPlayersToSell(turn) || !RemovePlayer(turn, request.playerId))
    return {.status = SELL_IMMEDIATELY_NOT_ENOUGH_PLAYERS, .wallet = turn.State().wallet};
  turn.Wallet().softCurrency += price;
  return {.status = SELL_IMMEDIATELY_OK, .wallet = turn.State().wallet};
}

SellPlayerResponse PutOnAuction(Turn& turn, const SellPlayerRequest& request) {
  PlayerData& player = PlayerOf(turn, request.playerId);
  if (player.isBeingSold) return {.status = SellPlayerStatus::SELL_PLAYER_NO_EFFECT};
  if (!HasPlayersToSell(turn)) return {.status = SellPlayerStatus::SELL_PLAYER_NOT_ENOUGH_PLAYERS};
  player.isBeingSold = true;
  player.beingSoldPrice =
      std::clamp(request.startSoftCurrencyPrice, player.sellOnAuctionMinPrice, player.sellOnAuctionMaxPrice);
  const auto sale = New<SellingPlayerInformation>({.playerData = New<PlayerData>(player),
                                                   .currentStatus = SellingPlayerCurrentStatus::SELLING_PLAYER_ON_SALE,
                                                   .expiresAt = turn.now + SaleTime,
                                                   .startingPrice = player.beingSoldPrice});
  turn.account.market->sellingPlayerInformation.push_back(sale);
  return {.status = SellPlayerStatus::SELL_PLAYER_OK, .player = sale};
}

ClaimSoldPlayerResponse ClaimSale(Turn& turn, const ClaimSoldPlayerRequest& request) {
  std::erase_if(turn.account.market->sellingPlayerInformation, [&](const auto& sale) {
    if (sale->playerData->playerId != request.playerId) return false;
    if (sale->currentStatus == SellingPlayerCurrentStatus::SELLING_PLAYER_ON_SALE) return false;
    turn.Wallet().softCurrency += sale->soldPrice;
    for (const auto& player : turn.Squad().allPlayers)
      if (player->playerId == request.playerId) player->isBeingSold = false;
    return true;
  });
  return {.wallet = turn.State().wallet};
}

EmptyMessage MarkAsSeen(Turn& turn, const EmptyMessage&) {
  for (const auto& player : turn.Squad().allPlayers) player->isNew = false;
  turn.Remember(turn.Squad());  // his client does the same
  return {};
}

SimpleResponse FinishTutorial(Turn& turn, const FinishTransferCenterTutorialRequest& request) {
  if (!request.player || !request.player->playerInfo || !request.player->playerInfo->stats)
    return {.status = SimpleStatus::Failed};
  TakeOver(turn, *request.player->playerInfo);
  return {.status = SimpleStatus::Success};
}

}  // namespace

void AdvanceMarket(Turn& turn) {
  AdvanceAuctions(turn);
  for (const auto& sale : turn.account.market->sellingPlayerInformation)
    if (sale->currentStatus == SellingPlayerCurrentStatus::SELLING_PLAYER_ON_SALE && sale->expiresAt <= turn.now)
      FinishSale(turn, sale);
  if (turn.account.market->expiresAt <= turn.now) Renew(turn);
}

void AddTransferRequests(Requests& requests) {
  requests.On(Handlers::GetTransfers, &GetTransfers);
  requests.On(Handlers::GetTransfersInTransferCenterTutorial, &GetTransfers);
  requests.On(Handlers::ResetTransfersList, [](Turn& turn, const EmptyMessage&) { return Renew(turn); });
  requests.On(Handlers::AuctionBid, &Bid);
  requests.On(Handlers::AuctionChangeSubscription, &Subscribe);
  requests.On(Handlers::BuyScoutPlayer, &BuyScouted);
  requests.On(Handlers::SellPlayerImmediately, &SellAtOnce);
  requests.On(Handlers::PutPlayerOnAuction, &PutOnAuction);
  requests.On(Handlers::ClaimSoldPlayer, &ClaimSale);
  requests.On(Handlers::MarkNewPlayersAsSeen, &MarkAsSeen);
  requests.On(Handlers::FinishTransferCenterTutorial, &FinishTutorial);
}

}  // namespace backend
