/*
 * Shows traits in two ways: as an entry to choose from, which passes a tap to the callback in its
 * data, and as a player's summary, which is read from the shared TraitsModel by PlayerId. Neither
 * follows the model by itself: the owner calls Refresh or OnTraitAndOvrChosen after a change.
 */
#include "screens/start/TraitControls.h"

#include "base/Checked.h"
#include "screens/start/ChooseTraitPopup.h"
#include "ui/skins/SkinProgram.h"
#include "ui/tree/Application.h"

namespace screens {

using model::TraitsModel;

void Describe(base::Description<TraitItemData>& type) { type.Name("TraitItemData"); }

void TraitListItem::Describe(base::Description<TraitListItem>& type) {
  type.Name("TraitListItem").Base<ListItem>();
  ui::SkinParts<&TraitListItem::traitIcon>(type);
}

void TraitListItem::OnStartInRuntime() {
  ListItem::OnStartInRuntime();
  SafeSubscribe(traitIcon->Click(), [this] {
    // The data is read at the tap, not at the start, because an entry may be given other data in
    // between. The callback may be left unset.
    const auto& item = ui::GetData<TraitItemData>(Data());
    if (item.onTraitClick) item.onTraitClick(item.trait);
  });
}

void TraitListItem::OnDataChanged() {
  ListItem::OnDataChanged();
  traitIcon->SetSource(TraitsModel::GetTraitIcon(ui::GetData<TraitItemData>(Data()).trait));
}

void TraitListItem::Refresh(TraitsModel::Trait traitChosen) {
  // An entry knows only its own trait, so a new choice has to be told to the old entry as well as
  // the new one.
  traitIcon->SetAlpha(ui::GetData<TraitItemData>(Data()).trait == traitChosen ? 1 : 0.5f);
}

void PrepareTraitPlayerRenderer::Describe(base::Description<PrepareTraitPlayerRenderer>& type) {
  using Self = PrepareTraitPlayerRenderer;
  type.Name("PrepareTraitPlayerRenderer").Base<Control>();
  ui::SkinParts<&Self::traitIcon, &Self::playerName, &Self::statsLabel>(type);
}

void PrepareTraitPlayerRenderer::OnStartInRuntime() {
  Control::OnStartInRuntime();
  // Stands until OnTraitAndOvrChosen reads the player's own trait.
  traitIcon->SetSource(TraitsModel::GetTraitIcon(TraitsModel::Trait::None));
  SafeSubscribe(traitIcon->Click(), [this] { App()->Popups().Open<ChooseTraitPopup>(); });
}

void PrepareTraitPlayerRenderer::OnTraitAndOvrChosen() {
  const TraitsModel& traits = TraitsModel::Instance();
  // PlayerId picks the same place in all four lists, so it has to be set, and the model filled,
  // before this runs.
  const auto text = [this](const std::vector<int32_t>& stats) { return std::to_string(base::At(stats, PlayerId)); };
  traitIcon->SetSource(TraitsModel::GetTraitIcon(traits.GetPlayerTrait(PlayerId)));
  playerName->SetText(text(traits.ovrs));
  // Green is movement, red passing, blue shooting: stats of 70, 65 and 80 read 70/65/80.
  statsLabel->SetText("<color=#00FF00>" + text(traits.movementStats) + "</color>/<color=#FF0000>" +
                      text(traits.passingStats) + "</color>/<color=#0000FF>" + text(traits.shootingStats) + "</color>");
}

}  // namespace screens
