#include "model/popups/PopupFor.h"
#include "screens/transfers/AuctionInfoPopup.h"
#include "screens/transfers/AuctionShortlistPlayerCard.h"
#include "screens/transfers/BidderListItem.h"
#include "screens/transfers/BuyingPlayerPopup.h"
#include "screens/transfers/FastSellPlayerPopup.h"
#include "screens/transfers/PlayerBoughtCelebrationPopup.h"
#include "screens/transfers/SellPlayerInfoControl.h"
#include "screens/transfers/SellPlayerPopup.h"
#include "screens/transfers/SellingPlayerCard.h"
#include "screens/transfers/SellingPlayerInfoPopup.h"
#include "screens/transfers/SoldPlayerClaimPopup.h"
#include "screens/transfers/TransferCards.h"
#include "screens/transfers/TransferCenterSubscreen.h"
#include "ui/tree/Application.h"

namespace screens {

void RegisterTransfersTypes() {
  base::RegisterTypes<AuctionInControl>();
  base::RegisterTypes<AuctionInfoPopup>();
  base::RegisterTypes<AuctionOutControl>();
  base::RegisterTypes<AuctionPlayerCard>();
  base::RegisterTypes<AuctionPlayerListControl>();
  base::RegisterTypes<AuctionShortListControl>();
  base::RegisterTypes<AuctionShortlistPlayerCard>();
  base::RegisterTypes<BidderListItem>();
  base::RegisterTypes<BuyingPlayerPopup>();
  base::RegisterTypes<FastSellPlayerPopup>();
  base::RegisterTypes<PlayerBoughtCelebrationPopup>();
  base::RegisterTypes<ScoutPlayerCard>();
  base::RegisterTypes<ScoutPlayerListControl>();
  base::RegisterTypes<SectionHeader>();
  base::RegisterTypes<SellPlayerControl>();
  base::RegisterTypes<SellPlayerInfoControl>();
  base::RegisterTypes<SellPlayerPopup>();
  base::RegisterTypes<SellPlayerSlider>();
  base::RegisterTypes<SellingPlayerCard>();
  base::RegisterTypes<SellingPlayerInfoPopup>();
  base::RegisterTypes<SoldPlayerClaimPopup>();
  base::RegisterTypes<TransferCenterSubscreen>();
  base::RegisterTypes<TransferListControl>();
  base::RegisterTypes<TransferPlayerCard>();
  base::RegisterTypes<TransferPrice>();
  using Bought = model::PlayerBoughtCelebrationPopupData;
  model::SetPopupFor<Bought>([](const Bought& bought) {
    if (ui::Application* app = ui::Application::CurrentApp()) app->Popups().Open<PlayerBoughtCelebrationPopup>(bought);
  });
}

}  // namespace screens
