#pragma once

#include "model/competitions/LeagueWrappers.h"
#include "screens/cards/BuffedPlayerVfx.h"
#include "ui/controls/Image.h"
#include "ui/controls/Label.h"
#include "ui/lists/ListItem.h"

namespace screens {

// A club in a league table. It shows a model::LeagueUserInfoWrapper; the user's own row has another colour.
class LeagueListItem : public ui::ListItem {
 public:
  static void Describe(base::Description<LeagueListItem>& type);

  void ShowRank(int32_t position);  // from 0; in place of that of its data

 protected:
  void OnConstructed();
  void OnStartInIsolationMode() override;
  void OnDataChanged() override;

 private:
  void OnClick();
  void OnPackClick(ui::EventArgument& click);  // tells what is in it
  void ShowReward(const model::LeagueUserInfoWrapper& club);

  std::shared_ptr<ui::Image> background, topRankLabelImg, emblem, dash, rewardPackImage;
  std::shared_ptr<ui::Label> rank, clubName, userName, matchesPlayedLabel, winsLabel, drawsLabel, lossesLabel;
  std::shared_ptr<ui::Label> goalDifferenceLabel, leaguePoints;
  std::shared_ptr<BuffedPlayerVfx> buffedPlayerVfx;
  std::shared_ptr<ui::Group> rewardGroup;
};

}  // namespace screens
