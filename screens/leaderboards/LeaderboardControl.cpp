#include "screens/leaderboards/LeaderboardControl.h"

#include <algorithm>

#include "core/QvLog.h"
#include "model/user/UserIds.h"
#include "screens/kit/PinnedRow.h"
#include "screens/leaderboards/LeaderboardSeparatorRenderer.h"
#include "ui/tree/LayoutingManager.h"
#include "world/sample/World.h"

namespace screens {
namespace {

constexpr int FadingRows = 15;  // so many come in one after another
constexpr float SecondsBetweenRows = 0.1f;

const auto& UserOf(const Communication::LeaderboardUserInfo& club) { return club.user; }
const auto& UserOf(const Communication::LegendsLeaderboardEntry& club) { return club.userInfo; }

struct Rows {
  std::shared_ptr<ui::DataList> list = std::make_shared<ui::DataList>();
  int mine = -1;
};

// With dots at the first gap between positions.
template <class Club>
Rows RowsOf(const std::vector<std::shared_ptr<Club>>& clubs) {
  Rows rows;
  bool hasGap = false;
  for (size_t i = 0; i < clubs.size(); ++i) {
    const int32_t skipped = i == 0 ? 0 : clubs[i]->position - clubs[i - 1]->position - 1;
    if (skipped != 0 && !hasGap) rows.list->emplace_back(skipped);
    hasGap = hasGap || skipped != 0;
    const auto& user = UserOf(*clubs[i]);
    if (rows.mine < 0 && user && user->userId == model::MyUserId()) rows.mine = int(rows.list->size());
    rows.list->emplace_back(clubs[i]);
  }
  return rows;
}

}  // namespace

void LeaderboardControl::Describe(base::Description<LeaderboardControl>& type) {
  using Self = LeaderboardControl;
  type.Name("LeaderboardControl").Base<Control>();
  ui::SkinParts<&Self::leaderboardHeader, &Self::lstLeaderboard, &Self::myTeamRenderer>(type);
}

void LeaderboardControl::OnConstructed() {
  Control::OnConstructed();
  const auto rows = ui::ListItemInstantiator::Get<LeaderboardRankRenderer>();
  rows->Map<int32_t, LeaderboardSeparatorRenderer>();
  lstLeaderboard->SetItemInstantiator(rows);
  lstLeaderboard->ContentHolder().PositionChanged() += {this, &LeaderboardControl::FollowMyRow};
  myTeamRenderer->Parent()->ChildrenLayouted += [this] {  // the rows have their places when all is laid out
    ui::LayoutingManager::CallOnceOnLayoutingDone({this, &LeaderboardControl::FollowMyRow});
  };
}

void LeaderboardControl::OnStartInIsolationMode() {
  Control::OnStartInIsolationMode();
  RefreshData(Communication::SampleLegends()->entries);
}

void LeaderboardControl::RefreshData(const std::vector<std::shared_ptr<Communication::LeaderboardUserInfo>>& clubs) {
  const Rows rows = RowsOf(clubs);
  SetLeaderboardData(rows.list, rows.mine, HeaderType::Fans);
}

void LeaderboardControl::RefreshData(
    const std::vector<std::shared_ptr<Communication::LegendsLeaderboardEntry>>& clubs) {
  const Rows rows = RowsOf(clubs);
  SetLeaderboardData(rows.list, rows.mine, HeaderType::Legends);
}

void LeaderboardControl::SetLeaderboardData(std::shared_ptr<ui::DataList> rows, int myRow, HeaderType type) {
  leaderboardHeader->SetData(type);
  myTeamRendererIndex = myRow;
  lstLeaderboard->SetDataProvider(rows);
  for (int i = 0; i < int(rows->size()); ++i) {
    ui::ListItem& row = *lstLeaderboard->GetListItem(i);
    row.SetVisible(i != myRow);
    if (auto* club = dynamic_cast<LeaderboardRankRenderer*>(&row); club && i < FadingRows && i != myRow)
      club->DoShowAnimation(float(i) * SecondsBetweenRows, true);
  }
  myTeamRenderer->SetVisible(myRow >= 0);
  lstLeaderboard->ScrollToTop();
  if (myRow < 0) return core::QvLog::Error("My team renderer is -1!", "UI");
  myTeamRenderer->SetData((*rows)[size_t(myRow)]);
  myTeamRenderer->DoShowAnimation(0.3f, false);
  FollowMyRow();
}

void LeaderboardControl::FollowMyRow() { PinRow(*myTeamRenderer, *lstLeaderboard, myTeamRendererIndex); }

}  // namespace screens
