#pragma once

#include "screens/kit/TabHolder.h"
#include "screens/leaderboards/LeaderboardControl.h"
#include "ui/tree/SceneHolder.h"

namespace screens {

// The main screen's social tab: the best clubs of the game by fans, and by titles. Each visit asks for them anew.
class LegendsLeaderboardSubScreen : public ui::UiSubScreen {
 public:
  static void Describe(base::Description<LegendsLeaderboardSubScreen>& type);

 protected:
  void OnConstructed();
  void OnStart() override;

 private:
  void GetLeaderboards();
  void OnTabSelected();

  std::shared_ptr<TabHolder> tabHolder;
  std::shared_ptr<LeaderboardControl> fansLeaderboard, legendsLeaderboard;
  std::shared_ptr<ui::Group> fansLeaderboardHeader, legendsLeaderboardHeader;
};

}  // namespace screens
