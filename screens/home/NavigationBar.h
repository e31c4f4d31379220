#pragma once

#include "ui/controls/Image.h"
#include "ui/lists/ListControl.h"
#include "ui/motion/Animation.h"

namespace screens {

// The tabs below the main screen, with a box that slides to the one that shows.
class NavigationBar : public ui::ListControl {
 public:
  static void Describe(base::Description<NavigationBar>& type);

  // Hides the bar, so that the tab has all the room, and shows it again.
  void Toggle(bool isShown, bool isInstant);

 protected:
  void OnStart() override;
  void OnSelectedIndexChanged(int oldIndex, int newIndex) override;
  void OnDestroy() override;

 private:
  void Show(float share);  // 0 to 1

  std::shared_ptr<ui::Image> background;
  std::shared_ptr<ui::Group> selectedGroup;
  ui::UiDimension initialHeight;
  std::shared_ptr<ui::Animation> toggleAnimation, slideSelectedAnimation;
};

}  // namespace screens
