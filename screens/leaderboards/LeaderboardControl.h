#pragma once

#include "screens/leaderboards/LeaderboardHeaderRenderer.h"
#include "screens/leaderboards/LeaderboardRankRenderer.h"
#include "ui/lists/ScrollList.h"

namespace screens {

// A leaderboard: the best clubs, and behind dots those around the user. His own row never leaves the view.
class LeaderboardControl : public ui::Control {
 public:
  using HeaderType = LeaderboardHeaderRenderer::LeaderboardHeaderType;

  static void Describe(base::Description<LeaderboardControl>& type);

  void RefreshData(const std::vector<std::shared_ptr<Communication::LeaderboardUserInfo>>& clubs);
  void RefreshData(const std::vector<std::shared_ptr<Communication::LegendsLeaderboardEntry>>& clubs);

 protected:
  void OnConstructed();
  void OnStartInIsolationMode() override;

 private:
  void SetLeaderboardData(std::shared_ptr<ui::DataList> rows, int myRow, HeaderType type);
  void FollowMyRow();

  std::shared_ptr<LeaderboardHeaderRenderer> leaderboardHeader;
  std::shared_ptr<ui::ScrollList> lstLeaderboard;
  std::shared_ptr<LeaderboardRankRenderer> myTeamRenderer;
  int myTeamRendererIndex = -1;  // of the user's row in the list
};

}  // namespace screens
