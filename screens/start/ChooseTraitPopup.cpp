/*
 * Edits a player's position and stats in place, without a step to confirm or undo. SetData fills
 * the lists, and each slider then writes straight into the player's data or into the lists of
 * TraitsModel. The player is shared with whoever passed him in, so they see the changes too.
 */
#include "screens/start/ChooseTraitPopup.h"

#include "base/Checked.h"
#include "match/clash/CardClashDataMocker.h"
#include "model/traits/TraitsModel.h"
#include "screens/start/StatSliderListItem.h"
#include "ui/skins/SkinProgram.h"

namespace screens {

using Communication::PositionOnPitch;
using model::TraitsModel;

void ChooseTraitPopup::Describe(base::Description<ChooseTraitPopup>& type) {
  using Self = ChooseTraitPopup;
  type.Name("ChooseTraitPopup").Base<TellmarBlurFullscreenPopup>();
  ui::SkinParts<&Self::newStatsList, &Self::roleDropDown, &Self::oldStatsLabel, &Self::oldStatsList>(type);
}

void ChooseTraitPopup::OnStartInRuntime() {
  TellmarBlurFullscreenPopup::OnStartInRuntime();
  SafeSubscribe(roleDropDown->SelectionChanged(), {this, &ChooseTraitPopup::OnRoleChanged});
}

void ChooseTraitPopup::OnStartInIsolationMode() {
  TellmarBlurFullscreenPopup::OnStartInIsolationMode();
  if (!data) SetData(match::CardClashDataMocker::GetRandomTeamData(true).players.front());
}

void ChooseTraitPopup::SetData(Player player) {
  data = std::move(player);
  std::vector<StatSliderData> stats;
  // The slider's callback refers to the stat itself. It holds the player as well, which keeps that
  // reference alive after the popup has let go of him; the stats mustn't be added to or removed
  // meanwhile.
  for (match::PlayerStat& stat : data->stats)
    stats.push_back({.title = std::string(base::ToText(stat.statType)),
                     .value = stat.value,
                     .onChanged = [player = data, &stat](int32_t value) { stat.value = value; }});
  newStatsList->SetDataProvider(ui::MakeDataList(stats));

  std::vector<std::string> roles;
  for (const auto& role : EnumNames(PositionOnPitch())) roles.emplace_back(role.name);
  // The position's value serves as the index, here and in OnRoleChanged. That holds while the
  // enum's values run from 0 without gaps, in the order of its names.
  roleDropDown->SetSelectedIndex(int(data->position));
  roleDropDown->SetDataProvider(ui::MakeDataList(roles));
  ShowMatchStats();
}

// Before the first match there are none.
void ChooseTraitPopup::ShowMatchStats() {
  TraitsModel& traits = TraitsModel::Instance();
  std::vector<StatSliderData> stats;
  const auto add = [&](const char* title, std::vector<int32_t> TraitsModel::*list) {
    // A list that doesn't reach this player gives no slider: index 3 needs at least 4 entries. The
    // three lists are checked separately.
    if (data->index >= int32_t((traits.*list).size())) return;
    // Keeps the index and the list's member pointer, not a reference to the entry, as the list may
    // be replaced or grow while the slider exists. The lookup is made anew at each change.
    stats.push_back({title, (traits.*list)[size_t(data->index)], [index = data->index, list](int32_t value) {
                       base::At(TraitsModel::Instance().*list, index) = value;
                     }});
  };
  add("Movement", &TraitsModel::movementStats);
  add("Passing", &TraitsModel::passingStats);
  add("Shooting", &TraitsModel::shootingStats);
  oldStatsList->SetDataProvider(ui::MakeDataList(stats));
  oldStatsLabel->SetVisibleAndIncludeInLayout(!stats.empty());
}

void ChooseTraitPopup::OnRoleChanged() {
  // A negative index means that nothing is selected, and leaves the position alone.
  if (data && roleDropDown->SelectedIndex() >= 0) data->position = PositionOnPitch(roleDropDown->SelectedIndex());
}

}  // namespace screens
