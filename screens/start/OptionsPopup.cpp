/*
 * Lets developers switch between the club's tools and the match tuning. The popup shows one panel
 * by the index of its dropdown and stores that index among the player's preferences. The match
 * panel reads the members of SimulationSettings through the type descriptions, makes a list of
 * subjects from them and builds editors for the chosen one. Those editors work on the shared
 * settings object itself, so there is no step that applies the changes.
 */
#include "screens/start/OptionsPopup.h"

#include "core/storage/PlayerPrefVariables.h"
#include "match/settings/DisplayUserClick.h"
#include "match/settings/SimulationSettings.h"
#include "screens/start/VeskInspectorCreator.h"
#include "ui/skins/SkinProgram.h"
#include "ui/tree/LayoutingManager.h"

namespace screens {
namespace {

auto& SelectedOption() { return core::PlayerPrefVariables::GetInt("SelectedDebugOption"); }

constexpr std::string_view GeneralSettings = "General";  // those that belong to no subject
constexpr std::string_view FastMatch = "IsFastMatch";    // has a box of its own

// Tells a member that groups settings of its own from a plain value. The former gets an entry in
// the list, the latter is shown under General.
bool IsSubject(const base::FoundMember& setting) { return setting.member->type().kind == base::TypeKind::Object; }

}  // namespace

void MatchDebugPanel::Describe(base::Description<MatchDebugPanel>& type) {
  type.Name("MatchDebugPanel").Base<Control>();
  using Self = MatchDebugPanel;
  ui::SkinParts<&Self::fastMatchCheckbox, &Self::settingsDropdown, &Self::settingsView>(type);
}

void MatchDebugPanel::OnStartInRuntime() {
  Control::OnStartInRuntime();
  fastMatchCheckbox->SetCheckedSilently(match::SimulationSettings::I().isFastMatch);
  SafeSubscribe(fastMatchCheckbox->CheckedChanged(),
                [this] { match::SimulationSettings::I().isFastMatch = fastMatchCheckbox->Checked(); });

  std::vector<std::string> subjects = {std::string(GeneralSettings)};
  for (const base::FoundMember& setting : base::TypeOf<match::SimulationSettings>().AllMembers())
    if (IsSubject(setting)) subjects.emplace_back(setting.member->name);
  // The list holds General first and then the members' own names, because ShowSettings looks a
  // subject up by its text.
  settingsDropdown->SetDataProvider(ui::MakeDataList(subjects));
  SafeSubscribe(settingsDropdown->SelectionChanged(), {this, &MatchDebugPanel::ShowSettings});
  // The silent choice raises no SelectionChanged, so the first rows come from the direct call
  // below.
  settingsDropdown->ChangeSelectedIndexSilently(0);
  ShowSettings();
}

void MatchDebugPanel::ShowSettings() {
  const std::string subject = ui::TextOf(settingsDropdown->SelectedData());
  // The lock lives until the method returns, and so spans both the removal of the old rows and the
  // building of the new.
  const auto lock = ui::LayoutingManager::AutoLock();
  settingsView->ContentHolder().DestroyAllChildren();
  const auto rows = settingsView->ContentHolder().AddChild<ui::VerticalGroup>();
  rows->Resize(ui::Percents(100), ui::AutoSize());
  rows->SetPaddingRight(ui::ScaledPixels(16));
  rows->SetGap(ui::ScaledPixels(10));
  const VeskInspectorCreator inspectors({}, 40);
  auto& settings = match::SimulationSettings::I();
  if (subject != GeneralSettings) {
    inspectors.CreateInspectorForField(settings, subject, *rows);
  } else {
    // Gathers the plain values. The fast match flag is left out by its described name, since the
    // checkbox above already edits it.
    for (const base::FoundMember& setting : base::TypeOf<match::SimulationSettings>().AllMembers())
      if (!IsSubject(setting) && setting.member->name != FastMatch)
        inspectors.CreateInspectorForField(settings, setting.member->name, *rows);
  }
  // Takes the view back to its start, or a short subject would open wherever the longer one before
  // it was scrolled to.
  settingsView->SetProgress({});
}

void OptionsPopup::Describe(base::Description<OptionsPopup>& type) {
  using Self = OptionsPopup;
  type.Name("OptionsPopup").Base<Popup>();
  ui::SkinParts<&Self::optionsDropdown, &Self::exitButton, &Self::metaPanel, &Self::matchPanel>(type);
}

void OptionsPopup::OnStartInRuntime() {
  Popup::OnStartInRuntime();
  std::vector<std::string> names;
  // The place of a name in this list is later compared with the number of its OptionsType, so
  // EnumNames has to keep the order of the enum.
  for (const auto& entry : EnumNames(OptionsType())) names.emplace_back(entry.name);
  optionsDropdown->SetDataProvider(ui::MakeDataList(names));
  SafeSubscribe(exitButton->Click(), {this, &OptionsPopup::Close});
  SafeSubscribe(optionsDropdown->SelectionChanged(), {this, &OptionsPopup::OnOptionsSelectionChanged});
  // Follows the subscription, so that the handler can bring up the stored panel. With nothing
  // stored it is 0, the club's tools.
  optionsDropdown->SetSelectedIndex(SelectedOption().GetValueOrDefault(0));
}

void OptionsPopup::OnClosingFinished() {
  Popup::OnClosingFinished();
  match::DisplayUserClick::Initialize();
}

void OptionsPopup::OnOptionsSelectionChanged() {
  const int selected = optionsDropdown->SelectedIndex();
  // Both panels are set on each change, so that the one left behind also gives up its place in the
  // layout. With 1 chosen, metaPanel goes, matchPanel comes, and 1 is stored for the next opening.
  metaPanel->SetVisibleAndIncludeInLayout(selected == int(OptionsType::Meta));
  matchPanel->SetVisibleAndIncludeInLayout(selected == int(OptionsType::Match));
  SelectedOption().SetValue(selected);
}

}  // namespace screens
