/*
 * Places the bid that an auction asks for next and tells the user when it was turned down.
 * PlaceBid takes the offer from the auction, asks first if the user already leads, and hands it to
 * Send. The answer comes back through the spinner to Explain, which turns a refusal into a toast
 * or a popup about the missing currency.
 */
#include "screens/transfers/Bidding.h"

#include "content/text/QvLocalization.h"
#include "core/Alerts.h"
#include "core/QvLog.h"
#include "model/market/AuctionsModel.h"
#include "model/wallet/WalletModel.h"
#include "screens/kit/SpinnerControl.h"
#include "screens/popups/NotEnoughGemsPopup.h"
#include "ui/overlays/Toaster.h"
#include "ui/tree/Application.h"

namespace screens {
namespace {

using Communication::AuctionBidResult;
using Communication::CurrencyType;
using content::QvLocalization;

void Explain(AuctionBidResult result, const model::AuctionOfferWrapper& cost) {
  using enum AuctionBidResult;
  ui::Application* app = ui::Application::CurrentApp();
  if (!app) return;
  auto& wallet = model::WalletModel::Instance();
  switch (result) {
    case BID_WRONG_AUCTION: return app->Toaster().ShowLocalized("AuctionBidResult_BidWrongAuction");
    case BID_AUCTION_CHANGED: return app->Toaster().ShowLocalized("AuctionBidResult_BidAuctionChanged");
    case BID_NOT_ENOUGH_HARD_CURRENCY:
      return void(app->Popups().Open<NotEnoughGemsPopup>(CurrencyType::Hard, false, cost.tokens));
    case BID_NOT_ENOUGH_SOFT_CURRENCY:
      return void(app->Popups().Open<NotEnoughGemsPopup>(CurrencyType::Soft, false, cost.money));
    case BID_NOT_ENOUGH_CURRENCY:
      app->Popups().Open<NotEnoughGemsPopup>(CurrencyType::Hard);
      // The answer doesn't say which currency fell short, so the popup opens without an amount. If
      // the wallet covers both parts of the cost, the two sides disagree, and that is logged.
      if (wallet.CanAfford(CurrencyType::Hard, cost.tokens, true) &&
          wallet.CanAfford(CurrencyType::Soft, cost.money, true))
        core::QvLog::Error("Currency mismatch on client and server!", "UI");
      return;
    case BID_SUCCESS:
    case BID_CURRENCY_RESERVED: return;
  }
}

// What he needs for it besides the highest bid, if that is his own: it comes back.
model::AuctionOfferWrapper CostOf(int64_t auctionId, model::AuctionOfferWrapper offer) {
  const auto auction = model::AuctionsModel::Instance().AuctionsData()->GetAuctionState(auctionId);
  if (!auction || !auction->UserIsWinning() || !auction->bids[0].offer) return offer;
  // With a leading bid of 500 and a next offer of 600, only 100 more is needed. Tokens are reduced
  // in the same way.
  offer.tokens -= auction->bids[0].offer->tokens;
  offer.money -= auction->bids[0].offer->money;
  return offer;
}

void Send(int64_t auctionId, const model::AuctionOfferWrapper& offer) {
  // Captures copies of the id and the offer, as the answer arrives after Send has returned. The
  // cost is worked out only then, from the auction's state at that time.
  const base::Callback<void(AuctionBidResult)> explain = [=](AuctionBidResult result) {
    Explain(result, CostOf(auctionId, offer));
  };
  model::AuctionsModel::Instance().BidOnAuction(auctionId, offer, SpinnerControl::Until(explain));
}

}  // namespace

void PlaceBid(const model::AuctionStateWrapper& auction) {
  if (!auction.nextOffer) return;  // nobody can bid any more
  // Copied, so that a confirmed bid is the one that was asked for at the tap.
  const model::AuctionOfferWrapper offer = *auction.nextOffer;
  if (!auction.UserIsWinning()) return Send(auction.auctionId, offer);
  // A second tap would cost him money for nothing.
  core::PopupManager::OpenYesNoAlert(QvLocalization::Get("YesNoPopup_TitleLabel"),
                                     QvLocalization::Get("AuctionBid_AlreadyLeading"),
                                     [auctionId = auction.auctionId, offer](bool isSure) {
                                       if (isSure) Send(auctionId, offer);
                                     });
}

}  // namespace screens
