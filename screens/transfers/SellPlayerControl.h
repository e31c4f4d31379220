#pragma once

#include "model/squad/PlayerDataWrapper.h"
#include "screens/players/PlayerPanels.h"
#include "screens/transfers/SellPlayerSlider.h"
#include "ui/controls/Button.h"
#include "wire/messages/Transfers.h"

namespace screens {

// Sells a player of the squad: at once for a fixed price, or at auction for a price that the user chooses. It tells how
// likely somebody pays that. While transfers are locked, or when the squad would get too small, it says so instead.
class SellPlayerControl : public ui::Control, public IPlayerPanel {
 public:
  using Player = std::shared_ptr<model::PlayerDataWrapper>;

  static void Describe(base::Description<SellPlayerControl>& type);

  // The callback runs after every answer to a listing. In a popup of its own it needs neither background, title nor
  // close button.
  void SetData(const Player& player, base::Callback<void()> callback = {}, bool hideBackgroundAndCloseButton = false);
  void RefreshUi(const Player& player, IPlayerPopup& /*popup*/) override { SetData(player); }
  // He has changed. The price that the user has chosen stays, as far as that is still possible.
  void Follow(const Player& player);
  void Follow(const Player& player, IPlayerPopup& /*popup*/) override { Follow(player); }

  ui::UiColor HighChanceColor, MidChanceColor, LowChanceColor;  // of the badge

 protected:
  void OnConstructed();
  void OnStartInIsolationMode() override;

 private:
  void ShowPlayer(const Player& player);
  void ShowPrice();
  void AskBefore(base::Callback<void()> sell);
  void OnSellButtonClick();
  void Sell();
  void OnPutOnAuctionButtonClick();
  void PutOnAuction();
  void OnPutOnAuction(Communication::SellPlayerStatus status);
  void OnCloseButtonClick() { OnCloseClicked(); }

  std::shared_ptr<ui::Image> background, changeBackground, closeButton;
  std::shared_ptr<ui::Group> unlockedGroup, titleGroup, lockedGroup, notEnoughPlayersGroup;
  std::shared_ptr<ui::Label> marketValue, auctionValue, chanceLabel, lockedAuctionLabel, notEnoughPlayersLabel;
  std::shared_ptr<SellPlayerSlider> sellPlayerSlider;
  std::shared_ptr<ui::Button> sellButton, putOnAuctionButton;

  Player playerData;
  base::Callback<void()> callback;
};

}  // namespace screens
