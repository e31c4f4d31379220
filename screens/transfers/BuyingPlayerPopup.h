/*
 * Declares a popup for one scouted player that lasts as long as his offer. Construction with a
 * player fills it and starts the countdown, and both buttons then work on that player.
 */
#pragma once

#include "model/market/AuctionsDataWrapper.h"
#include "screens/cards/PlayerDetailControl.h"
#include "screens/players/ComparePlayerControl.h"
#include "screens/popups/TellmarBlurFullscreenPopup.h"

namespace screens {

// A player whom a scout found, and his fixed price. It closes with the offer.
class BuyingPlayerPopup : public TellmarBlurFullscreenPopup {
 public:
  using Player = std::shared_ptr<model::ScoutPlayerWrapper>;

  static void Describe(base::Description<BuyingPlayerPopup>& type);

 protected:
  void OnConstructed();
  void OnConstructed(const Player& scouted);
  void OnStartInIsolationMode() override;

 private:
  void ShowPlayer(const Player& scouted, base::DateTime end);
  void RefreshTimeLeft();
  void OnBuyClicked();
  void OnCompareClicked() { comparePlayerControl->Show(player->playerData); }

  std::shared_ptr<PlayerDetailControl> playerDetailControl;
  std::shared_ptr<ui::Button> compareButton, buyButton;
  std::shared_ptr<ui::Label> priceLabel, timeRemainingLabel;
  std::shared_ptr<ui::Group> statusGroup;
  std::shared_ptr<ComparePlayerControl> comparePlayerControl;

  // Null until ShowPlayer has run, which tells isolation mode that a sample is needed. The button
  // handlers rely on it being set.
  Player player;
  // Compared with QvTime::UtcNow, so it has to be in UTC.
  base::DateTime expirationTime;
};

}  // namespace screens
