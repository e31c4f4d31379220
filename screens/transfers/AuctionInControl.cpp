/*
 * Hands the market data of AuctionsModel to the three lists of the buying page, and takes the
 * user's own bids out of the layout while he has none.
 */
#include "screens/transfers/AuctionInControl.h"

#include "model/market/AuctionsModel.h"

namespace screens {

void AuctionInControl::Describe(base::Description<AuctionInControl>& type) {
  using Self = AuctionInControl;
  type.Name("AuctionInControl").Base<Control>();
  ui::SkinParts<&Self::shortList, &Self::transferList, &Self::scoutPlayerListControl>(type);
}

// Only here does the page fill itself; otherwise whoever holds it calls RefreshData.
void AuctionInControl::OnStartInIsolationMode() {
  Control::OnStartInIsolationMode();
  RefreshData();
}

void AuctionInControl::RefreshData() {
  const auto market = model::AuctionsModel::Instance().AuctionsData();
  transferList->SetData(market);
  shortList->SetData(market);
  shortList->SetVisibleAndIncludeInLayout(!market->myBiddedPlayers.empty());
  scoutPlayerListControl->SetData(market);
}

}  // namespace screens
