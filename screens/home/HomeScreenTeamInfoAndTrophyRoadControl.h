#pragma once

#include "screens/road/TrophyRoadProgressControl.h"
#include "screens/teams/TeamEmblem.h"

namespace screens {

// The user's club, and how far its fans have brought it on the trophy road, which a tap opens.
class HomeScreenTeamInfoAndTrophyRoadControl : public ui::Control {
 public:
  static void Describe(base::Description<HomeScreenTeamInfoAndTrophyRoadControl>& type);

  void RefreshData();  // from the models
  void RefreshTrophyRoad();
  screens::TrophyRoadProgressControl& TrophyRoadProgressControl() const { return *trophyRoadProgressControl; }

 protected:
  void OnStartInRuntime() override;

 private:
  std::shared_ptr<ui::Image> fadedBackground;
  std::shared_ptr<TeamEmblem> teamEmblem;
  std::shared_ptr<ui::Label> teamName, userName, ovrValue, claimRewardLabel;
  std::shared_ptr<screens::TrophyRoadProgressControl> trophyRoadProgressControl;
};

}  // namespace screens
