#include "screens/teams/MatchHeaderListItem.h"

#include "content/text/QvLocalization.h"
#include "core/QvTime.h"
#include "model/competitions/LeagueModel.h"
#include "model/texts/TimeUtilsKx.h"

namespace screens {

void MatchHeaderListItem::Describe(base::Description<MatchHeaderListItem>& type) {
  using Self = MatchHeaderListItem;
  type.Name("MatchHeaderListItem").Base<ListItem>();
  ui::SkinParts<&Self::dateLabel, &Self::statusLabel, &Self::currentRoundTImeLabel>(type);
}

void MatchHeaderListItem::OnStartInIsolationMode() {
  ListItem::OnStartInIsolationMode();
  if (!Data()) SetData(MatchHeaderListItemData{model::LeagueModel::Instance().CurrentRoundIndex(), "Nov 15"});
  RefreshTimeLeft();
}

void MatchHeaderListItem::OnStartInRuntime() {
  ListItem::OnStartInRuntime();
  StartRepeatingTimer(1, {this, &MatchHeaderListItem::RefreshTimeLeft});
  RefreshTimeLeft();
}

void MatchHeaderListItem::OnDataChanged() {
  ListItem::OnDataChanged();
  const auto& round = ui::GetData<MatchHeaderListItemData>(Data());
  statusLabel->SetText(content::QvLocalization::Get("LeagueGameMode_RoundLabel", round.roundIndex + 1));
  statusLabel->SetColor(round.textColor);
  dateLabel->SetText(round.dateText);
  currentRoundTImeLabel->SetVisible(round.roundIndex == model::LeagueModel::Instance().CurrentRoundIndex());
}

void MatchHeaderListItem::RefreshTimeLeft() {
  const auto left = model::LeagueModel::Instance().RoundExpiringTime() - core::QvTime::UtcNow();
  currentRoundTImeLabel->SetText(model::TimeUtilsKx::GetRemainingTimeInDaysOrColonSeparated(left));
}

}  // namespace screens
