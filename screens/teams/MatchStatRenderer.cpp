/*
 * Copies a match statistic into the three labels of a row; the statistic itself supplies its name
 * and both values for display.
 */
#include "screens/teams/MatchStatRenderer.h"

#include "match/data/MatchStats.h"

namespace screens {

void MatchStatRenderer::Describe(base::Description<MatchStatRenderer>& type) {
  using Self = MatchStatRenderer;
  type.Name("MatchStatRenderer").Base<ListItem>();
  ui::SkinParts<&Self::homeLabel, &Self::statLabel, &Self::awayLabel>(type);
}

void MatchStatRenderer::OnStartInIsolationMode() {
  ListItem::OnStartInIsolationMode();
  // The sample is used only where the row has no data yet.
  if (!Data()) SetData(match::MatchStat{match::MatchStatType::Passes, 31, 24});
}

void MatchStatRenderer::OnDataChanged() {
  ListItem::OnDataChanged();
  const auto& stat = ui::GetData<match::MatchStat>(Data());
  // Set without std::to_string, unlike the ratings in other rows: how a value reads is left to the
  // statistic.
  homeLabel->SetText(stat.Home());
  statLabel->SetText(stat.Name());
  awayLabel->SetText(stat.Away());
}

}  // namespace screens
