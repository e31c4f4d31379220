#pragma once

#include "model/market/AuctionsDataWrapper.h"
#include "ui/overlays/PopupController.h"

namespace model {

// Waits with the other popups until the new player may be celebrated: never during a match. The screens say what opens,
// by SetPopupFor<PlayerBoughtCelebrationPopupData>.
struct PlayerBoughtCelebrationPopupData : ui::PopupController::PopupData {
  explicit PlayerBoughtCelebrationPopupData(std::shared_ptr<AuctionPlayerWrapper> player)
      : auctionPlayer(std::move(player)) {}
  explicit PlayerBoughtCelebrationPopupData(std::shared_ptr<ScoutPlayerWrapper> player)
      : scoutPlayer(std::move(player)) {}

  std::shared_ptr<AuctionPlayerWrapper> auctionPlayer;  // one of them
  std::shared_ptr<ScoutPlayerWrapper> scoutPlayer;

  void Show() override;
  bool IsValid() const override { return auctionPlayer || scoutPlayer; }
  bool ShouldShow() const override;
};

}  // namespace model
