/*
 * Shows a running sale with its starting price and a countdown to its end. The popup data waits in
 * the queue and then opens the popup with its sale. From there ShowSale fills in what stays fixed,
 * while a repeating timer rewrites the time left from the stored end.
 */
#include "screens/transfers/SellingPlayerInfoPopup.h"

#include "content/text/QvLocalization.h"
#include "model/popups/IMatchProgress.h"
#include "model/squad/PlayerDataWrapper.h"
#include "model/wallet/Currencies.h"
#include "screens/kit/Countdown.h"
#include "screens/transfers/SampleMarket.h"
#include "ui/tree/Application.h"

namespace screens {

using content::QvLocalization;

void SellingPlayerInfoPopup::Describe(base::Description<SellingPlayerInfoPopup>& type) {
  using Self = SellingPlayerInfoPopup;
  type.Name("SellingPlayerInfoPopup").Base<TellmarBlurFullscreenPopup>();
  ui::SkinParts<&Self::playerDetailControl, &Self::timeRemainingLabel, &Self::moneyLabel>(type);
}

void SellingPlayerInfoPopup::OnConstructed() { TellmarBlurFullscreenPopup::OnConstructed(); }

void SellingPlayerInfoPopup::OnConstructed(const Sale& sale) {
  OnConstructed();
  ShowSale(sale);
}

void SellingPlayerInfoPopup::OnStartInIsolationMode() {
  TellmarBlurFullscreenPopup::OnStartInIsolationMode();
  // Zero ticks mean that no sale has been shown yet, so a sample doesn't replace a real one.
  if (expirationTime.ticks == 0) ShowSale(Sample(SampleMarket()->sellingPlayers));
}

void SellingPlayerInfoPopup::ShowSale(const Sale& sale) {
  playerDetailControl->SetData(sale->Player());
  moneyLabel->SetText(model::CurrencyTypeExtensions::ToFormattedCurrency(sale->startingPrice));
  // RefreshTimeLeft reads this field, so it has to be set before the first refresh. The direct
  // call below fills the label without waiting for the timer.
  expirationTime = sale->expirationTime;
  StartRepeatingTimer(1, {this, &SellingPlayerInfoPopup::RefreshTimeLeft});
  RefreshTimeLeft();
}

void SellingPlayerInfoPopup::RefreshTimeLeft() {
  // The exact moment of the end already counts as over. The popup then changes its text but stays
  // open.
  const bool isOver = expirationTime <= core::QvTime::UtcNow();
  timeRemainingLabel->SetText(isOver ? QvLocalization::Get("AuctionInfoPopup_EndLabel")
                                     : QvLocalization::Get("BuyingPlayerPopup_EndsIn", TimeLeft(expirationTime)));
}

void SellingPlayerInfoPopupData::Show() { ui::Application::CurrentApp()->Popups().Open<SellingPlayerInfoPopup>(sale); }

bool SellingPlayerInfoPopupData::ShouldShow() const { return !model::IsMatchInProgress(); }

}  // namespace screens
