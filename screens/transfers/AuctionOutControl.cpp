/*
 * Fills the selling page from the market data. RefreshData puts sold and unsold players into one
 * list of results and running sales into another, and shows a separate group if there is nothing
 * in either. The sell button and the cards of the second list both lead to the popup for selling a
 * player.
 */
#include "screens/transfers/AuctionOutControl.h"

#include "model/market/AuctionsModel.h"
#include "model/squad/SquadModel.h"
#include "screens/transfers/FastSellPlayerPopup.h"
#include "screens/transfers/SellingPlayerCard.h"
#include "ui/tree/Application.h"

namespace screens {

void AuctionOutControl::Describe(base::Description<AuctionOutControl>& type) {
  using Self = AuctionOutControl;
  type.Name("AuctionOutControl").Base<Control>();
  ui::SkinParts<&Self::allLists, &Self::auctionedGroup, &Self::noAuctionGroup, &Self::sellButton, &Self::auctionedList,
                &Self::auctionInProgressList>(type);
}

void AuctionOutControl::OnConstructed() {
  Control::OnConstructed();
  SafeSubscribe(sellButton->Click(), {this, &AuctionOutControl::OnSellButtonClick});
  // The click comes from a card inside the list but is caught at the list, so cards needn't be
  // connected one by one.
  SafeSubscribe({*auctionInProgressList, SellingPlayerCard::SellPlayerCardClicked},
                {this, &AuctionOutControl::OnSellButtonClick});
}

void AuctionOutControl::OnStartInRuntime() {
  Control::OnStartInRuntime();
  // Cards of players who are still in the squad show their present rating, so a change of the
  // squad concerns this page.
  SafeSubscribe(model::SquadModel::Instance().ModelUpdated, {this, &AuctionOutControl::RefreshData});
}

void AuctionOutControl::OnStartInIsolationMode() {
  Control::OnStartInIsolationMode();
  RefreshData();
}

void AuctionOutControl::RefreshData() {
  const auto market = model::AuctionsModel::Instance().AuctionsData();
  const auto ended = ui::MakeDataList(market->soldPlayers);
  // Sold players come first, then those who found no buyer.
  ended->insert(ended->end(), market->failedToSellPlayers.begin(), market->failedToSellPlayers.end());
  auctionedList->SetDataProvider(ended);
  auctionedGroup->SetVisibleAndIncludeInLayout(!ended->empty());

  const auto onAuction = ui::MakeDataList(market->sellingPlayers);
  onAuction->insert(onAuction->begin(), base::Value());  // the card that sells another one
  auctionInProgressList->SetDataProvider(onAuction);

  // Asks the market and not onAuction, which holds at least the empty entry added above and so is
  // never empty.
  const bool isEmpty = ended->empty() && market->sellingPlayers.empty();
  allLists->SetVisibleAndIncludeInLayout(!isEmpty);
  noAuctionGroup->SetVisibleAndIncludeInLayout(isEmpty);
}

void AuctionOutControl::OnSellButtonClick() { App()->Popups().Open<FastSellPlayerPopup>(); }

}  // namespace screens
