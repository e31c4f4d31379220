#pragma once

#include "screens/kit/NotchControls.h"
#include "ui/overlays/BlurFullscreenPopup.h"

namespace screens {

// The game's usual popup over the whole screen: what lies beneath is blurred, and a button at the bottom closes it.
// Derived popups put their controls into its content group.
class TellmarBlurFullscreenPopup : public ui::BlurFullscreenPopup {
 public:
  static void Describe(base::Description<TellmarBlurFullscreenPopup>& type);

  ui::Group& ContentGroup() const { return *contentGroup; }
  ui::Button& CloseButton() const { return *closeButton; }

 protected:
  void OnConstructed();
  void OnStartInRuntime() override;

 private:
  std::shared_ptr<TopNotchControl> topNotchControl;
  std::shared_ptr<ui::Group> contentGroup, closeButtonHolder;
  std::shared_ptr<ui::Button> closeButton;
  std::shared_ptr<BottomNotchControl> bottomNotchControl;
};

}  // namespace screens
