#pragma once

#include <optional>

#include "base/DateTime.h"
#include "model/market/TransferPlayerInfoWrapper.h"

namespace model {

struct AuctionOfferWrapper {
  int64_t tokens = 0;
  int64_t money = 0;

  AuctionOfferWrapper() = default;
  explicit AuctionOfferWrapper(const Communication::AuctionOffer& offer)
      : tokens(offer.hardCurrency), money(offer.softCurrency) {}
  std::shared_ptr<Communication::AuctionOffer> ToProto() const;

  bool operator==(const AuctionOfferWrapper&) const = default;
};

struct AuctionUserWrapper {
  std::shared_ptr<Communication::UserInfo> userInfo;
  std::shared_ptr<Communication::ClubInfo> clubInfo;
};

struct AuctionBidWrapper {
  AuctionUserWrapper bidder;
  std::optional<AuctionOfferWrapper> offer;
  int32_t positionInList = 0;  // 0 is the highest bid

  bool IsSameOffer(const AuctionBidWrapper& other) const { return offer == other.offer; }
};

// An auction, as it was at one moment. It never changes: a newer state takes its place.
class AuctionStateWrapper {
 public:
  explicit AuctionStateWrapper(const Communication::AuctionState& state);

  int64_t auctionId;
  int32_t serialId;                              // higher ones are newer
  std::vector<AuctionBidWrapper> bids;           // the highest first
  std::optional<AuctionOfferWrapper> nextOffer;  // what the user's next bid has to offer
  Communication::AuctionStatus status;
  int32_t numberOfDifferentBidders;

  base::DateTime ExpirationTime() const;  // UTC; that of the whole list where the auction has no end of its own
  bool IsActive() const { return status == Communication::AuctionStatus::AUCTION_ACTIVE; }
  bool IsFinished() const { return status == Communication::AuctionStatus::AUCTION_FINISHED; }
  bool UserIsWinning() const;  // or has won

 private:
  std::optional<base::DateTime> expirationTime;
};

// A player at auction.
class AuctionPlayerWrapper {
 public:
  explicit AuctionPlayerWrapper(const Communication::AuctionPlayer& player);

  std::shared_ptr<TransferPlayerInfoWrapper> playerData;
  std::shared_ptr<AuctionStateWrapper> auctionState;  // none where the server sent none

  int64_t PlayerId() const { return playerData->playerId; }

  void UpdateAuctionState(const Communication::AuctionState& state);             // unless it is older
  void UpdateAuctionStateWrapper(std::shared_ptr<AuctionStateWrapper> wrapper);  // if it is newer
};

}  // namespace model
