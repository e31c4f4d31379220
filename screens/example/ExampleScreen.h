#pragma once

#include "ui/controls/Button.h"
#include "ui/tree/SceneHolder.h"

namespace screens {

// The smallest complete screen, for those who write their first one: `open ExampleScreen` in a steps file. README.md
// beside it explains each part.
class ExampleScreen : public ui::UiScreen {
 public:
  static void Describe(base::Description<ExampleScreen>& type);

 protected:
  void OnConstructed();

 private:
  void OnKick();

  std::shared_ptr<ui::Label> score;
  std::shared_ptr<ui::Button> kick;
  int goals = 0;
};

}  // namespace screens
