/*
 * Runs the market of one user: makes up the players on offer, lets other clubs bid up to a hidden
 * limit, and settles auctions that have ended. AdvanceAuctions works out afterwards what the time
 * since economy.seenAt has brought, through Advance, AddBid and Finish, and TakeOver brings a won
 * player into the squad. AddBid and Finish keep the reserved money in the wallet in step with
 * whether the user leads. RenewTransferList and OfferFirstBargain fill the lists, with numbers
 * from a counter in the account's economy.
 */
#include "backend/game/Auctions.h"

#include <algorithm>
#include <map>

#include "backend/game/Ratings.h"
#include "backend/game/Rewards.h"
#include "backend/game/Squad.h"
#include "communication/handlers/Transfers.h"
#include "wire/messages/SeasonDeals.h"
#include "wire/messages/Users.h"
#include "world/Calendar.h"
#include "world/Clubs.h"
#include "world/Players.h"
#include "world/Prices.h"

namespace backend {

using namespace Communication;
namespace Handlers = communication::Handlers;

namespace {

// User 1001 gets 1001000001, 1001000002 and so on. The ranges of two users stay apart as long as
// neither is offered more players than this.
constexpr int64_t NumbersOfEachUser = 1'000'000;  // for the players and auctions that he is offered

bool IsActive(const std::shared_ptr<AuctionPlayer>& player) {
  return player->auctionState->status == AuctionStatus::AUCTION_ACTIVE;
}

// A sign of 1 sets the money aside and -1 releases it. The balance itself doesn't change here;
// Finish pays from it.
void Reserve(const Turn& turn, const AuctionOffer& offer, int32_t sign) {
  turn.Wallet().reservedHardCurrency += sign * offer.hardCurrency;
  turn.Wallet().reservedSoftCurrency += sign * offer.softCurrency;
}

std::shared_ptr<AuctionOffer> NextOffer(const AuctionOffer& last) {
  // Adding 99 before dividing rounds the raise up. Were the step 5 percent, 1010 would grow by 51
  // to 1061 before RoundPrice. An amount of 0 gets no raise, so a currency that isn't asked for
  // adds nothing.
  const auto raise = [](int64_t amount) { return world::RoundPrice(amount + (amount * world::BidStep + 99) / 100); };
  return New<AuctionOffer>({.hardCurrency = raise(last.hardCurrency), .softCurrency = raise(last.softCurrency)});
}

// The most that other clubs offer for him. Nobody is told.
int64_t LimitOf(const AuctionPlayer& player) {
  constexpr int64_t Range = world::HighestLimit - world::LowestLimit + 1;
  // Computed from the auction's id, so each call gives the same limit and none has to be stored.
  // With bounds of 90 and 110, the range would be 21, and auction 1001000001 would get 90 + 9 = 99
  // percent.
  const int64_t percent = world::LowestLimit + player.auctionState->auctionId * 7919 % Range;
  return world::ValueOf(player.playerInfo->stats->currentOVR) * percent / 100;
}

std::shared_ptr<AuctionUser> SomeRival(const Turn& turn, const AuctionState& auction) {
  const auto teams = world::Teams();
  // Rolls again while the club drawn is the one that leads, so that no club outbids itself. This
  // needs at least two teams to be sure to end.
  for (;;) {
    const auto& rival = teams.at(size_t(turn.Roll(0, int32_t(teams.size()) - 1)));
    const bool isHighest = !auction.bids.empty() && auction.bids.back()->bidder->userInfo->userId == rival.user->userId;
    if (!isHighest) return New<AuctionUser>({.userInfo = rival.user, .clubInfo = rival.club});
  }
}

void PushState(const Turn& turn, const std::shared_ptr<AuctionState>& auction) {
  // The wallet goes along because a bid or an ending may have changed what is reserved in it.
  turn.Push(Handlers::AuctionStateBroadcast,
            AuctionStateBroadcast({.auctionState = auction, .wallet = turn.State().wallet}));
}

void Finish(const Turn& turn, const AuctionPlayer& player) {
  AuctionState& auction = *player.auctionState;
  auction.status = AuctionStatus::AUCTION_FINISHED;
  auction.expiresAt = turn.now;  // who was away still finds out how it ended
  // Advance compares this number, so an auction that ends without a new bid still counts as
  // something that happened.
  ++auction.serialId;
  // If another club leads, there is nothing to release: AddBid did that when the user was outbid.
  if (!IsLeading(turn, auction)) return;
  const AuctionOffer& price = *auction.bids.back()->offer;
  // Released before paying, so the same money isn't both reserved and spent.
  Reserve(turn, price, -1);
  Pay(turn, CurrencyType::Hard, price.hardCurrency);
  Pay(turn, CurrencyType::Soft, price.softCurrency);
  TakeOver(turn, *player.playerInfo, price.softCurrency);
}

// Whether anything happened.
bool Advance(const Turn& turn, const AuctionPlayer& player, int64_t since) {
  AuctionState& auction = *player.auctionState;
  const bool isOver = auction.expiresAt > 0 && auction.expiresAt <= turn.now;
  // An auction that ended while the user was away gets bids only up to its end. If he was last
  // seen at minute 0, it ended at 30 and it is now 90, then 30 minutes count. An end before since
  // gives a negative span, which the next step takes as 0.
  const int64_t passed = (isOver ? auction.expiresAt : turn.now) - since;
  const double expected = double(std::max<int64_t>(passed, 0)) / world::RivalsBidEvery;
  const int32_t serialId = auction.serialId;
  for (int32_t bids = turn.Times(expected); bids > 0; --bids) {
    // The price only rises and the limit is fixed, so once it is exceeded no further bid can
    // follow.
    if (auction.nextOffer->softCurrency > LimitOf(player)) break;
    AddBid(turn, auction, SomeRival(turn, auction), auction.nextOffer);
  }
  // Comes after the bids, since one of them may still take the lead from the user.
  if (isOver) Finish(turn, player);
  return auction.serialId != serialId;
}

int32_t AverageRating(const Turn& turn) {
  const auto& lineup = turn.Squad().currentLineup->playersOnPitch;
  int32_t sum = 0, count = 0;
  for (const auto& player : turn.Squad().allPlayers) {
    if (!std::ranges::count(lineup, player->playerId)) continue;
    sum += player->stats->currentOVR;
    ++count;
  }
  // Whole numbers, rounded down. The 60 stands in when none of the squad is in the lineup, and
  // avoids a division by zero.
  return count > 0 ? sum / count : 60;
}

// In the squad, where cards show last names only, or among those on offer.
bool IsTaken(const Turn& turn, std::string_view lastName) {
  const auto hasIt = [lastName](const auto& player) { return player->playerInfo->lastName == lastName; };
  const GetTransfersResponse& market = *turn.account.market;
  return std::ranges::any_of(turn.Squad().allPlayers, [&](const auto& own) { return own->lastName == lastName; }) ||
         std::ranges::any_of(market.players, hasIt) || std::ranges::any_of(market.myBiddedPlayers, hasIt) ||
         std::ranges::any_of(market.scoutPlayers, hasIt);
}

// Counts up until the last name is new to the user, skipping numbers for good. After 100 taken
// names the next number is accepted whatever its name, so the search ends. It relies on Stranger
// giving the same last name for a number when SomePlayer asks again with another rating and
// position.
int64_t SomeNumber(const Turn& turn) {
  constexpr int Patience = 100;
  for (int i = 0;; ++i) {
    const int64_t number = turn.account.loginId * NumbersOfEachUser + ++turn.account.economy.offeredPlayers;
    if (i == Patience || !IsTaken(turn, world::Stranger(number, 0, {}).lastName)) return number;
  }
}

void TakeBuff(const Turn& turn, TransferPlayerInfo& player) {
  const int32_t buff = BonusOf(turn.account, player.nationality, player.age);
  // Nothing is replaced while the bonus is the same. No modifier counts as 0, and a bonus of 0 is
  // kept as an empty list, not as an entry.
  if (buff == (player.modifierData.empty() ? 0 : player.modifierData[0]->Value)) return;
  player.modifierData.clear();
  if (buff) player.modifierData = {New<PlayerModifierData>({.Type = PlayerModifierType::Buffed, .Value = buff})};
}

std::shared_ptr<TransferPlayerInfo> SomePlayer(const Turn& turn, int32_t ovr, PositionOnPitch position) {
  const int64_t number = SomeNumber(turn);
  const auto player = world::Offered(world::Stranger(number, std::clamp(ovr, 40, 99), {position}), number);
  TakeBuff(turn, *player);
  return player;
}

std::shared_ptr<TransferPlayerInfo> SomePlayer(const Turn& turn) {
  // Around the strength of the user's own eleven, so the offers follow his progress. The other
  // SomePlayer holds the result between 40 and 99.
  const int32_t ovr = AverageRating(turn) + turn.Roll(world::WeakestOffered, world::StrongestOffered);
  return SomePlayer(turn, ovr, PositionOnPitch(turn.Roll(0, int32_t(PositionOnPitch::AMR))));
}

std::shared_ptr<AuctionPlayer> AuctionOf(const Turn& turn, const std::shared_ptr<TransferPlayerInfo>& player) {
  const int64_t percent = turn.Roll(world::LowestStartingPrice, world::HighestStartingPrice);
  // Rolled in whole seconds and then scaled back to the unit of turn.now.
  const int64_t seconds = turn.Roll(world::ShortestAuction / world::Second, world::LongestAuction / world::Second);
  const auto state = New<AuctionState>({
      .auctionId = player->playerId,
      .serialId = 1,
      .nextOffer = New<AuctionOffer>(
          {.softCurrency = world::RoundPrice(world::ValueOf(player->stats->currentOVR) * percent / 100)}),
      .expiresAt = turn.now + seconds * world::Second,
      .status = AuctionStatus::AUCTION_ACTIVE,
  });
  return New<AuctionPlayer>({.auctionState = state, .playerInfo = player});
}

// The best whom the user has for each position in his eleven.
std::map<PositionOnPitch, int32_t> BestOfEachPosition(const Turn& turn) {
  std::map<PositionOnPitch, int32_t> best;
  // Only positions in the lineup become keys. They start at 0 and keep it if nobody in the squad
  // can play there, which makes such a position the weakest for OfferFirstBargain.
  for (const std::string& id : turn.Squad().currentLineup->playersOnPitch) best[PlayerOf(turn, id).position] = 0;
  // Reserves count too, in each position they can play and with their bonus. A player rated 70
  // with a bonus of 3 sets 73.
  for (const auto& player : turn.Squad().allPlayers)
    for (auto& [position, rating] : best)
      if (std::ranges::count(player->canPlay, position))
        rating = std::max(rating, player->stats->currentOVR + BonusOf(turn.account, player->nationality, player->age));
  return best;
}

std::shared_ptr<ScoutPlayer> SomeScouted(const Turn& turn) {
  const auto player = SomePlayer(turn);
  const int64_t price = world::RoundPrice(world::ValueOf(player->stats->currentOVR) * world::ScoutPrice / 100);
  return New<ScoutPlayer>(
      {.scoutOfferId = player->playerId, .playerInfo = player, .price = New<ScoutPrice>({.softCurrency = price})});
}

}  // namespace

// Looks first among the auctions the user has bid on, then among the rest. Null if the auction has
// gone from both.
std::shared_ptr<AuctionPlayer> FindAuction(const Turn& turn, int64_t auctionId) {
  for (const auto* list : {&turn.account.market->myBiddedPlayers, &turn.account.market->players})
    for (const auto& player : *list)
      if (player->auctionState->auctionId == auctionId) return player;
  return nullptr;
}

bool IsLeading(const Turn& turn, const AuctionState& auction) {
  return !auction.bids.empty() && auction.bids.back()->bidder->userInfo->userId == turn.State().userInfo->userId;
}

void AddBid(const Turn& turn, AuctionState& auction, std::shared_ptr<AuctionUser> bidder,
            std::shared_ptr<AuctionOffer> offer) {
  // Has to come before the new bid is added, while the last one is still the old one. If the user
  // raises his own 500 to 600, 500 is released here and 600 reserved below; if a rival bids, only
  // the release happens.
  if (IsLeading(turn, auction)) Reserve(turn, *auction.bids.back()->offer, -1);
  // Must read the offer before it is moved away. Advance passes nextOffer itself as the offer; the
  // parameter shares ownership, so replacing nextOffer here doesn't destroy it.
  auction.nextOffer = NextOffer(*offer);
  auction.bids.push_back(New<AuctionBid>({.bidder = std::move(bidder), .offer = std::move(offer)}));
  ++auction.serialId;
  if (IsLeading(turn, auction)) Reserve(turn, *auction.bids.back()->offer, 1);
}

void AdvanceAuctions(const Turn& turn) {
  GetTransfersResponse& market = *turn.account.market;
  for (const auto* list : {&market.players, &market.myBiddedPlayers})  // another season may have begun
    for (const auto& player : *list) TakeBuff(turn, *player->playerInfo);
  for (const auto& player : market.scoutPlayers) TakeBuff(turn, *player->playerInfo);
  const int64_t seenAt = turn.account.economy.seenAt;
  // An account that was never seen has no time to catch up on. seenAt isn't moved forward here, so
  // a second call before it is would count the same span again.
  const int64_t since = seenAt > 0 ? seenAt : turn.now;
  for (const auto& player : market.myBiddedPlayers)
    if (IsActive(player) && Advance(turn, *player, since)) PushState(turn, player->auctionState);
  // For auctions he hasn't bid on, the user is told only if he is looking at them. They are
  // removed only afterwards, so he hears of the ending as well.
  for (const auto& player : market.players)
    if (IsActive(player) && Advance(turn, *player, since) &&
        turn.account.watchedAuctions.contains(player->auctionState->auctionId))
      PushState(turn, player->auctionState);

  std::erase_if(market.players, [](const auto& player) { return !IsActive(player); });
  // Those he has bid on stay for a while after the end, so that he can see the result. Finish set
  // expiresAt to the moment it settled them, and the wait starts there.
  std::erase_if(market.myBiddedPlayers, [&](const auto& player) {
    return !IsActive(player) && player->auctionState->expiresAt + world::ResultsStay <= turn.now;
  });
}

void RenewTransferList(const Turn& turn) {
  GetTransfersResponse& market = *turn.account.market;
  while (market.players.size() < world::AuctionsOnOffer) market.players.push_back(AuctionOf(turn, SomePlayer(turn)));

  std::erase_if(market.scoutPlayers, [](const auto& player) { return player->isBought; });
  // Drops the one that has been there longest if none was bought, so each renewal brings somebody
  // new. With room for three, a full list loses its first and gains one; if one was bought, the
  // other two stay.
  if (market.scoutPlayers.size() >= world::ScoutedPlayers) market.scoutPlayers.erase(market.scoutPlayers.begin());
  while (market.scoutPlayers.size() < world::ScoutedPlayers) market.scoutPlayers.push_back(SomeScouted(turn));

  // The list is due for renewal after its normal life or when its first auction ends, whichever is
  // sooner.
  market.expiresAt = turn.now + world::TransferListLife;
  for (const auto& player : market.players)
    market.expiresAt = std::min(market.expiresAt, player->auctionState->expiresAt);
}

void OfferFirstBargain(const Turn& turn) {
  auto& players = turn.account.market->players;
  // front needs an entry, and a new account begins with an empty market.
  if (players.empty()) RenewTransferList(turn);
  auto& first = players.front();
  const auto best = BestOfEachPosition(turn);
  // A share of what the user can spend, and at least 1 so that the price doesn't fall to zero with
  // an empty wallet.
  const int64_t budget = std::max<int64_t>(Available(turn, CurrencyType::Soft) * world::FirstBargainCosts / 100, 1);
  const auto known = best.find(first->playerInfo->position);
  // The player who is already first may do: he plays where the lineup has somebody, beats the best
  // there and starts within the budget. Then the list stays as it is.
  const bool isBargain = known != best.end() && first->playerInfo->stats->currentOVR > known->second &&
                         first->auctionState->nextOffer->softCurrency <= budget;
  if (isBargain) return;

  // The weakest position is where a new player helps most. The lineup must not be empty, as there
  // would be no element to read.
  const auto [position, rating] = *std::ranges::min_element(best, {}, [](const auto& each) { return each.second; });
  first = AuctionOf(turn, SomePlayer(turn, rating + world::FirstBargainHelps, position));
  int64_t& price = first->auctionState->nextOffer->softCurrency;
  // Lowers the rolled starting price to the budget but never raises it: with 10000 to spend and a
  // share of 20 percent, 4500 becomes 2000.
  price = world::RoundPrice(std::min(price, budget));
}

void TakeOver(const Turn& turn, const TransferPlayerInfo& bought, int64_t price) {
  // NewPlayer gives him an id of his own in the squad; the lines below then copy who he is from
  // the offer.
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

  // What he fetches later, as a percentage of his value. Bought for 9000 at a value of 12000, with
  // 80 percent kept after a transfer, he gets 60. A price of 0 still gives 1, and overpaying gives
  // at most 100.
  const int64_t percent = price * world::ValueAfterTransfer / world::ValueOf(bought.stats->currentOVR);
  turn.account.economy.resaleValues[player.playerId] = int32_t(std::clamp<int64_t>(percent, 1, 100));
  Appraise(turn.account, player);
}

}  // namespace backend
