#pragma once

#include "model/market/AuctionPlayerWrapper.h"
#include "screens/cards/PlayerDetailControl.h"
#include "screens/players/ComparePlayerControl.h"
#include "screens/popups/TellmarBlurFullscreenPopup.h"
#include "ui/lists/ScrollList.h"

namespace screens {

// An auction as it goes on: who has bid how much, how long it lasts, and what the next bid costs. The auction needs a
// state.
class AuctionInfoPopup : public TellmarBlurFullscreenPopup {
 public:
  using Player = std::shared_ptr<model::AuctionPlayerWrapper>;

  static void Describe(base::Description<AuctionInfoPopup>& type);

  ui::UiColor GoodColor, BadColor, InfoColor;  // of the result

 protected:
  void OnConstructed();
  void OnConstructed(const Player& player);
  void OnStartInRuntime() override;
  void OnStartInIsolationMode() override;
  void OnDestroy() override;

 private:
  void ShowAuction(const Player& player);
  void RefreshAuctionState();
  void RefreshTime();
  void ShowResult(const char* key, ui::UiColor color);
  void OnAuctionModelUpdated();
  void OnBidButtonClick();
  void OnCompareButtonClick() { comparePlayerControl->Show(auction->playerData); }

  std::shared_ptr<PlayerDetailControl> playerDetailControl;
  std::shared_ptr<ui::Button> compareButton, bidButton;
  std::shared_ptr<ui::Group> centerGroup, nextOfferGroup;
  std::shared_ptr<ui::Label> statusLabel, noBiddersList, nextOfferLabel, resultLabel;
  std::shared_ptr<ui::ScrollList> biddersList;
  std::shared_ptr<ComparePlayerControl> comparePlayerControl;

  Player auction;
  std::optional<model::AuctionBidWrapper> previousBestBid;
};

}  // namespace screens
