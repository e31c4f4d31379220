#pragma once

#include "screens/popups/TellmarBlurFullscreenPopup.h"

namespace screens {

// What there is to win: the same for all users, so it stands in the skins.
class CupAllRewardsPopup : public TellmarBlurFullscreenPopup {
 public:
  static void Describe(base::Description<CupAllRewardsPopup>& type) {
    type.Name("CupAllRewardsPopup").Base<TellmarBlurFullscreenPopup>();
  }
};

class CLAllRewardsPopup : public TellmarBlurFullscreenPopup {
 public:
  static void Describe(base::Description<CLAllRewardsPopup>& type) {
    type.Name("CLAllRewardsPopup").Base<TellmarBlurFullscreenPopup>();
  }
};

}  // namespace screens
