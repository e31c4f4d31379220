#pragma once

#include "screens/players/PlayerPanels.h"
#include "ui/controls/Button.h"

namespace screens {

// The tile of the player popup that tells what he is worth, or for how much he is on auction.
class SellPlayerInfoControl : public ui::Control, public IPlayerTile {
 public:
  static void Describe(base::Description<SellPlayerInfoControl>& type);

  void RefreshUi(const std::shared_ptr<model::PlayerDataWrapper>& player) override;
  void SetSelectedState(bool isSelected) override;
  void SetBackgroundAlpha(float alpha) override;

 protected:
  void OnStartInIsolationMode() override;

 private:
  std::shared_ptr<ui::Image> background;
  std::shared_ptr<ui::Label> playerValueLabel, auctionedForLabel;
  std::shared_ptr<ui::Button> buttonRegular;
  bool isBeingSold = false, isSelected = false;
};

}  // namespace screens
