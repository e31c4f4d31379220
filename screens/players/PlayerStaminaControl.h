#pragma once

#include "screens/players/PlayerPanels.h"
#include "ui/controls/Button.h"
#include "ui/controls/ProgressImage.h"

namespace screens {

// The tile of the player popup that shows how rested he is. Selected, it tells when all players gain stamina.
class PlayerStaminaControl : public ui::Control, public IPlayerTile {
 public:
  static void Describe(base::Description<PlayerStaminaControl>& type);

  void RefreshUi(const std::shared_ptr<model::PlayerDataWrapper>& player) override;
  void SetSelectedState(bool isSelected) override;
  void SetBackgroundAlpha(float alpha) override;  // of a tired player it always shows fully

 protected:
  void OnStart() override;
  void OnStartInIsolationMode() override;

 private:
  void OnTimerTick();

  std::shared_ptr<ui::Image> background;
  std::shared_ptr<ui::Label> captionLabel, staminaLabel, nextBoostPercentLabel, timerLabel, fullStaminaLabel;
  std::shared_ptr<ui::Button> buttonRegular, buttonAlert;
  std::shared_ptr<ui::Group> timerGroup;
  std::shared_ptr<ui::ProgressImage> staminaProgressImage;
  std::shared_ptr<model::PlayerDataWrapper> player;
};

}  // namespace screens
