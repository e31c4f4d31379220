#pragma once

#include "ui/tree/ScreenStage.h"

namespace screens {

// Shows any class where the game has it: a sub-screen in the main screen's tab, a popup over the main screen, all
// others on its background. Tutorials count as finished meanwhile.
class PreviewStage : public ui::ScreenStage {
 public:
  // Copies of the class side by side, each with the next data of its kind, and then pressed, selected and disabled.
  void OpenInAllStates(std::string_view className) override;

  // The names of all sub-screens and popups of the game.
  static std::vector<std::string> AllScreens();

 protected:
  void Show(ui::Application& app, const base::Type& type) override;
};

}  // namespace screens
