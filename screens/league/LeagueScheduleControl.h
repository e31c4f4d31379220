#pragma once

#include "ui/lists/ScrollList.h"

namespace screens {

// The whole season, round by round, opened at the user's next match. In a round the finished matches come first, then
// those that the user can play. Refresh shows what LeagueModel has.
class LeagueScheduleControl : public ui::DataControl {
 public:
  static void Describe(base::Description<LeagueScheduleControl>& type);

  ui::UiColor MainColor;  // of the rounds' titles

 protected:
  void OnStartInIsolationMode() override;
  void OnDataChanged() override;

 private:
  std::shared_ptr<ui::ScrollList> scheduleList;
};

}  // namespace screens
