#pragma once

#include "screens/kit/SpinnerControl.h"
#include "screens/popups/TellmarBlurFullscreenPopup.h"
#include "ui/lists/ScrollList.h"

namespace screens {

// All divisions of the league, the best on top, opened at the user's own.
class LeagueDivisionsPopup : public TellmarBlurFullscreenPopup {
 public:
  static void Describe(base::Description<LeagueDivisionsPopup>& type);

 protected:
  void OnStart() override;

 private:
  void OnModelUpdated();
  void DoTheIntro();

  std::shared_ptr<ui::ScrollList> divisionList;
  std::shared_ptr<SpinnerControl> spinnerControl;
  bool didIntroAnimation = false;
};

}  // namespace screens
