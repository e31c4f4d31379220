/*
 * Draws one rating comparison from its data: two numbers, a bar that shares the width between the
 * sides, and an arrow for the home side. Everything is derived anew in OnDataChanged, so nothing
 * is carried over from earlier data.
 */
#include "screens/teams/MatchStatControl.h"

#include "content/text/QvLocalization.h"
#include "model/visuals/VisualSettings.h"
#include "screens/preview/Sample.h"

namespace screens {

void MatchStatControl::Describe(base::Description<MatchStatControl>& type) {
  using Self = MatchStatControl;
  type.Name("MatchStatControl").Base<DataControl>();
  ui::SkinParts<&Self::titleLabel, &Self::arrowImage, &Self::homeLabel, &Self::homeProgress, &Self::awayProgress,
                &Self::awayLabel>(type);
}

void MatchStatControl::OnStartInIsolationMode() {
  DataControl::OnStartInIsolationMode();
  const std::string title = content::QvLocalization::Get("Squad_Attack");
  // The two samples cover both arrow directions and both colourings.
  if (!Data()) SetData(Sample(std::vector<MatchStatData>{{75, 62, title, true}, {54, 58, title, false}}));
}

void MatchStatControl::OnDataChanged() {
  DataControl::OnDataChanged();
  const auto& [home, away, title, isUserHome] = ui::GetData<MatchStatData>(Data());
  homeLabel->SetText(std::to_string(home));
  awayLabel->SetText(std::to_string(away));
  titleLabel->SetText(title);

  const int32_t sum = home + away;
  // The home share of the sum: 75 against 62 gives 7500 / 137, about 54.7 percent. Two zeros would
  // divide by zero and get width 0 instead. Only the home bar is sized here.
  homeProgress->SetWidth({sum < 1 ? 0 : 100.0f * home / sum, ui::UiUnit::Percents});
  const ui::UiColor mine = model::VisualSettings::UserBlueColor, others = model::VisualSettings::OpponentRedColor;
  homeProgress->SetColor(isUserHome ? mine : others);
  awayProgress->SetColor(isUserHome ? others : mine);

  // Equal ratings hide the arrow, so the source chosen below doesn't matter then.
  arrowImage->SetVisible(home != away);
  arrowImage->SetSource(home > away ? "UI/Match/OVRMatchCompare/arrowUp.png"
                                    : "UI/Match/OVRMatchCompare/arrowDown.png");
}

}  // namespace screens
