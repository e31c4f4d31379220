#pragma once

#include "model/competitions/LeagueWrappers.h"
#include "screens/teams/ClubTableRow.h"

namespace screens {

// A club in a league table, with the pack that its place brings. It shows a model::LeagueUserInfoWrapper.
class LeagueListItem : public ClubTableRow {
 public:
  static void Describe(base::Description<LeagueListItem>& type);

  void ShowRank(int32_t position) override;

 protected:
  void OnConstructed();
  void OnStartInIsolationMode() override;
  void OnDataChanged() override;

 private:
  void OnPackClick(ui::EventArgument& click);  // tells what is in it
  void ShowReward(const model::LeagueUserInfoWrapper& club);

  std::shared_ptr<ui::Image> topRankLabelImg, dash, rewardPackImage;
  std::shared_ptr<ui::Group> rewardColumn, rewardGroup;
};

}  // namespace screens
