#pragma once

#include "model/market/AuctionsDataWrapper.h"
#include "screens/cards/PlayerDetailControl.h"
#include "screens/popups/TellmarBlurFullscreenPopup.h"
#include "screens/transfers/SellPlayerControl.h"

namespace screens {

// Sells one player away from his own popup: one that the user picked, or one whose auction has failed. It closes when
// he leaves the squad or is on sale.
class SellPlayerPopup : public TellmarBlurFullscreenPopup {
 public:
  static void Describe(base::Description<SellPlayerPopup>& type);

 protected:
  void OnConstructed();
  void OnConstructed(const std::shared_ptr<model::PlayerDataWrapper>& player);
  void OnConstructed(const std::shared_ptr<model::SellingPlayerInformationWrapper>& failedSale);
  void OnStartInRuntime() override;
  void OnStartInIsolationMode() override;

 private:
  void OnSquadUpdated();
  void ShowPlayer(const std::shared_ptr<model::PlayerDataWrapper>& player);

  std::shared_ptr<PlayerDetailControl> playerDetailControl;
  std::shared_ptr<ui::Label> failedToSellLabel;
  std::shared_ptr<SellPlayerControl> sellPlayerControl;
  std::string playerId;
};

}  // namespace screens
