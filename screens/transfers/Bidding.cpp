#include "screens/transfers/Bidding.h"

#include "core/QvLog.h"
#include "model/market/AuctionsModel.h"
#include "model/wallet/WalletModel.h"
#include "screens/popups/NotEnoughGemsPopup.h"
#include "ui/overlays/Toaster.h"
#include "ui/tree/Application.h"

namespace screens {
namespace {

using Communication::AuctionBidResult;
using Communication::CurrencyType;

void Explain(AuctionBidResult result, const model::AuctionOfferWrapper& offer) {
  using enum AuctionBidResult;
  ui::Application* app = ui::Application::CurrentApp();
  if (!app) return;
  auto& wallet = model::WalletModel::Instance();
  switch (result) {
    case BID_WRONG_AUCTION: return app->Toaster().ShowLocalized("AuctionBidResult_BidWrongAuction");
    case BID_AUCTION_CHANGED: return app->Toaster().ShowLocalized("AuctionBidResult_BidAuctionChanged");
    case BID_NOT_ENOUGH_HARD_CURRENCY: return void(app->Popups().Open<NotEnoughGemsPopup>(CurrencyType::Hard));
    case BID_NOT_ENOUGH_SOFT_CURRENCY: return void(app->Popups().Open<NotEnoughGemsPopup>(CurrencyType::Soft));
    case BID_NOT_ENOUGH_CURRENCY:
      app->Popups().Open<NotEnoughGemsPopup>(CurrencyType::Hard);
      if (wallet.CanAfford(CurrencyType::Hard, offer.tokens, true) &&
          wallet.CanAfford(CurrencyType::Soft, offer.money, true))
        core::QvLog::Error("Currency mismatch on client and server!", "UI");
      return;
    case BID_SUCCESS:
    case BID_CURRENCY_RESERVED: return;
  }
}

}  // namespace

void PlaceBid(const model::AuctionStateWrapper& auction, base::Callback<void()> onAnswer) {
  if (!auction.nextOffer) return onAnswer();  // nobody can bid any more
  model::AuctionsModel::Instance().BidOnAuction(
      auction.auctionId, *auction.nextOffer,
      [offer = *auction.nextOffer, onAnswer = std::move(onAnswer)](AuctionBidResult result) {
        onAnswer();
        Explain(result, offer);
      });
}

}  // namespace screens
