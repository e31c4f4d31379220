#pragma once

#include "model/market/AuctionPlayerWrapper.h"

namespace Communication {
struct CleanLoginResponse;
}

namespace model {

class PlayerDataWrapper;

struct ScoutPriceWrapper {
  int64_t hardCurrency = 0;
  int64_t softCurrency = 0;

  std::shared_ptr<Communication::ScoutPrice> ToProto() const;
};

// A player whom a scout found, to be had for a fixed price.
class ScoutPlayerWrapper {
 public:
  explicit ScoutPlayerWrapper(const Communication::ScoutPlayer& player);

  int64_t scoutId;
  std::shared_ptr<TransferPlayerInfoWrapper> playerData;
  ScoutPriceWrapper scoutPrice;
  bool isBought;

  void MarkAsBought() { isBought = true; }
};

// One of the user's players who is or was on sale.
struct SellingPlayerInformationWrapper {
  SellingPlayerInformationWrapper() = default;
  explicit SellingPlayerInformationWrapper(const Communication::SellingPlayerInformation& sale);

  std::shared_ptr<PlayerDataWrapper> playerData;
  Communication::SellingPlayerCurrentStatus playerCurrentStatus = {};
  base::DateTime expirationTime;  // UTC
  int64_t startingPrice = 0;
  int64_t soldPrice = 0;

  std::string PlayerId() const;
  std::shared_ptr<PlayerDataWrapper> Player() const;  // as he is today; who has gone, as he was when he went on sale
};

// The transfer list. A new list from the server is a new object: whoever holds an old one can go on reading it.
class AuctionsDataWrapper {
 public:
  template <class T>
  using List = std::vector<std::shared_ptr<T>>;

  AuctionsDataWrapper() = default;
  // Before the first list only the auctions in which the user has bid and the two counts are known.
  explicit AuctionsDataWrapper(const Communication::CleanLoginResponse& loginResponse);
  // The tutorial wants the best player of those whom this week's buff makes stronger in the first place.
  explicit AuctionsDataWrapper(const Communication::GetTransfersResponse& auctionsList,
                               bool forceBestBuffedPlayerInFirstPlace = false);

  List<AuctionPlayerWrapper> auctionPlayers;   // in whose auctions the user hasn't bid
  List<AuctionPlayerWrapper> myBiddedPlayers;  // in whose he has
  List<ScoutPlayerWrapper> scoutPlayers;
  List<SellingPlayerInformationWrapper> sellingPlayers;
  List<SellingPlayerInformationWrapper> soldPlayers;          // until their money is collected
  List<SellingPlayerInformationWrapper> failedToSellPlayers;  // until the user has seen it
  int32_t failedSalesCount = 0;
  int32_t successfulSalesCount = 0;

  bool HasList() const { return knowsSales; }  // or only what the login tells
  base::DateTime ExpirationTime() const;       // UTC: then a new list is to be had

  // None where the auction isn't known.
  std::shared_ptr<AuctionStateWrapper> GetAuctionState(int64_t auctionId) const;
  std::shared_ptr<AuctionPlayerWrapper> GetAuctionPlayer(int64_t auctionId) const;
  std::shared_ptr<SellingPlayerInformationWrapper> GetSellingPlayer(const std::string& playerId) const;
  bool IsFailedToSellPlayer(const std::string& playerId) const;

  void UpdateAuctionState(const Communication::AuctionState& state, bool bidded);  // whether the user has just bid
  void UpdateSoldScoutPlayer(int64_t scoutId);
  void UpdateSellingPlayerInfo(const Communication::SellingPlayerInformation& playerInfo);
  void RemoveSoldPlayer(const std::string& playerId);
  void RemoveFailedToSellPlayer(const std::string& playerId);

 private:
  void CountSales();

  bool knowsSales = false;        // not before the first list
  base::DateTime expirationTime;  // the earliest date before the first list
};

}  // namespace model
