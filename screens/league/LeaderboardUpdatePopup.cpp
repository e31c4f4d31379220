/*
 * Shows a slice of at most six rows of the league table and, where the user has risen, lets his
 * row climb through it. OnConstructed takes the table and the old position and fills the emblem
 * and name; OnStart picks the slice, puts his row back at its old place, hands the rows to the
 * list and starts the climb. The table is expected in its new order, since a club's index in it
 * serves as its place. After a climb, ShowCloseButton brings back the button that OnStart hid.
 */
#include "screens/league/LeaderboardUpdatePopup.h"

#include <algorithm>

#include "core/QvLog.h"
#include "screens/kit/Rows.h"
#include "screens/kit/TableClimb.h"
#include "screens/kit/Tween.h"
#include "screens/league/SampleLeague.h"
#include "screens/results/CompetitionLook.h"
#include "ui/tree/Application.h"

namespace screens {
namespace {

constexpr int32_t ShownRows = 6;
constexpr float FadeSeconds = 0.4f;

}  // namespace

void LeaderboardUpdatePopup::Describe(base::Description<LeaderboardUpdatePopup>& type) {
  using Self = LeaderboardUpdatePopup;
  type.Name("LeaderboardUpdatePopup").Base<TellmarBlurFullscreenPopup>();
  ui::SkinParts<&Self::currentLeagueEmblem, &Self::currentLeagueName, &Self::leagueList>(type);
}

void LeaderboardUpdatePopup::OnConstructed(Table newTable, int32_t positionBefore) {
  TellmarBlurFullscreenPopup::OnConstructed();
  table = newTable.empty() && ui::Application::IsInIsolationMode() ? SampleLeagueTable() : std::move(newTable);
  if (table.empty()) core::QvLog::Error("No Data for LeaderboardUpdatePopup!", "UI");
  oldPosition = positionBefore;
  // The first club's division stands for the whole table; an empty one falls back to division 1,
  // so that the header still has a look.
  const CompetitionLook look(Communication::MatchType::League, table.empty() ? 1 : table.front()->divisionId);
  currentLeagueEmblem->SetSource(look.emblem);
  currentLeagueName->SetText(look.name);
  SafeSubscribe(Click(), [this] { Close(); });
}

void LeaderboardUpdatePopup::OnStart() {
  TellmarBlurFullscreenPopup::OnStart();
  if (table.empty()) return;
  const auto mine = std::ranges::find_if(table, [](const auto& club) { return club->isMe; });
  const auto position = int32_t(mine - table.begin());
  // From here on places count from 0. An old position beyond the table's end counts as its last
  // row: 12 in a table of 10 gives 9.
  const int32_t before = std::min(oldPosition, int32_t(table.size())) - 1;
  const bool hasClimbed = mine != table.end() && position < before;

  // The old place is the last row, or the new one the first where both don't fit.
  const int32_t last = hasClimbed ? before : position;
  // With the old place at 8 and the new one at 6, first is 3 and rows 3 to 8 are shown. From 8 to
  // 0, the upper bound of the clamp gives 0, so that the new place stays in view.
  const int32_t first = std::clamp(last - ShownRows + 1, 0, position);
  Table rows(table.begin() + first, table.begin() + std::min(first + ShownRows, int32_t(table.size())));
  // Both are indexes into the slice. From 8 to 0 the old place lies outside it, so from is cut to
  // 5, the last shown row.
  const int32_t from = std::min(before - first, int32_t(rows.size()) - 1), to = position - first;
  // Takes his row out of its new place and puts it at the old one, while the rows between move up
  // by one. The list must get this order, as the climb then undoes it.
  if (hasClimbed) std::rotate(rows.begin() + to, rows.begin() + to + 1, rows.begin() + from + 1);
  leagueList->SetDataProvider(CopiesOf(rows));
  if (!hasClimbed) return;

  // Where his old place lies below the shown rows, he comes from there.
  const auto showPlace = [first, from, before, climber = leagueList->GetListItem(from)](ui::ListItem& row, int place) {
    // Just the climbing row, and just while it still stands at its start, shows the old rank. A
    // club that takes over that place shows the rank that belongs to it.
    const bool isOldPlace = &row == climber && place == from;
    static_cast<LeagueListItem&>(row).ShowRank(isOldPlace ? before : first + place);
  };
  // The rotation changed the order between these two places alone, so the other rows keep their
  // ranks.
  for (int32_t row = to; row <= from; ++row) showPlace(*leagueList->GetListItem(row), row);
  CloseButton().SetAlpha(0);
  CloseButton().SetClickable(false);
  ClimbInTable(
      *leagueList,
      {.from = from, .to = to, .showPlace = showPlace, .onFinished = {this, &LeaderboardUpdatePopup::ShowCloseButton}});
}

void LeaderboardUpdatePopup::ShowCloseButton() {
  CloseButton().SetClickable(true);
  AutoDispose(Tween(0, 1, FadeSeconds, [this](float alpha) { CloseButton().SetAlpha(alpha); }));
}

}  // namespace screens
