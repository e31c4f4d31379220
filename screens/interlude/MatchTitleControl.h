#pragma once

#include "match/data/MatchData.h"
#include "ui/controls/Label.h"
#include "ui/controls/LayoutGroups.h"

namespace screens {

// Names a match: its competition, and the stadium or division below.
class MatchTitleControl : public ui::VerticalGroup {
 public:
  static void Describe(base::Description<MatchTitleControl>& type);

  void SetMatch(const match::MatchData& matchData);

 private:
  std::shared_ptr<ui::Label> matchTypeLabel, matchTypeSubLabel;
};

}  // namespace screens
