#pragma once

#include "ui/controls/Button.h"
#include "ui/controls/ProgressImage.h"

namespace screens {

// How rested the eleven on the pitch are, and the way to rest them.
class StaminaBoostControl : public ui::Control {
 public:
  static void Describe(base::Description<StaminaBoostControl>& type);

 protected:
  void OnStart() override;

 private:
  void OnSquadModelUpdated();
  void OnBoostClicked();

  std::shared_ptr<ui::Label> staminaLabel;
  std::shared_ptr<ui::ProgressImage> staminaProgressImage;
  std::shared_ptr<ui::Button> boostButton;
};

}  // namespace screens
