#pragma once

#include "base/Routine.h"
#include "screens/popups/FullscreenPopup.h"

namespace screens {

// A panel at the bottom of the screen, as high as what it holds. It rises while the popup fades in, and sinks again at
// a tap beside it. Derived popups fill its content group.
class AutoSizeDrawerPopup : public FullscreenPopup {
 public:
  static void Describe(base::Description<AutoSizeDrawerPopup>& type);

  ui::Group& ContentGroup() const { return *contentGroup; }
  ui::Image& Background() const { return *background; }

  void DoCloseAnimation();  // and then closes

 protected:
  void OnConstructed();
  void OnStartInRuntime() override;
  void OnDestroy() override;
  void OnCloseButtonClick() override { DoCloseAnimation(); }
  void OnBack() override { DoCloseAnimation(); }

 private:
  base::Routine FadeDrawerAnimation(bool isFadeIn);

  std::shared_ptr<ui::Group> contentGroup;
  std::shared_ptr<ui::Image> background;
  base::Routine fadeAnimation;
  bool isFadingOut = false;
};

}  // namespace screens
