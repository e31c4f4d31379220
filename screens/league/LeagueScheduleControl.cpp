#include "screens/league/LeagueScheduleControl.h"

#include <algorithm>

#include "model/competitions/LeagueModel.h"
#include "model/user/UserIds.h"
#include "screens/league/SampleLeague.h"
#include "screens/teams/MatchHeaderListItem.h"
#include "screens/teams/MatchListItem.h"

namespace screens {
namespace {

int OrderInRound(const model::MatchWrapper& match) {
  if (match.IsFinished()) return 0;
  return match.homeParticipant && model::UserIdOf(*match.homeParticipant) == model::MyUserId() ? 1 : 2;
}

}  // namespace

void LeagueScheduleControl::Describe(base::Description<LeagueScheduleControl>& type) {
  using Self = LeagueScheduleControl;
  type.Name("LeagueScheduleControl").Base<DataControl>();
  type.Field<&Self::MainColor>("MainColor");
  ui::SkinParts<&Self::scheduleList>(type);
}

void LeagueScheduleControl::OnStartInIsolationMode() {
  DataControl::OnStartInIsolationMode();
  FillWithSampleLeague();
  Refresh();
}

void LeagueScheduleControl::OnDataChanged() {
  DataControl::OnDataChanged();
  const auto& league = model::LeagueModel::Instance();
  const auto rows = std::make_shared<ui::DataList>();
  int nextMatch = -1;
  for (const auto& round : league.Rounds()) {
    const int32_t daysFromToday = round->roundIndex - league.CurrentRoundIndex();
    rows->emplace_back(MatchHeaderListItem::MatchHeaderListItemData{
        .roundIndex = round->roundIndex,
        .dateText = MatchHeaderListItem::DateText(daysFromToday),
        .textColor = MainColor,
        .endTime = daysFromToday == 0 ? std::optional(league.RoundExpiringTime()) : std::nullopt});
    auto matches = round->matches;
    std::ranges::stable_sort(matches, {}, [](const auto& match) { return OrderInRound(*match); });
    for (const auto& match : matches) {
      const bool isNext =
          OrderInRound(*match) == 1 && league.NextMatch() && match->matchId == league.NextMatch()->matchId;
      if (isNext) nextMatch = int(rows->size());
      rows->emplace_back(MatchListItem::MatchListItemData{match, isNext});
    }
  }
  scheduleList->SetSelectedIndex(nextMatch >= 0 ? nextMatch : int(rows->size()) - 1);
  scheduleList->SetDataProvider(rows);
  scheduleList->ScrollToSelected(ui::ScrollToSelectedKind::ScrollUntilCentered);
}

}  // namespace screens
