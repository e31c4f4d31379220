#pragma once

#include "base/Routine.h"
#include "ui/controls/Control3D.h"
#include "ui/controls/Image.h"
#include "ui/controls/Label.h"

namespace screens {

// Celebrates a goal in the colour of who scored it.
class MatchVfxControl : public ui::Control {
 public:
  static void Describe(base::Description<MatchVfxControl>& type);

  // It ends as the celebration begins to fade, or leaves it on the screen.
  base::Routine Show(bool isUser, bool fadeOut = true);

 protected:
  void OnConstructed();
  void OnDestroy() override;
  void OnStartInIsolationMode() override;

 private:
  base::Routine Fade(bool isFadeIn);

  std::shared_ptr<ui::Image> background;
  std::shared_ptr<ui::Control3D> flameVfx;
  std::shared_ptr<ui::Label> goalLabel;
  base::Routine fadeAnimation;
};

}  // namespace screens
