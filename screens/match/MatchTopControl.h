#pragma once

#include "match/data/MatchData.h"
#include "ui/controls/Label.h"

namespace screens {

// The bar on top of a match: who plays, and the score.
class MatchTopControl : public ui::Control {
 public:
  static void Describe(base::Description<MatchTopControl>& type);

  void InitializeAll(const match::MatchData& matchData);
  void RefreshScoreText(const match::MatchData& matchData);

 private:
  std::shared_ptr<ui::Label> playerTeamName, opponentTeamName, homeScoreLabel, awayScoreLabel;
  model::MatchScore shown;
};

}  // namespace screens
