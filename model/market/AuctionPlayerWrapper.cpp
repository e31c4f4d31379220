/*
 * Turns auction messages into wrappers that are ready to show. An AuctionStateWrapper sorts its
 * bids and counts the bidders once, in its constructor, and UserIsWinning relies on that order.
 * AuctionPlayerWrapper holds the current state and compares serial ids to decide whether another
 * one replaces it.
 */
#include "model/market/AuctionPlayerWrapper.h"

#include <algorithm>
#include <set>

#include "model/market/AuctionsModel.h"
#include "model/user/UserModel.h"

namespace model {
namespace {

constexpr int64_t NobodysId = 666;  // while no user is known

AuctionBidWrapper Wrap(const Communication::AuctionBid& bid) {
  AuctionBidWrapper wrapper;
  if (bid.bidder) wrapper.bidder = {.userInfo = bid.bidder->userInfo, .clubInfo = bid.bidder->clubInfo};
  if (bid.offer) wrapper.offer = AuctionOfferWrapper(*bid.offer);
  return wrapper;
}

// Tokens decide and money breaks ties: 2 tokens with 0 money beat 1 token with 500 money. A bid
// without an offer counts as -1 and -1, which puts it behind an offer of 0.
bool IsHigher(const AuctionBidWrapper& a, const AuctionBidWrapper& b) {
  const auto amounts = [](const AuctionBidWrapper& bid) {
    return bid.offer ? std::pair(bid.offer->tokens, bid.offer->money) : std::pair<int64_t, int64_t>(-1, -1);
  };
  return amounts(a) > amounts(b);
}

}  // namespace

std::shared_ptr<Communication::AuctionOffer> AuctionOfferWrapper::ToProto() const {
  return Communication::New<Communication::AuctionOffer>({.hardCurrency = tokens, .softCurrency = money});
}

AuctionStateWrapper::AuctionStateWrapper(const Communication::AuctionState& state)
    : auctionId(state.auctionId), serialId(state.serialId), status(state.status) {
  std::set<int64_t> bidders;
  for (const auto& bid : state.bids) {
    if (!bid) continue;
    bids.push_back(Wrap(*bid));
    // A set, so a user with several bids counts once; bids without user info add nobody.
    if (const auto& user = bids.back().bidder.userInfo) bidders.insert(user->userId);
  }
  // Stable, so equal offers keep the order in which they came. The positions below depend on the
  // sorted list.
  std::ranges::stable_sort(bids, &IsHigher);
  for (size_t i = 0; i < bids.size(); ++i) bids[i].positionInList = int32_t(i);
  numberOfDifferentBidders = int32_t(bidders.size());
  if (state.nextOffer) nextOffer = AuctionOfferWrapper(*state.nextOffer);
  // Without a positive time the member stays empty, and ExpirationTime asks the whole list
  // instead.
  if (state.expiresAt > 0) expirationTime = base::DateTime::FromUnixMilliseconds(state.expiresAt);
}

base::DateTime AuctionStateWrapper::ExpirationTime() const {
  return expirationTime ? *expirationTime : AuctionsModel::Instance().AuctionsData()->ExpirationTime();
}

bool AuctionStateWrapper::UserIsWinning() const {
  if (bids.empty() || !bids[0].bidder.userInfo) return false;
  const auto& user = UserModel::Instance().Data();
  return bids[0].bidder.userInfo->userId == (user ? user->userId : NobodysId);
}

AuctionPlayerWrapper::AuctionPlayerWrapper(const Communication::AuctionPlayer& player)
    : playerData(std::make_shared<TransferPlayerInfoWrapper>(player.playerInfo ? *player.playerInfo
                                                                               : Communication::TransferPlayerInfo())),
      auctionState(player.auctionState ? std::make_shared<AuctionStateWrapper>(*player.auctionState) : nullptr) {}

void AuctionPlayerWrapper::UpdateAuctionState(const Communication::AuctionState& state) {
  // An equal serial id replaces the state here, but not in UpdateAuctionStateWrapper: with 5 held,
  // another 5 is taken here, while a 6 is needed there.
  if (!auctionState || state.serialId >= auctionState->serialId)
    auctionState = std::make_shared<AuctionStateWrapper>(state);
}

void AuctionPlayerWrapper::UpdateAuctionStateWrapper(std::shared_ptr<AuctionStateWrapper> wrapper) {
  if (wrapper && (!auctionState || auctionState->serialId < wrapper->serialId)) auctionState = std::move(wrapper);
}

}  // namespace model
