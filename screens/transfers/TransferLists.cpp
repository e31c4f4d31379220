/*
 * Cuts the market data into the lists from which the user buys. The base class takes each change
 * of data and asks the virtual Players for the part to show, so a new kind of list mainly has to
 * choose its players. Lists that run out together with the market also start the countdown in
 * their header.
 */
#include "screens/transfers/TransferLists.h"

#include "screens/transfers/SampleMarket.h"

namespace screens {

using model::AuctionsDataWrapper;

void TransferListControl::Describe(base::Description<TransferListControl>& type) {
  using Self = TransferListControl;
  type.Name("TransferListControl").Base<DataControl>();
  ui::SkinParts<&Self::header, &Self::playersList>(type);
}

void TransferListControl::OnStartInIsolationMode() {
  DataControl::OnStartInIsolationMode();
  if (!Data()) SetData(SampleMarket());
}

void TransferListControl::OnDataChanged() {
  DataControl::OnDataChanged();
  // A new data list is built at every change, so a change made within the market shows only after
  // the data is set or refreshed.
  playersList->SetDataProvider(Players(ui::GetData<AuctionsDataWrapper>(Data())));
}

void AuctionPlayerListControl::Describe(base::Description<AuctionPlayerListControl>& type) {
  type.Name("AuctionPlayerListControl").Base<TransferListControl>();
}

void AuctionPlayerListControl::OnDataChanged() {
  TransferListControl::OnDataChanged();
  // The base call fills the list first; the header then counts to the end of the whole market, not
  // of a single auction.
  Header().CountDownTo(ui::GetData<AuctionsDataWrapper>(Data()).ExpirationTime());
}

std::shared_ptr<ui::DataList> AuctionPlayerListControl::Players(const AuctionsDataWrapper& market) const {
  return ui::MakeDataList(market.auctionPlayers);
}

void AuctionShortListControl::Describe(base::Description<AuctionShortListControl>& type) {
  type.Name("AuctionShortListControl").Base<TransferListControl>();
}

std::shared_ptr<ui::DataList> AuctionShortListControl::Players(const AuctionsDataWrapper& market) const {
  return ui::MakeDataList(market.myBiddedPlayers);
}

void ScoutPlayerListControl::Describe(base::Description<ScoutPlayerListControl>& type) {
  type.Name("ScoutPlayerListControl").Base<TransferListControl>();
}

void ScoutPlayerListControl::OnDataChanged() {
  TransferListControl::OnDataChanged();
  Header().CountDownTo(ui::GetData<AuctionsDataWrapper>(Data()).ExpirationTime());
}

std::shared_ptr<ui::DataList> ScoutPlayerListControl::Players(const AuctionsDataWrapper& market) const {
  // This is a copy, because erasing from the market's own list would take bought players away from
  // its other readers. With three scouted players of whom one is bought, two are listed, and
  // GetPlayerCard counts only those two.
  auto onOffer = market.scoutPlayers;
  std::erase_if(onOffer, [](const auto& player) { return player->isBought; });
  return ui::MakeDataList(onOffer);
}

}  // namespace screens
