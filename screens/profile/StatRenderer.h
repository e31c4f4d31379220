#pragma once

#include "ui/controls/Label.h"
#include "ui/controls/ProgressBar.h"
#include "ui/lists/ListItem.h"

namespace screens {

// A statistic of a match, home against away: each bar is the side's share, in the winner's or the loser's colour. Its
// data is a MatchStat.
class StatRenderer : public ui::ListItem {
 public:
  static void Describe(base::Description<StatRenderer>& type);

 protected:
  void OnDataChanged() override;
  void OnStartInIsolationMode() override;

 private:
  std::shared_ptr<ui::ProgressBar> homeProgressBar, awayProgress;
  std::shared_ptr<ui::Label> homeValue, lblStatname, awayValue;
};

}  // namespace screens
