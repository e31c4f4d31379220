#pragma once

#include "ui/controls/Label.h"
#include "ui/lists/ListItem.h"

namespace screens {

// A row of the comparison at the end of a match. It shows a match::MatchStat.
class MatchStatRenderer : public ui::ListItem {
 public:
  static void Describe(base::Description<MatchStatRenderer>& type);

 protected:
  void OnStartInIsolationMode() override;
  void OnDataChanged() override;

 private:
  std::shared_ptr<ui::Label> homeLabel, statLabel, awayLabel;
};

}  // namespace screens
