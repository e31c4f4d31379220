/*
 * Tells the user what a sold player has brought in, and claims the money where that is still to be
 * done. Both kinds of sale share ShowSale and differ in playerToClaim, which only an auction sets.
 * The claim button reads that id to decide whether to ask the model or just to close.
 */
#include "screens/transfers/SoldPlayerClaimPopup.h"

#include "model/market/AuctionsModel.h"
#include "model/popups/IMatchProgress.h"
#include "model/squad/SquadModel.h"
#include "model/wallet/Currencies.h"
#include "screens/kit/SpinnerControl.h"
#include "screens/preview/Sample.h"
#include "ui/tree/Application.h"

namespace screens {

void SoldPlayerClaimPopup::Describe(base::Description<SoldPlayerClaimPopup>& type) {
  using Self = SoldPlayerClaimPopup;
  type.Name("SoldPlayerClaimPopup").Base<TellmarBlurFullscreenPopup>();
  ui::SkinParts<&Self::playerDetailControl, &Self::moneyLabel, &Self::claimButton>(type);
}

void SoldPlayerClaimPopup::OnConstructed() {
  TellmarBlurFullscreenPopup::OnConstructed();
  SafeSubscribe(claimButton->Click(), {this, &SoldPlayerClaimPopup::OnClaimClicked});
}

void SoldPlayerClaimPopup::OnConstructed(const AuctionSale& sale) {
  OnConstructed();
  ShowSale(sale->playerData, sale->soldPrice);
  playerToClaim = sale->PlayerId();
}

void SoldPlayerClaimPopup::OnConstructed(const Player& soldAtOnce) {
  OnConstructed();
  // The id stays empty here, so the button closes the popup without a claim.
  ShowSale(soldAtOnce, soldAtOnce->sellImmediatelyPrice);
}

void SoldPlayerClaimPopup::OnStartInIsolationMode() {
  TellmarBlurFullscreenPopup::OnStartInIsolationMode();
  // An empty money label shows that no sale was passed in, and only then is a sample needed.
  if (!moneyLabel->Text().empty()) return;
  if (const auto player = Sample(model::SquadModel::Instance().AllPlayers()))
    ShowSale(player, player->sellImmediatelyPrice);
}

void SoldPlayerClaimPopup::ShowSale(const Player& player, int64_t price) {
  playerDetailControl->SetData(player);
  moneyLabel->SetText(model::CurrencyTypeExtensions::ToFormattedCurrency(price));
}

void SoldPlayerClaimPopup::OnClaimClicked() {
  if (playerToClaim.empty()) return Close();
  // The answer may come after the popup has gone. The lambda holds a bare this, so it is tied to a
  // weak reference. After a refused claim the popup stays open and the button can be pressed
  // again.
  const auto onAnswer = base::WhileAlive<bool>(ui::Weak(this), [this](bool isClaimed) {
    if (isClaimed) Close();
  });
  model::AuctionsModel::Instance().ClaimSoldPlayer(playerToClaim, SpinnerControl::Until(onAnswer));
}

void SoldPlayerClaimPopupData::Show() {
  ui::PopupHolder& popups = ui::Application::CurrentApp()->Popups();
  // The type of the pointer picks the OnConstructed overload, and with it whether a claim follows.
  if (auctionSale)
    popups.Open<SoldPlayerClaimPopup>(auctionSale);
  else
    popups.Open<SoldPlayerClaimPopup>(soldAtOnce);
}

bool SoldPlayerClaimPopupData::ShouldShow() const { return !model::IsMatchInProgress(); }

}  // namespace screens
