/*
 * Shows one sale in the state that its auction has reached, or an offer to sell somebody when
 * there is no data. OnDataChanged derives the whole look from the data and its status. A click
 * reads the same status again to choose what opens, so the two methods have to agree on what each
 * status means.
 */
#include "screens/transfers/SellingPlayerCard.h"

#include "content/text/QvLocalization.h"
#include "model/squad/PlayerDataWrapper.h"
#include "screens/transfers/SampleMarket.h"
#include "screens/transfers/SellPlayerPopup.h"
#include "screens/transfers/SellingPlayerInfoPopup.h"
#include "screens/transfers/SoldPlayerClaimPopup.h"
#include "ui/tree/Application.h"

namespace screens {

using enum Communication::SellingPlayerCurrentStatus;

constinit const ui::EventType SellingPlayerCard::SellPlayerCardClicked("SellPlayerCardClicked", true);

void SellingPlayerCard::Describe(base::Description<SellingPlayerCard>& type) {
  using Self = SellingPlayerCard;
  type.Name("SellingPlayerCard").Base<ListItem>();
  type.Field<&Self::SoldFontColor>("SoldFontColor").Field<&Self::FailedFontColor>("FailedFontColor");
  ui::SkinParts<&Self::background, &Self::infoGroup, &Self::sellButton, &Self::playerCard, &Self::price,
                &Self::statusLabel, &Self::claimButton, &Self::cancelButton>(type);
}

void SellingPlayerCard::OnConstructed() {
  ListItem::OnConstructed();
  Click() += {this, &SellingPlayerCard::OnClick};
}

void SellingPlayerCard::OnStartInIsolationMode() {
  ListItem::OnStartInIsolationMode();
  // A card within a list keeps the data it has; only one that stands alone takes a sample.
  if (List()) return;
  const auto market = SampleMarket();
  // This is a copy, so appending the sold and the failed sales leaves the market's own list as it
  // was.
  std::vector<Sale> sales = market->sellingPlayers;
  sales.insert(sales.end(), market->soldPlayers.begin(), market->soldPlayers.end());
  sales.insert(sales.end(), market->failedToSellPlayers.begin(), market->failedToSellPlayers.end());
  SetData(Sample(sales));
}

void SellingPlayerCard::OnDataChanged() {
  ListItem::OnDataChanged();
  infoGroup->SetVisible(bool(Data()));
  sellButton->SetVisible(!Data());
  // Both buttons are hidden before the early return. Otherwise a card that showed a result and
  // then lost its data would keep its button.
  claimButton->SetVisible(false);
  cancelButton->SetVisible(false);
  if (!Data()) return;

  const auto& sale = ui::GetData<model::SellingPlayerInformationWrapper>(Data());
  const auto status = sale.playerCurrentStatus;
  const bool isSold = status == SELLING_PLAYER_SOLD, hasFailed = status == SELLING_PLAYER_FAILED;
  playerCard->SetData(sale.Player());
  price->Show(sale.startingPrice, 0);
  price->SetVisible(status == SELLING_PLAYER_ON_SALE);
  statusLabel->SetVisible(isSold || hasFailed);
  // A sale that still runs gets the text and colour of a failed one here, which nobody sees
  // because the label is hidden for it.
  statusLabel->SetText(content::QvLocalization::Get(isSold ? "SellingPlayerCard_Sold" : "SellingPlayerCard_Failed"));
  statusLabel->SetColor(isSold ? SoldFontColor : FailedFontColor);
  background->SetSource(isSold      ? "UI/Auctions/Graphic_RectangleBox_Green.png"
                        : hasFailed ? "UI/Auctions/Graphic_RectangleBox_Red.png"
                                    : "UI/Auctions/Graphic_RectangleBox.png");
  claimButton->SetVisible(isSold);
  cancelButton->SetVisible(hasFailed);
}

void SellingPlayerCard::OnClick() {
  // Without data there is no sale to open, so the card only reports the click and leaves the
  // choice of a player to whoever listens.
  if (!Data()) return Dispatch(SellPlayerCardClicked);
  auto& queue = ui::PopupController::Instance();
  const Sale& sale = Data().As<Sale>();
  switch (sale->playerCurrentStatus) {
    // The popups for a running and a sold auction go through the queue, where their ShouldShow
    // holds them back during a match. The one for a failed sale is opened directly and doesn't
    // wait.
    case SELLING_PLAYER_ON_SALE: return queue.ShowPopup(std::make_shared<SellingPlayerInfoPopupData>(sale));
    case SELLING_PLAYER_SOLD: return queue.ShowPopup(std::make_shared<SoldPlayerClaimPopupData>(sale));
    case SELLING_PLAYER_FAILED: return void(App()->Popups().Open<SellPlayerPopup>(sale));
    default: return;
  }
}

}  // namespace screens
