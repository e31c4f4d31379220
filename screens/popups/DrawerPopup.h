#pragma once

#include "screens/popups/AnimatedDrawer.h"
#include "screens/popups/FullscreenPopup.h"

namespace screens {

// A popup in a drawer. What stands around the drawer fades in while it opens, and the headers make room while it
// expands. When the drawer is closed, so is the popup.
class DrawerPopup : public FullscreenPopup {
 public:
  static void Describe(base::Description<DrawerPopup>& type);

  AnimatedDrawer& Drawer() const { return *animatedDrawer; }
  virtual void CollapseClose() { animatedDrawer->StartOutro(); }

 protected:
  void OnConstructed();
  void OnStart() override;
  void OnStartInRuntime() override;
  void OnClosingFinished() override;
  void OnCloseButtonClick() override { CollapseClose(); }
  void OnBack() override { CollapseClose(); }  // as a tap beside the drawer

 private:
  void OnProgressChanged(float progress);
  void OnDrawerClosed();

  std::shared_ptr<ui::Group> outsideContent, overlayContent, overlayNotClickableGroup;
  std::shared_ptr<AnimatedDrawer> animatedDrawer;
  float maxBackgroundAlpha = 0;
};

}  // namespace screens
