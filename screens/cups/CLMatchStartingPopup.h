#pragma once

#include "model/competitions/CLMatchStartingPopupData.h"
#include "screens/popups/TellmarBlurFullscreenPopup.h"

namespace screens {

// Tells the user that his champions league match begins, and leads there. Until it is over it follows the match's time.
class CLMatchStartingPopup : public TellmarBlurFullscreenPopup {
 public:
  static void Describe(base::Description<CLMatchStartingPopup>& type);

 protected:
  void OnConstructed(base::DateTime matchTime = {});
  void OnStart() override;

 private:
  void RefreshTimer();
  void OnContinueClick();

  model::CLMatchStartingPopupData data{base::DateTime()};
  bool isSample = false;
  std::shared_ptr<ui::Label> matchInfoLabel, descriptionLabel, timerTitleLabel, timerLabel;
  std::shared_ptr<ui::Group> timerGroup;
  std::shared_ptr<ui::Button> continueButton;
};

}  // namespace screens
