#pragma once

#include "screens/start/HomeDebugPanel.h"
#include "ui/controls/CheckBox.h"
#include "ui/lists/ScrollView.h"
#include "ui/overlays/DropDown.h"
#include "ui/overlays/Popup.h"

namespace screens {

// How matches play: all of their tuning, one subject at a time. It holds until the game ends.
class MatchDebugPanel : public ui::Control {
 public:
  static void Describe(base::Description<MatchDebugPanel>& type);

 protected:
  void OnStartInRuntime() override;

 private:
  void ShowSettings();

  std::shared_ptr<ui::CheckBox> fastMatchCheckbox;
  std::shared_ptr<ui::DropDown> settingsDropdown;
  std::shared_ptr<ui::ScrollView> settingsView;
};

enum class OptionsType : int32_t { Meta, Match };

constexpr auto EnumNames(OptionsType) {
  return std::to_array<base::EnumName<OptionsType>>({{OptionsType::Meta, "Meta"}, {OptionsType::Match, "Match"}});
}

// The developers' tools: those for the club, and those for matches. It opens where it was left.
class OptionsPopup : public ui::Popup {
 public:
  static void Describe(base::Description<OptionsPopup>& type);

 protected:
  void OnStartInRuntime() override;
  void OnClosingFinished() override;

 private:
  void OnOptionsSelectionChanged();

  std::shared_ptr<ui::DropDown> optionsDropdown;
  std::shared_ptr<ui::Button> exitButton;
  std::shared_ptr<HomeDebugPanel> metaPanel;
  std::shared_ptr<MatchDebugPanel> matchPanel;
};

}  // namespace screens
