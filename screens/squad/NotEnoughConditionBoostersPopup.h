#pragma once

#include "screens/popups/TellmarBlurFullscreenPopup.h"
#include "screens/squad/SquadRest.h"

namespace screens {

// Too few boosters to rest the squad. Tokens pay for the others; then all popups close, and the callback runs.
class NotEnoughConditionBoostersPopup : public TellmarBlurFullscreenPopup {
 public:
  static void Describe(base::Description<NotEnoughConditionBoostersPopup>& type);

 protected:
  void OnConstructed(base::Callback<void()> callback = {});

 private:
  void OnBuyClicked();
  void OnSquadRested(bool success);

  std::shared_ptr<ui::Label> descriptionLabel;
  std::shared_ptr<ui::Button> buyButton;
  SquadRest price;
  base::Callback<void()> onRested;
};

}  // namespace screens
