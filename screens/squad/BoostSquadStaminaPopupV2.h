#pragma once

#include "screens/squad/SquadRest.h"
#include "ui/overlays/Popup.h"

namespace ui {
class Animation;
}

namespace screens {

// Rests all players on the pitch, for boosters; tokens pay for those that are missing. It hangs below the button that
// opened it, and closes when nobody needs a rest any more.
class BoostSquadStaminaPopupV2 : public ui::Popup {
 public:
  static void Describe(base::Description<BoostSquadStaminaPopupV2>& type);

 protected:
  void OnConstructed(ui::Control* button = nullptr);
  void OnStart() override;
  void OnDestroy() override;

 private:
  void OnModelUpdated();
  void HangBelow(const ui::Control& button);
  void ShowRest();
  void ShowStamina(float percent);
  void OnBuyClicked();
  void OnSquadRested(bool success);

  std::shared_ptr<ui::Group> fullScreenBg, notEnoughBoostersGroup, priceInBoostersGroup, priceInTokensGroup;
  std::shared_ptr<ui::Image> contentHolder, progressBarFill;
  std::shared_ptr<ui::Label> currentStaminaLabel, totalPriceLabel, priceInBoostersLabel, priceInTokensLabel;
  std::shared_ptr<ui::Button> buyButton, crossButton;
  int32_t avgStamina = 0;
  SquadRest price;
  bool isResting = false;  // the bar fills up then, whatever the models say
  std::shared_ptr<ui::Animation> staminaAnimation;
};

}  // namespace screens
