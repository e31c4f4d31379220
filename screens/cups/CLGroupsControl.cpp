#include "screens/cups/CLGroupsControl.h"

#include <algorithm>

#include "model/competitions/ChampionsLeagueModel.h"
#include "model/user/UserIds.h"
#include "screens/cups/SampleCups.h"
#include "screens/kit/Rows.h"
#include "screens/teams/MatchHeaderListItem.h"
#include "screens/teams/MatchListItem.h"

namespace screens {

void CLGroupsControl::Describe(base::Description<CLGroupsControl>& type) {
  using Self = CLGroupsControl;
  type.Name("CLGroupsControl").Base<DataControl>();
  type.Field<&Self::MainColor>("MainColor");
  ui::SkinParts<&Self::standingList, &Self::scheduleList>(type);
}

void CLGroupsControl::OnStartInIsolationMode() {
  DataControl::OnStartInIsolationMode();
  SampleChampionsLeague();
  Refresh();
}

void CLGroupsControl::OnDataChanged() {
  DataControl::OnDataChanged();
  const auto league = model::ChampionsLeagueModel::Instance().CLData();
  if (!league || !league->myGroup) return;
  standingList->SetDataProvider(CopiesOf(league->myGroup->table->participants));
  RefreshScheduleList(*league);
}

void CLGroupsControl::RefreshScheduleList(const model::ChampionsLeagueDataWrapper& league) {
  const auto order = [&](const model::MatchWrapper& match) {
    if (match.IsFinished()) return 0;
    return match.IsParticipant(model::MyUserId()) ? 1 : 2;
  };
  const auto rows = std::make_shared<ui::DataList>();
  int current = -1;
  for (const auto& round : league.myGroup->rounds) {
    const bool isCurrent = round->roundIndex == league.roundIndex;
    rows->emplace_back(MatchHeaderListItem::MatchHeaderListItemData{
        .roundIndex = round->roundIndex,
        .dateText = MatchHeaderListItem::DateText(round->roundIndex - league.roundIndex),
        .textColor = MainColor,
        .endTime = isCurrent ? std::optional(round->expiresAt) : std::nullopt});
    if (isCurrent) current = int(rows->size());
    auto matches = round->matches;
    std::ranges::stable_sort(matches, {}, [&](const auto& match) { return order(*match); });
    for (const auto& match : matches)
      rows->emplace_back(
          MatchListItem::MatchListItemData{match, league.nextMatch && league.nextMatch->matchId == match->matchId});
  }
  const int last = int(rows->size()) - 1;
  scheduleList->SetSelectedIndex(current < 0 ? last : std::min(current, last));
  scheduleList->SetDataProvider(rows);
  ShowSelectedRound();
}

// No match is cut in two above the selected one: the first round is on top if there is room, else that match's own.
void CLGroupsControl::ShowSelectedRound() {
  const int first = scheduleList->SelectedIndex();
  scheduleList->ScrollToTop();
  if (first < 2 || scheduleList->GetLastVisibleRendererIndex() > first) return;
  const auto* lastBefore = scheduleList->GetListItem(first - 2);
  const float head = scheduleList->GetListItem(first)->Y() - lastBefore->Y() - lastBefore->Size().height;
  scheduleList->ScrollToBottom();
  scheduleList->ScrollToSelected(ui::ScrollToSelectedKind::ScrollUntilJustFits, {0, head});
}

}  // namespace screens
