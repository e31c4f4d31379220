/*
 * Shows a scouted player with his price and buys him on request. ShowPlayer fills the popup and
 * starts the countdown, whose ticks close it once the offer has ended. A tap on buy checks the
 * wallet before it sends anything; the answer goes to OnAnswered, which doesn't need the popup,
 * and a success then closes the popup if it is still there.
 */
#include "screens/transfers/BuyingPlayerPopup.h"

#include "content/text/QvLocalization.h"
#include "core/QvLog.h"
#include "model/market/AuctionsModel.h"
#include "model/market/PlayerBoughtCelebrationPopupData.h"
#include "model/wallet/WalletModel.h"
#include "screens/kit/Countdown.h"
#include "screens/kit/PriceText.h"
#include "screens/kit/SpinnerControl.h"
#include "screens/transfers/SampleMarket.h"

namespace screens {
namespace {

using Communication::BuyScoutResult;
using Communication::CurrencyType;
using model::AuctionsModel;

// The wallet tells what is missing, tokens first.
bool CanAfford(const model::ScoutPriceWrapper& price) {
  auto& wallet = model::WalletModel::Instance();
  // If both currencies fall short, && stops at the tokens and the money isn't checked.
  return wallet.CanAfford(CurrencyType::Hard, price.hardCurrency, true) &&
         wallet.CanAfford(CurrencyType::Soft, price.softCurrency, true);
}

// The popup may be closed by now.
void OnAnswered(const BuyingPlayerPopup::Player& player, BuyScoutResult result) {
  switch (result) {
    case BuyScoutResult::SCOUT_BUY_SUCCESS:
      return ui::PopupController::Instance().ShowPopup(
          std::make_shared<model::PlayerBoughtCelebrationPopupData>(player));
    // The purchase has already failed here. The wallet is asked again only so that it tells what
    // is missing, hence the dropped result.
    case BuyScoutResult::SCOUT_NOT_ENOUGH_CURRENCY: return void(CanAfford(player->scoutPrice));
    case BuyScoutResult::SCOUT_BUY_INVALID:
    case BuyScoutResult::SCOUT_CURRENCY_RESERVED:
      return core::QvLog::Error(base::ToText(result) + " " + std::to_string(player->scoutId), "UI");
  }
}

}  // namespace

void BuyingPlayerPopup::Describe(base::Description<BuyingPlayerPopup>& type) {
  using Self = BuyingPlayerPopup;
  type.Name("BuyingPlayerPopup").Base<TellmarBlurFullscreenPopup>();
  ui::SkinParts<&Self::playerDetailControl, &Self::compareButton, &Self::buyButton, &Self::priceLabel,
                &Self::timeRemainingLabel, &Self::statusGroup, &Self::comparePlayerControl>(type);
}

void BuyingPlayerPopup::OnConstructed() {
  TellmarBlurFullscreenPopup::OnConstructed();
  SafeSubscribe(buyButton->Click(), {this, &BuyingPlayerPopup::OnBuyClicked});
  SafeSubscribe(compareButton->Click(), {this, &BuyingPlayerPopup::OnCompareClicked});
  SafeSubscribe(Content().KeyDown(), {comparePlayerControl.get(), &ComparePlayerControl::OnBackKey});
}

void BuyingPlayerPopup::OnConstructed(const Player& scouted) {
  // The plain overload comes first, as it sets up the base popup and the buttons before ShowPlayer
  // fills the parts.
  OnConstructed();
  ShowPlayer(scouted, AuctionsModel::Instance().AuctionsData()->ExpirationTime());
}

void BuyingPlayerPopup::OnStartInIsolationMode() {
  TellmarBlurFullscreenPopup::OnStartInIsolationMode();
  while (comparePlayerControl->GoBack()) continue;  // it shows itself there, too
  const auto market = SampleMarket();
  // A player who was passed in at construction stays; the sample only fills an empty popup.
  if (!player) ShowPlayer(Sample(market->scoutPlayers), market->ExpirationTime());
}

void BuyingPlayerPopup::ShowPlayer(const Player& scouted, base::DateTime end) {
  player = scouted;
  playerDetailControl->SetData(player->playerData);
  const auto& price = player->scoutPrice;
  const std::string money = PriceText(CurrencyType::Soft, price.softCurrency, 100);
  const std::string tokens = PriceText(CurrencyType::Hard, price.hardCurrency, 100);
  // Money is shown even when it is 0, tokens only when the price includes some.
  priceLabel->SetText(price.hardCurrency > 0 ? money + "   " + tokens : money);
  buyButton->SetVisibleAndIncludeInLayout(!player->isBought);
  timeRemainingLabel->SetVisible(!player->isBought);
  statusGroup->SetVisibleAndIncludeInLayout(player->isBought);
  // Must be set before RefreshTimeLeft runs, which closes the popup when this time has passed.
  expirationTime = end;
  StartRepeatingTimer(1, {this, &BuyingPlayerPopup::RefreshTimeLeft});
  // Fills the label right away instead of leaving that to the timer.
  RefreshTimeLeft();
}

void BuyingPlayerPopup::RefreshTimeLeft() {
  if (expirationTime < core::QvTime::UtcNow()) return Close();
  timeRemainingLabel->SetText(content::QvLocalization::Get("BuyingPlayerPopup_EndsIn", TimeLeft(expirationTime)));
}

void BuyingPlayerPopup::OnBuyClicked() {
  // When the wallet falls short, no request is sent.
  if (!CanAfford(player->scoutPrice)) return;
  // Owns the player but refers to the popup only weakly. If the user closes it while the request
  // runs, the celebration or the log entry still follows, and just the closing is skipped.
  const base::Callback<void(BuyScoutResult)> onAnswer = [player = player, weak = ui::Weak(this)](auto result) {
    OnAnswered(player, result);
    const auto popup = weak.lock();
    // Only a success closes the popup. After any other answer it stays open, and the user can try
    // again until the time is up.
    if (popup && result == BuyScoutResult::SCOUT_BUY_SUCCESS) popup->Close();
  };
  AuctionsModel::Instance().BuyScoutPlayer(player->scoutId, SpinnerControl::Until(onAnswer));
}

}  // namespace screens
