/*
 * Shows one auction live and lets the user bid in it. ShowAuction stores the auction, subscribes
 * to its changes and draws it; from then on model updates and a timer that ticks each second lead
 * back to RefreshAuctionState, for bids and result, and RefreshTime, for the clock. While the user
 * is learning to bid, a lesson takes over the button instead, and neither timer nor model updates
 * are connected. OnDestroy ends the subscription.
 */
#include "screens/transfers/AuctionInfoPopup.h"

#include "content/text/QvLocalization.h"
#include "core/QvLog.h"
#include "model/market/AuctionsModel.h"
#include "screens/kit/Countdown.h"
#include "screens/kit/PriceText.h"
#include "screens/transfers/BidderListItem.h"
#include "screens/transfers/Bidding.h"
#include "screens/transfers/SampleMarket.h"
#include "screens/transfers/TransferCenterTutorial.h"
#include "screens/tutorials/ScreenLessons.h"

namespace screens {
namespace {

using Communication::AuctionStatus;
using content::QvLocalization;
using model::AuctionsModel;

// Both are needed: the status can still be active when the time is up, and an auction can be
// cancelled while time is left.
bool IsOpen(const model::AuctionStateWrapper& auction) {
  return auction.IsActive() && auction.ExpirationTime() > core::QvTime::UtcNow();
}

}  // namespace

void AuctionInfoPopup::Describe(base::Description<AuctionInfoPopup>& type) {
  using Self = AuctionInfoPopup;
  type.Name("AuctionInfoPopup").Base<TellmarBlurFullscreenPopup>();
  type.Field<&Self::GoodColor>("GoodColor").Field<&Self::BadColor>("BadColor").Field<&Self::InfoColor>("InfoColor");
  ui::SkinParts<&Self::playerDetailControl, &Self::compareButton, &Self::bidButton, &Self::centerGroup,
                &Self::nextOfferGroup, &Self::statusLabel, &Self::noBiddersList, &Self::nextOfferLabel,
                &Self::resultLabel, &Self::biddersList, &Self::comparePlayerControl>(type);
}

void AuctionInfoPopup::OnConstructed() {
  TellmarBlurFullscreenPopup::OnConstructed();
  SafeSubscribe(compareButton->Click(), {this, &AuctionInfoPopup::OnCompareButtonClick});
  SafeSubscribe(Content().KeyDown(), {comparePlayerControl.get(), &ComparePlayerControl::OnBackKey});
}

// The parts have to be set up first, since ShowAuction writes into them at once.
void AuctionInfoPopup::OnConstructed(const Player& player) {
  OnConstructed();
  ShowAuction(player);
}

void AuctionInfoPopup::OnStartInIsolationMode() {
  TellmarBlurFullscreenPopup::OnStartInIsolationMode();
  while (comparePlayerControl->GoBack()) continue;  // it shows itself there, too
  if (!auction) ShowAuction(Sample(SampleMarket()->myBiddedPlayers));
}

void AuctionInfoPopup::ShowAuction(const Player& player) {
  auction = player;
  playerDetailControl->SetData(player->playerData);
  // OnDestroy takes this back with the same id, so the two calls must stay in balance.
  AuctionsModel::Instance().ChangeSubscription(player->auctionState->auctionId, true);
  RefreshAuctionState();
  RefreshTime();
}

void AuctionInfoPopup::OnStartInRuntime() {
  TellmarBlurFullscreenPopup::OnStartInRuntime();
  // The return skips the subscriptions below, so clicks in a lesson don't reach OnBidButtonClick.
  // The close button is locked because the lesson gets Close as a callback and ends the popup
  // itself. If no lesson can be attached, the popup works as usual.
  if (IsLearningToBid()) {
    if (ITransferCenterTutorial* lesson = AttachLesson<ITransferCenterTutorial>(*this)) {
      CloseButton().SetClickable(false);
      return lesson->SetupForBid(*bidButton, *statusLabel, *centerGroup, {this, &AuctionInfoPopup::RefreshAuctionState},
                                 {static_cast<DisplayableControl*>(this), &DisplayableControl::Close});
    }
  }
  SafeSubscribe(bidButton->Click(), {this, &AuctionInfoPopup::OnBidButtonClick});
  SafeSubscribe(AuctionsModel::Instance().ModelUpdated, {this, &AuctionInfoPopup::OnAuctionModelUpdated});
  StartRepeatingTimer(1, {this, &AuctionInfoPopup::RefreshTime});
}

void AuctionInfoPopup::OnDestroy() {
  TellmarBlurFullscreenPopup::OnDestroy();
  // A popup that was never given an auction has no subscription to end.
  if (auction) AuctionsModel::Instance().ChangeSubscription(auction->auctionState->auctionId, false);
}

void AuctionInfoPopup::RefreshAuctionState() {
  const model::AuctionStateWrapper& state = *auction->auctionState;
  if (const auto& next = state.nextOffer) {
    const std::string money = PriceText(Communication::CurrencyType::Soft, next->money, 100);
    const std::string tokens = PriceText(Communication::CurrencyType::Hard, next->tokens, 100);
    nextOfferLabel->SetText(next->tokens > 0 ? money + "  " + tokens : money);
  }
  biddersList->SetDataProvider(ui::MakeDataList(state.bids));
  noBiddersList->SetVisible(state.bids.empty());
  if (!state.bids.empty()) {
    // Compared before previousBestBid is overwritten, and after the list has its new data, so that
    // row 0 is the new leader. On the first call there is no previous bid, so opening the popup
    // doesn't bounce; when 600 later replaces 500 at the top, it does.
    const bool isNew = previousBestBid && !previousBestBid->IsSameOffer(state.bids.front());
    auto* row = dynamic_cast<BidderListItem*>(biddersList->GetListItem(0));
    if (isNew && row) row->DoBounce();
    previousBestBid = state.bids.front();
  }

  // In a lesson one can bid whatever the state says. Otherwise the auction must be open and have a
  // next offer; the result takes the place of the button and the price.
  const bool canBid = IsLearningToBid() || (IsOpen(state) && state.nextOffer);
  bidButton->SetVisibleAndIncludeInLayout(canBid);
  nextOfferGroup->SetVisibleAndIncludeInLayout(canBid);
  resultLabel->SetVisibleAndIncludeInLayout(!canBid);
  if (canBid) return;
  // Comes before the check for winning, or the highest bidder of a cancelled auction would read
  // that he has won.
  if (state.status == AuctionStatus::AUCTION_CANCELLED)
    return ShowResult("AuctionInfoPopup_CanceledAuction", InfoColor);
  if (state.UserIsWinning()) return ShowResult("AuctionInfoPopup_WonAuction", GoodColor);
  ShowResult("AuctionInfoPopup_LostAuction", BadColor);
}

void AuctionInfoPopup::ShowResult(const char* key, ui::UiColor color) {
  resultLabel->SetText(QvLocalization::Get(key));
  resultLabel->SetColor(color);
}

// Once the time is up the highest bid decides; the server says so a little later.
void AuctionInfoPopup::RefreshTime() {
  const model::AuctionStateWrapper& state = *auction->auctionState;
  if (IsOpen(state))
    return statusLabel->SetText(
        QvLocalization::Get("AuctionInfoPopup_TimerLabel", "<b>" + TimeLeft(state.ExpirationTime()) + "</b>"));
  statusLabel->SetText(QvLocalization::Get("AuctionInfoPopup_EndLabel"));
  // A visible button means that the result isn't shown yet. RefreshAuctionState then hides it, so
  // later ticks don't draw the result again.
  if (bidButton->Visible()) RefreshAuctionState();
}

// Auctions that are over leave the server's list; their result stays here until the user has seen it.
void AuctionInfoPopup::OnAuctionModelUpdated() {
  // Nothing is concluded from data that is still loading, as a missing auction could close the
  // popup below.
  if (AuctionsModel::Instance().IsLoading()) return;
  const int64_t auctionId = auction->auctionState->auctionId;
  const auto state = AuctionsModel::Instance().AuctionsData()->GetAuctionState(auctionId);
  if (!state && !IsOpen(*auction->auctionState)) return;
  // Missing although time is left: there is no result to show, so the popup can't stay.
  if (!state) {
    core::QvLog::Error("AUCTION STATE FOR " + std::to_string(auctionId) + " IS NULL!", "UI");
    return Close();
  }
  // Updates the wrapper in place; it is the same object that the opener passed in.
  auction->UpdateAuctionStateWrapper(state);
  RefreshAuctionState();
  RefreshTime();
}

void AuctionInfoPopup::OnBidButtonClick() { PlaceBid(*auction->auctionState); }

}  // namespace screens
