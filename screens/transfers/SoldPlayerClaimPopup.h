#pragma once

#include "model/market/AuctionsDataWrapper.h"
#include "screens/cards/PlayerDetailControl.h"
#include "screens/popups/TellmarBlurFullscreenPopup.h"
#include "ui/overlays/PopupController.h"

namespace screens {

// Somebody has bought a player of the user. The money of an auction is credited when the user claims it, that of a sale
// at once has been already. The claim button is the only way out.
class SoldPlayerClaimPopup : public TellmarBlurFullscreenPopup {
 public:
  using AuctionSale = std::shared_ptr<model::SellingPlayerInformationWrapper>;
  using Player = std::shared_ptr<model::PlayerDataWrapper>;

  static void Describe(base::Description<SoldPlayerClaimPopup>& type);

 protected:
  void OnConstructed();
  void OnConstructed(const AuctionSale& sale);
  void OnConstructed(const Player& soldAtOnce);
  void OnStartInIsolationMode() override;

 private:
  void ShowSale(const Player& player, int64_t price);
  void OnClaimClicked();

  std::shared_ptr<PlayerDetailControl> playerDetailControl;
  std::shared_ptr<ui::Label> moneyLabel;
  std::shared_ptr<ui::Button> claimButton;
  std::string playerToClaim;  // none after a sale at once
};

// Waits with the other popups until no match is played.
struct SoldPlayerClaimPopupData : ui::PopupController::PopupData {
  explicit SoldPlayerClaimPopupData(SoldPlayerClaimPopup::AuctionSale sale) : auctionSale(std::move(sale)) {}
  explicit SoldPlayerClaimPopupData(SoldPlayerClaimPopup::Player player) : soldAtOnce(std::move(player)) {}

  SoldPlayerClaimPopup::AuctionSale auctionSale;  // one of them
  SoldPlayerClaimPopup::Player soldAtOnce;

  void Show() override;
  bool IsValid() const override { return auctionSale || soldAtOnce; }
  bool ShouldShow() const override;
};

}  // namespace screens
