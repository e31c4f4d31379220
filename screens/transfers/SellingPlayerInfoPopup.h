#pragma once

#include "model/market/AuctionsDataWrapper.h"
#include "screens/cards/PlayerDetailControl.h"
#include "screens/popups/TellmarBlurFullscreenPopup.h"
#include "ui/overlays/PopupController.h"

namespace screens {

// How long one of the user's players will be on auction, and the price at which it began.
class SellingPlayerInfoPopup : public TellmarBlurFullscreenPopup {
 public:
  using Sale = std::shared_ptr<model::SellingPlayerInformationWrapper>;

  static void Describe(base::Description<SellingPlayerInfoPopup>& type);

 protected:
  void OnConstructed();
  void OnConstructed(const Sale& sale);
  void OnStartInIsolationMode() override;

 private:
  void ShowSale(const Sale& sale);
  void RefreshTimeLeft();

  std::shared_ptr<PlayerDetailControl> playerDetailControl;
  std::shared_ptr<ui::Label> timeRemainingLabel, moneyLabel;
  base::DateTime expirationTime;
};

// Waits with the other popups until no match is played.
struct SellingPlayerInfoPopupData : ui::PopupController::PopupData {
  explicit SellingPlayerInfoPopupData(SellingPlayerInfoPopup::Sale sale) : sale(std::move(sale)) {}

  SellingPlayerInfoPopup::Sale sale;

  void Show() override;
  bool IsValid() const override { return sale != nullptr; }
  bool ShouldShow() const override;
};

}  // namespace screens
