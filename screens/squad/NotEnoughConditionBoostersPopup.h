#pragma once

#include "screens/popups/TellmarBlurFullscreenPopup.h"
#include "screens/squad/SquadRest.h"

namespace screens {

// Too few boosters to rest the squad. Tokens pay for the others; then all popups close, and the callback runs. It
// closes by itself when there are enough after all.
class NotEnoughConditionBoostersPopup : public TellmarBlurFullscreenPopup {
 public:
  static void Describe(base::Description<NotEnoughConditionBoostersPopup>& type);

 protected:
  void OnConstructed(base::Callback<void()> callback = {});

 private:
  void OnModelUpdated();
  void ShowPrice();
  void OnBuyClicked();
  void OnSquadRested(bool success);

  std::shared_ptr<ui::Label> descriptionLabel;
  std::shared_ptr<ui::Button> buyButton;
  SquadRest price;
  bool isResting = false;
  base::Callback<void()> onRested;
};

}  // namespace screens
