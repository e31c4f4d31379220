#pragma once

#include "ui/controls/CheckBox.h"
#include "ui/controls/Slider.h"
#include "ui/controls/TextInput.h"
#include "ui/overlays/DropDown.h"

namespace screens {

// The developers' commands for the user's club: each button asks the server, and the models take its answer. What goes
// wrong is told.
class HomeDebugPanel : public ui::Control {
 public:
  static void Describe(base::Description<HomeDebugPanel>& type);

  bool HideBottomButtons = false;  // those that delete the account and open the settings; before the panel starts

 protected:
  void OnStartInRuntime() override;

 private:
  void SetFastMatchTypes();
  int32_t ChosenOvr() const;
  void OnChangeSquadOvrClicked();
  void OnLocaleVersionChange();

  std::shared_ptr<ui::Button> clearDataButton, settingsButton, randomizeClassesButton, changeSquadOvrButton,
      localizationVersionChange;
  std::shared_ptr<ui::Slider> ovrSlider;
  std::shared_ptr<ui::Label> ovrLabel;
  std::shared_ptr<ui::DropDown> fastMatchType;
  std::shared_ptr<ui::CheckBox> fpsCheckBox;
  std::shared_ptr<ui::TextInput> localizationVersionInput;
};

}  // namespace screens
