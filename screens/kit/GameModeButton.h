#pragma once

#include "screens/home/IndicatorControl.h"
#include "ui/lists/ListItem.h"

namespace screens {

// A tab in the footer of a TabHolder.
class GameModeButton : public ui::ListItem {
 public:
  struct GameModeButtonData {
    static void Describe(base::Description<GameModeButtonData>& type) { type.Name("GameModeButtonData"); }

    std::string text;
    ui::UiColor backColor;
    bool isDisabled = false;
    std::string iconPath = {};  // or nothing
  };

  static void Describe(base::Description<GameModeButton>& type);

  void SetIndicator(const IndicatorData& badge);  // below 0 there is none

 protected:
  void OnStartInIsolationMode() override;
  void OnDataChanged() override;

 private:
  std::shared_ptr<ui::Image> background, iconImage, selectedLine;
  std::shared_ptr<ui::Label> label;
  std::shared_ptr<IndicatorControl> indicatorControl;
};

}  // namespace screens
