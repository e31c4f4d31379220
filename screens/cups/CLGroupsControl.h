#pragma once

#include "model/competitions/ChampionsLeagueWrappers.h"
#include "ui/lists/ScrollList.h"

namespace screens {

// The user's group in the champions league: its table, and below it the fixtures, opened at the current round. Refresh
// shows what ChampionsLeagueModel has.
class CLGroupsControl : public ui::DataControl {
 public:
  static void Describe(base::Description<CLGroupsControl>& type);

  ui::UiColor MainColor;  // of the rounds' titles

 protected:
  void OnStartInIsolationMode() override;
  void OnDataChanged() override;

 private:
  void RefreshScheduleList(const model::ChampionsLeagueDataWrapper& league);
  void ShowSelectedRound();

  std::shared_ptr<ui::ListControl> standingList;
  std::shared_ptr<ui::ScrollList> scheduleList;
};

}  // namespace screens
