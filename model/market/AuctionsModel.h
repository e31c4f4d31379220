#pragma once

#include "model/market/AuctionsDataWrapper.h"
#include "model/state/GameModel.h"

namespace Communication {
struct SeasonInformation;
}

namespace model {

// The transfer centre: auctions, scouted players, and the sales of the user's own. ModelUpdated tells when any of it
// has changed.
//
// Every callback runs once. Where no answer comes it gets the first member of its result, which never means success,
// or false.
class AuctionsModel : public GameModel<AuctionsModel> {
 public:
  std::shared_ptr<AuctionsDataWrapper> AuctionsData() const { return auctionsData; }
  bool IsLoading() const { return isLoading; }  // a transfer list is on its way

  void GetAuctions();
  static void ResetTransfersList();  // developers get a new list at once

  void ChangeSubscription(int64_t auctionId, bool subscribe);  // while the user looks at an auction
  void BidOnAuction(int64_t auctionId, const AuctionOfferWrapper& offer,
                    base::Callback<void(Communication::AuctionBidResult)> callback = {});
  void BuyScoutPlayer(int64_t scoutOfferId, base::Callback<void(Communication::BuyScoutResult)> callback = {});

  void SellPlayerImmediately(const std::string& playerId,
                             base::Callback<void(Communication::SellImmediatelyPlayersStatus)> callback = {});
  void PutPlayerOnAuction(const std::string& playerId, int64_t startingPrice,
                          base::Callback<void(Communication::SellPlayerStatus)> callback = {});
  void ClaimSoldPlayer(const std::string& playerId, base::Callback<void(bool isClaimed)> callback = {});
  void MarkFailedToSellPlayer(const std::string& playerId, base::Callback<void(bool isMarked)> callback = {});
  bool IsFailedToSellPlayer(const std::string& playerId) const { return auctionsData->IsFailedToSellPlayer(playerId); }

  // The tutorial's auction happens on this device only, until the player is won.
  void GetAuctionsTransferCenterTutorial(int32_t playerIndex);
  void ManualBidOnTransferCenterTutorial();
  void FinishTransferCenterTutorial();
  static std::shared_ptr<Communication::AuctionUser> AuctionUser();  // the user as a bidder
  const std::shared_ptr<Communication::AuctionPlayer>& TutorialAuctionPlayer() const { return tutorialAuctionPlayer; }

  void InitializeWithLoginResponse(const LoginResponse& loginResponse) override;
  void Subscribe() override;

 private:
  using TransfersResponse = std::shared_ptr<Communication::GetTransfersResponse>;

  void UpdateTransferList(const TransfersResponse& response);
  void StartLoading();
  void OnAuctionState(const std::shared_ptr<Communication::AuctionStateBroadcast>& push);
  void OnSeason(const std::shared_ptr<Communication::SeasonInformation>& season);
  void OnPlayerSaleFinished(const std::shared_ptr<Communication::PlayerSaleFinished>& push);

  std::shared_ptr<AuctionsDataWrapper> auctionsData = std::make_shared<AuctionsDataWrapper>();
  std::shared_ptr<Communication::AuctionPlayer> tutorialAuctionPlayer;
  bool isLoading = false;
};

}  // namespace model
