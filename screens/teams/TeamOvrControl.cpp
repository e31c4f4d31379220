/*
 * Shows a team's rating with its caption and lets a single flag drive the highlight: the colour of
 * both labels and the flames change together whenever new data arrives.
 */
#include "screens/teams/TeamOvrControl.h"

#include "screens/cards/BuffedRating.h"
#include "screens/preview/Sample.h"

namespace screens {

void TeamOvrControl::Describe(base::Description<TeamOvrControl>& type) {
  using Self = TeamOvrControl;
  type.Name("TeamOvrControl").Base<DataControl>();
  type.Field<&Self::DefaultTextColor>("DefaultTextColor");
  ui::SkinParts<&Self::buffedPlayerVfx, &Self::ovrLabel, &Self::subLabel>(type);
}

void TeamOvrControl::OnStartInIsolationMode() {
  DataControl::OnStartInIsolationMode();
  // One sample for each look, plain and highlighted.
  if (!Data()) SetData(Sample(std::vector<TeamOvrControlData>{{.ovr = 86}, {.ovr = 104, .isHighlighted = true}}));
}

void TeamOvrControl::OnDataChanged() {
  DataControl::OnDataChanged();
  const auto& team = ui::GetData<TeamOvrControlData>(Data());
  ovrLabel->SetText(std::to_string(team.ovr));
  ColorRating(*ovrLabel, team.isHighlighted, ui::UiColor::White);
  // The caption has its own plain colour, read at this moment: a change of DefaultTextColor shows
  // only with the next data.
  ColorRating(*subLabel, team.isHighlighted, DefaultTextColor);
  buffedPlayerVfx->Show(team.isHighlighted);
}

}  // namespace screens
