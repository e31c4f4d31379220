#pragma once

#include "screens/popups/TellmarBlurFullscreenPopup.h"

namespace screens {

// Warns the user that the next match brings no pack any more today. Without his consent it doesn't begin.
class StadiumMatchLimitReachedPopup : public TellmarBlurFullscreenPopup {
 public:
  static void Describe(base::Description<StadiumMatchLimitReachedPopup>& type);

 protected:
  void OnConstructed(base::Callback<void()> onPlay = {});

 private:
  std::shared_ptr<ui::Button> playButton;
};

}  // namespace screens
