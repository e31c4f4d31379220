#pragma once

#include "screens/teams/TeamEmblem.h"
#include "ui/controls/Label.h"
#include "ui/controls/ProgressBar.h"

namespace screens {

// The user's club, and how far its fans have brought it on the trophy road, which a tap opens.
class HomeScreenTeamInfoAndTrophyRoadControl : public ui::Control {
 public:
  static void Describe(base::Description<HomeScreenTeamInfoAndTrophyRoadControl>& type);

  void RefreshData();  // from the models
  void RefreshTrophyRoad();

 protected:
  void OnStartInRuntime() override;

 private:
  std::shared_ptr<ui::Image> fadedBackground;
  std::shared_ptr<TeamEmblem> teamEmblem;
  std::shared_ptr<ui::Label> teamName, userName, ovrValue, claimRewardLabel, fans;
  std::shared_ptr<ui::Group> progressGroup;
  std::shared_ptr<ui::ProgressBar> progress;
};

}  // namespace screens
