#pragma once

#include "screens/league/LeagueListItem.h"
#include "screens/popups/TellmarBlurFullscreenPopup.h"
#include "ui/lists/ListControl.h"

namespace screens {

// Shows how the user has climbed in his league: a part of the table, in which his row passes the others. Who hasn't
// climbed sees the table as it is.
//
//   app->Popups().Open<LeaderboardUpdatePopup>(LeagueModel::Instance().LeagueList(), oldPosition);
class LeaderboardUpdatePopup : public TellmarBlurFullscreenPopup {
 public:
  using Table = std::vector<std::shared_ptr<const model::LeagueUserInfoWrapper>>;

  static void Describe(base::Description<LeaderboardUpdatePopup>& type);

 protected:
  // The position before the match, from 1. Without a table it stays empty, and the log says so.
  void OnConstructed(Table table = {}, int32_t oldPosition = 9);
  void OnStart() override;

 private:
  void ShowCloseButton();

  Table table;
  int32_t oldPosition = 1;
  std::shared_ptr<ui::Image> currentLeagueEmblem;
  std::shared_ptr<ui::Label> currentLeagueName;
  std::shared_ptr<ui::ListControl> leagueList;
};

}  // namespace screens
