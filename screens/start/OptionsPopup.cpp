#include "screens/start/OptionsPopup.h"

#include "core/storage/PlayerPrefVariables.h"
#include "match/settings/SimulationSettings.h"
#include "ui/skins/SkinProgram.h"

namespace screens {
namespace {

auto& SelectedOption() { return core::PlayerPrefVariables::GetInt("SelectedDebugOption"); }

}  // namespace

void MatchDebugPanel::Describe(base::Description<MatchDebugPanel>& type) {
  type.Name("MatchDebugPanel").Base<Control>();
  ui::SkinParts<&MatchDebugPanel::fastMatchCheckbox>(type);
}

void MatchDebugPanel::OnStartInRuntime() {
  Control::OnStartInRuntime();
  fastMatchCheckbox->SetCheckedSilently(match::SimulationSettings::I().isFastMatch);
  SafeSubscribe(fastMatchCheckbox->CheckedChanged(),
                [this] { match::SimulationSettings::I().isFastMatch = fastMatchCheckbox->Checked(); });
}

void OptionsPopup::Describe(base::Description<OptionsPopup>& type) {
  using Self = OptionsPopup;
  type.Name("OptionsPopup").Base<Popup>();
  ui::SkinParts<&Self::optionsDropdown, &Self::exitButton, &Self::metaPanel, &Self::matchPanel>(type);
}

void OptionsPopup::OnStartInRuntime() {
  Popup::OnStartInRuntime();
  std::vector<std::string> names;
  for (const auto& entry : EnumNames(OptionsType())) names.emplace_back(entry.name);
  optionsDropdown->SetDataProvider(ui::MakeDataList(names));
  SafeSubscribe(exitButton->Click(), {this, &OptionsPopup::Close});
  SafeSubscribe(optionsDropdown->SelectionChanged(), {this, &OptionsPopup::OnOptionsSelectionChanged});
  optionsDropdown->SetSelectedIndex(SelectedOption().GetValueOrDefault(0));
}

void OptionsPopup::OnOptionsSelectionChanged() {
  const int selected = optionsDropdown->SelectedIndex();
  metaPanel->SetVisibleAndIncludeInLayout(selected == int(OptionsType::Meta));
  matchPanel->SetVisibleAndIncludeInLayout(selected == int(OptionsType::Match));
  SelectedOption().SetValue(selected);
}

}  // namespace screens
