#include "screens/cups/ClLeaderboardUpdatePopup.h"

#include <algorithm>

#include "core/QvLog.h"
#include "screens/cups/SampleCups.h"
#include "screens/kit/Rows.h"
#include "screens/kit/TableClimb.h"
#include "screens/kit/Tween.h"
#include "ui/tree/Application.h"

namespace screens {
namespace {

constexpr float FadeSeconds = 0.4f;

}  // namespace

void ClLeaderboardUpdatePopup::Describe(base::Description<ClLeaderboardUpdatePopup>& type) {
  using Self = ClLeaderboardUpdatePopup;
  type.Name("ClLeaderboardUpdatePopup").Base<TellmarBlurFullscreenPopup>();
  ui::SkinParts<&Self::tableList>(type);
}

void ClLeaderboardUpdatePopup::OnConstructed(Table newTable, int32_t positionBefore) {
  TellmarBlurFullscreenPopup::OnConstructed();
  table = newTable || !ui::Application::IsInIsolationMode() ? std::move(newTable) : SampleGroupTable();
  if (!table) core::QvLog::Error("No Data for LeaderboardUpdatePopup!", "UI");
  oldPosition = positionBefore;
  SafeSubscribe(Click(), [this] { Close(); });
}

void ClLeaderboardUpdatePopup::OnStart() {
  TellmarBlurFullscreenPopup::OnStart();
  if (!table) return;
  auto clubs = table->participants;
  const int32_t position = table->UserPosition();
  const auto last = int32_t(clubs.size()) - 1;
  const int32_t from = std::min(oldPosition, last);
  const bool hasClimbed = position >= 0 && position < from;
  if (hasClimbed) std::rotate(clubs.begin() + position, clubs.begin() + position + 1, clubs.begin() + from + 1);
  tableList->SetDataProvider(CopiesOf(clubs));
  if (!hasClimbed) return;

  // Who was in no group comes from below it.
  const auto showPlace = [this, from, climber = tableList->GetListItem(from)](ui::ListItem& row, int place) {
    const bool isOldPlace = &row == climber && place == from;
    static_cast<ChLeagueListItem&>(row).ShowRank(isOldPlace ? oldPosition : place);
  };
  for (int32_t row = position; row <= from; ++row) showPlace(*tableList->GetListItem(row), row);
  CloseButton().SetAlpha(0);
  CloseButton().SetClickable(false);
  ClimbInTable(*tableList, {.from = from,
                            .to = position,
                            .showPlace = showPlace,
                            .onFinished = {this, &ClLeaderboardUpdatePopup::ShowCloseButton}});
}

void ClLeaderboardUpdatePopup::ShowCloseButton() {
  CloseButton().SetClickable(true);
  AutoDispose(Tween(0, 1, FadeSeconds, [this](float alpha) { CloseButton().SetAlpha(alpha); }));
}

}  // namespace screens
