/*
 * Fills the heading of a round and keeps its countdown moving. New data writes every label, while
 * the timer rewrites only the remaining time; both go through RefreshTimeLeft, which does nothing
 * for a round without an end.
 */
#include "screens/teams/MatchHeaderListItem.h"

#include "content/text/QvLocalization.h"
#include "core/QvTime.h"
#include "model/competitions/LeagueModel.h"
#include "screens/kit/Countdown.h"

namespace screens {

void MatchHeaderListItem::Describe(base::Description<MatchHeaderListItem>& type) {
  using Self = MatchHeaderListItem;
  type.Name("MatchHeaderListItem").Base<ListItem>();
  ui::SkinParts<&Self::dateLabel, &Self::statusLabel, &Self::currentRoundTImeLabel>(type);
}

std::string MatchHeaderListItem::DateText(int32_t daysFromToday) {
  // The days are added to local time, so the date changes at the user's own midnight. A date with
  // month 3 and day 14 asks for "MonthShort_3" and passes 14 as its argument.
  const base::DateTime date = core::QvTime::UtcNow().ToLocal() + base::TimeSpan::FromDays(daysFromToday);
  return content::QvLocalization::Get("MonthShort_" + std::to_string(date.Month()), date.Day());
}

void MatchHeaderListItem::OnStartInIsolationMode() {
  ListItem::OnStartInIsolationMode();
  // A sample stands in only when no data was given.
  if (!Data())
    SetData(MatchHeaderListItemData{
        .roundIndex = 2, .dateText = DateText(0), .endTime = model::LeagueModel::Instance().RoundExpiringTime()});
  RefreshTimeLeft();
}

void MatchHeaderListItem::OnStartInRuntime() {
  ListItem::OnStartInRuntime();
  StartRepeatingTimer(1, {this, &MatchHeaderListItem::RefreshTimeLeft});
}

void MatchHeaderListItem::OnDataChanged() {
  ListItem::OnDataChanged();
  const auto& round = ui::GetData<MatchHeaderListItemData>(Data());
  // The index counts from 0, so 2 is shown as round 3.
  statusLabel->SetText(content::QvLocalization::Get("LeagueGameMode_RoundLabel", round.roundIndex + 1));
  statusLabel->SetColor(round.textColor);
  dateLabel->SetText(round.dateText);
  // Set both ways, so that a countdown from earlier data disappears when the new round has no end.
  currentRoundTImeLabel->SetVisible(round.endTime.has_value());
  RefreshTimeLeft();
}

void MatchHeaderListItem::RefreshTimeLeft() {
  // The timer may fire while the row has no data, hence a lookup that can give null instead of
  // GetData.
  const auto* round = ui::FindData<MatchHeaderListItemData>(Data());
  if (!round || !round->endTime) return;
  currentRoundTImeLabel->SetText(TimeLeft(*round->endTime));
}

}  // namespace screens
