/*
 * Sends the transfer centre's requests and brings the answers, and what the server pushes unasked,
 * into one shared auctionsData. A whole list replaces that object, while news of a single auction,
 * scout or sale changes it in place. After a change the wallet and the list are updated first,
 * then listeners are told, and the caller's callback runs last, so it finds the new state. The
 * tutorial keeps a player of its own, which has to be loaded with its list before a bid can be
 * made on him.
 */
#include "model/market/AuctionsModel.h"

#include "communication/handlers/Shop.h"
#include "communication/handlers/Transfers.h"
#include "core/QvLog.h"
#include "model/market/PlayerBoughtCelebrationPopupData.h"
#include "model/squad/SquadModel.h"
#include "model/tutorials/TutorialModel.h"
#include "model/user/UserModel.h"
#include "model/wallet/WalletModel.h"
#include "wire/messages/Accounts.h"
#include "wire/messages/Login.h"
#include "wire/messages/SeasonDeals.h"

namespace model {

using namespace Communication;

namespace {

// The answer's result; without an answer the first member, which stands for failure.
template <class Response>
auto StatusOf(const std::shared_ptr<Response>& response) {
  // The empty value differs from success, so once a caller has compared the status with success it
  // may use the response without another null check.
  return response ? response->status : decltype(response->status)();
}

// The result's type is taken from the callback alone; the second argument is then converted to it
// and can't cause a conflicting deduction.
template <class Result>
void End(const base::Callback<void(Result)>& callback, std::type_identity_t<Result> result) {
  // Callbacks are optional in the header, and an empty one is skipped here so that no request has
  // to test for it.
  if (callback) callback(result);
}

void UpdateWallet(const std::shared_ptr<Wallet>& wallet) { WalletModel::Instance().UpdateWallet(wallet); }

}  // namespace

void AuctionsModel::GetAuctions() {
  // Loading is set before the request goes out. The other way round, an answer that came at once
  // would clear the flag first and leave it set for good.
  StartLoading();
  communication::Handlers::GetTransfers.Send({}, {this, &AuctionsModel::UpdateTransferList});
}

// Static, so that it can be registered as a command without an object. It doesn't set isLoading,
// but its answer clears the flag as that of GetAuctions does.
void AuctionsModel::ResetTransfersList() {
  communication::Handlers::ResetTransfersList.Send({}, {&Instance(), &AuctionsModel::UpdateTransferList});
}

void AuctionsModel::StartLoading() {
  isLoading = true;
  DispatchModelUpdated();
}

void AuctionsModel::UpdateTransferList(const TransfersResponse& response) {
  isLoading = false;
  // Without an answer the former list stays in use. Loading has ended all the same, and listeners
  // hear of it in both cases.
  if (response) auctionsData = std::make_shared<AuctionsDataWrapper>(*response);
  DispatchModelUpdated();
}

void AuctionsModel::ChangeSubscription(int64_t auctionId, bool subscribe) {
  using enum AuctionChangeSubscriptionRequest::AuctionSubscriptionType;
  communication::Handlers::AuctionChangeSubscription.Send(
      {.auctionId = auctionId, .type = subscribe ? AUCTION_SUBSCRIBE : AUCTION_UNSUBSCRIBE},
      [this](const auto& response) {
        // An answer without a state changes nothing, so listeners aren't woken.
        if (!response || !response->auctionState) return;
        // auctionsData is read when the answer arrives, not when the request is sent, so the state
        // goes into the list that is current by then. False, because looking at an auction is no
        // bid.
        auctionsData->UpdateAuctionState(*response->auctionState, false);
        DispatchModelUpdated();
      });
}

void AuctionsModel::BidOnAuction(int64_t auctionId, const AuctionOfferWrapper& offer,
                                 base::Callback<void(AuctionBidResult)> callback) {
  communication::Handlers::AuctionBid.Send({.auctionId = auctionId, .offer = offer.ToProto()},
                                           [this, callback](const auto& response) {
                                             // A refused or unanswered bid leaves list and wallet
                                             // as they were.
                                             if (StatusOf(response) == AuctionBidResult::BID_SUCCESS) {
                                               // The state may be absent even on success; the
                                               // wallet is then still brought up to date.
                                               if (response->auctionState)
                                                 auctionsData->UpdateAuctionState(*response->auctionState, true);
                                               UpdateWallet(response->wallet);
                                               DispatchModelUpdated();
                                             }
                                             // Outside the condition, so that the caller also
                                             // learns of a failure.
                                             End(callback, StatusOf(response));
                                           });
}

void AuctionsModel::BuyScoutPlayer(int64_t scoutOfferId, base::Callback<void(BuyScoutResult)> callback) {
  communication::Handlers::BuyScoutPlayer.Send({.scoutOfferId = scoutOfferId},
                                               [this, scoutOfferId, callback](const auto& response) {
                                                 if (StatusOf(response) == BuyScoutResult::SCOUT_BUY_SUCCESS) {
                                                   // The id that was sent also finds the scout's player
                                                   // in the list; nothing in the answer is needed for
                                                   // it.
                                                   auctionsData->UpdateSoldScoutPlayer(scoutOfferId);
                                                   UpdateWallet(response->wallet);
                                                   DispatchModelUpdated();
                                                 }
                                                 End(callback, StatusOf(response));
                                               });
}

void AuctionsModel::SellPlayerImmediately(const std::string& playerId,
                                          base::Callback<void(SellImmediatelyPlayersStatus)> callback) {
  communication::Handlers::SellPlayerImmediately.Send(
      {.playerId = playerId}, [this, playerId, callback](const auto& response) {
        // Any answer updates the wallet here, also one that refuses the sale, whereas a bid does
        // so on success alone.
        if (response) UpdateWallet(response->wallet);
        if (StatusOf(response) == SellImmediatelyPlayersStatus::SELL_IMMEDIATELY_OK) {
          auctionsData->RemoveFailedToSellPlayer(playerId);  // nobody has to try again
          DispatchModelUpdated();
        }
        End(callback, StatusOf(response));
      });
}

void AuctionsModel::PutPlayerOnAuction(const std::string& playerId, int64_t startingPrice,
                                       base::Callback<void(SellPlayerStatus)> callback) {
  communication::Handlers::PutPlayerOnAuction.Send(
      {.playerId = playerId, .startSoftCurrencyPrice = startingPrice},
      [this, playerId, startingPrice, callback](const auto& response) {
        if (StatusOf(response) == SellPlayerStatus::SELL_PLAYER_OK) {
          // Success without a player leaves squad and lists alone and is logged. The callback
          // still gets SELL_PLAYER_OK, since it reports the server's status and not what was done
          // here.
          if (response->player) {
            // Squad and both lists change before listeners are told, so they don't see the player
            // on sale in one place and as a failed sale in another.
            SquadModel::Instance().MarkPlayerAsBeingSold(playerId, startingPrice);
            auctionsData->RemoveFailedToSellPlayer(playerId);  // this is another try
            auctionsData->sellingPlayers.push_back(
                std::make_shared<SellingPlayerInformationWrapper>(*response->player));
            DispatchModelUpdated();
          } else {
            core::QvLog::Error("No player in SellPlayerResponse id=" + playerId, "Models");
          }
        }
        End(callback, StatusOf(response));
      });
}

// There is no status to look at: any answer counts as claimed. The player leaves the sold list
// together with the wallet's update, so listeners see both at once.
void AuctionsModel::ClaimSoldPlayer(const std::string& playerId, base::Callback<void(bool)> callback) {
  communication::Handlers::ClaimSoldPlayer.Send({.playerId = playerId},
                                                [this, playerId, callback](const auto& response) {
                                                  if (response) {
                                                    UpdateWallet(response->wallet);
                                                    auctionsData->RemoveSoldPlayer(playerId);
                                                    DispatchModelUpdated();
                                                  }
                                                  End(callback, response != nullptr);
                                                });
}

// Sends the same request as ClaimSoldPlayer, but takes the player from the failed sales and leaves
// the wallet alone. The server gets nothing but the id, so the difference lies in what happens
// here.
void AuctionsModel::MarkFailedToSellPlayer(const std::string& playerId, base::Callback<void(bool)> callback) {
  communication::Handlers::ClaimSoldPlayer.Send({.playerId = playerId},
                                                [this, playerId, callback](const auto& response) {
                                                  if (response) {
                                                    auctionsData->RemoveFailedToSellPlayer(playerId);
                                                    DispatchModelUpdated();
                                                  }
                                                  End(callback, response != nullptr);
                                                });
}

// Loads a list like GetAuctions, but has the best buffed player put first and remembers one player
// for the bids to come.
void AuctionsModel::GetAuctionsTransferCenterTutorial(int32_t playerIndex) {
  StartLoading();
  communication::Handlers::GetTransfersInTransferCenterTutorial.Send({}, [this, playerIndex](const auto& response) {
    isLoading = false;
    if (response) {
      auctionsData = std::make_shared<AuctionsDataWrapper>(*response, true);
      // The index counts in the server's order, not in that of the wrapped list. With 5 players 0
      // to 4 are valid; -1 or 5 keeps whatever tutorial player was there before.
      if (playerIndex >= 0 && playerIndex < std::ssize(response->players))
        tutorialAuctionPlayer = response->players[size_t(playerIndex)];
    }
    DispatchModelUpdated();
  });
}

std::shared_ptr<Communication::AuctionUser> AuctionsModel::AuctionUser() {
  const UserDataWrapper& user = base::Deref(UserModel::Instance().Data());
  return New<Communication::AuctionUser>(
      {.userInfo = New<Communication::UserInfo>({.userId = user.userId, .name = user.userName}),
       .clubInfo = user.clubData.ToProto()});
}

// Plays a bid without the server. With a next offer of 3 hard and 100 soft currency, the user bids
// just that, and the next offer becomes 4 and 200. The tutorial player and his auction state must
// be there already.
void AuctionsModel::ManualBidOnTransferCenterTutorial() {
  AuctionState& state = base::Deref(base::Deref(tutorialAuctionPlayer).auctionState);
  const auto offer = state.nextOffer ? state.nextOffer : New<AuctionOffer>();
  state.bids.push_back(New<AuctionBid>({.bidder = AuctionUser(), .offer = offer}));
  // A new offer, not a change to the old one: the bid just added shares the old one and would
  // otherwise rise with it.
  state.nextOffer =
      New<AuctionOffer>({.hardCurrency = offer->hardCurrency + 1, .softCurrency = offer->softCurrency * 2});
  ++state.serialId;
  auctionsData->UpdateAuctionState(state, true);
  DispatchModelUpdated();
}

void AuctionsModel::FinishTransferCenterTutorial() {
  // Sends the player with the bids made on this device. The list is fetched again whatever the
  // answer, even if none comes.
  communication::Handlers::FinishTransferCenterTutorial.Send({.player = tutorialAuctionPlayer},
                                                             [this](const auto&) { GetAuctions(); });  // without him
}

// Drops what an earlier login left, the tutorial player included. HasList is false from here until
// a transfer list arrives.
void AuctionsModel::InitializeWithLoginResponse(const LoginResponse& loginResponse) {
  tutorialAuctionPlayer = nullptr;
  isLoading = false;
  auctionsData = std::make_shared<AuctionsDataWrapper>(loginResponse);
  DispatchModelUpdated();
}

void AuctionsModel::Subscribe() {
  Hear(communication::Handlers::PlayerSaleFinished, &AuctionsModel::OnPlayerSaleFinished);
  Hear(communication::Handlers::AuctionStateBroadcast, &AuctionsModel::OnAuctionState);
  Hear(communication::Handlers::SeasonInfoBroadcast, &AuctionsModel::OnSeason);
}

void AuctionsModel::OnAuctionState(const std::shared_ptr<AuctionStateBroadcast>& push) {
  // Until the tutorial is finished its list is managed on this device, so pushed states are
  // dropped whole, with their wallet.
  if (!TutorialModel::Instance().IsFinished(TutorialType::TransferCenter)) return;
  if (!push || !push->auctionState) return;
  const int64_t auctionId = push->auctionState->auctionId;
  // Fetched ahead of the update, because the popup below depends on the auction having been active
  // until now.
  const auto before = auctionsData->GetAuctionState(auctionId);
  auctionsData->UpdateAuctionState(*push->auctionState, false);
  UpdateWallet(push->wallet);
  DispatchModelUpdated();

  const auto player = auctionsData->GetAuctionPlayer(auctionId);
  // An auction that was unknown or already over brings no popup, so a repeated push doesn't
  // celebrate twice.
  if (!before || !before->IsActive() || !player) return;
  // Of the auctions that have just ended, those that somebody else won are passed over.
  if (!player->auctionState->IsFinished() || !player->auctionState->UserIsWinning()) return;
  ui::PopupController::Instance().ShowPopup(std::make_shared<PlayerBoughtCelebrationPopupData>(player));
}

// It makes others better than the last one did.
void AuctionsModel::OnSeason(const std::shared_ptr<SeasonInformation>&) {
  // Before the first list there is nothing to renew, and during the tutorial a new list would
  // replace the one being played.
  if (auctionsData->HasList() && TutorialModel::Instance().IsFinished(TutorialType::TransferCenter)) GetAuctions();
}

void AuctionsModel::OnPlayerSaleFinished(const std::shared_ptr<PlayerSaleFinished>& push) {
  // Both the push and its player may be missing; the list then stays unchanged and listeners
  // aren't told.
  if (!push || !push->player) return core::QvLog::Error("No Player in PlayerSaleFinishedBroadcast", "Models");
  auctionsData->UpdateSellingPlayerInfo(*push->player);
  DispatchModelUpdated();
}

}  // namespace model
