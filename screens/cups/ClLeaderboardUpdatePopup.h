#pragma once

#include "screens/cups/ChLeagueListItem.h"
#include "screens/popups/TellmarBlurFullscreenPopup.h"
#include "ui/lists/ListControl.h"

namespace screens {

// Shows how the user has climbed in his group: his row passes the others. Who hasn't climbed sees the table as it is.
//
//   app->Popups().Open<ClLeaderboardUpdatePopup>(group->table, oldPosition);
class ClLeaderboardUpdatePopup : public TellmarBlurFullscreenPopup {
 public:
  using Table = std::shared_ptr<const model::ChampionsLeagueGroupTableWrapper>;

  static void Describe(base::Description<ClLeaderboardUpdatePopup>& type);

 protected:
  // The position before the match, from 0. Without a table it stays empty, and the log says so.
  void OnConstructed(Table table = nullptr, int32_t oldPosition = 3);
  void OnStart() override;

 private:
  void ShowCloseButton();

  Table table;
  int32_t oldPosition = 0;
  std::shared_ptr<ui::ListControl> tableList;
};

}  // namespace screens
