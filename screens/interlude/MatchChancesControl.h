#pragma once

#include "screens/interlude/MatchChances.h"
#include "screens/interlude/MatchTeamControl.h"
#include "screens/interlude/MatchTitleControl.h"
#include "screens/teams/TeamOvrControl.h"

namespace screens {

// What awaits the user before the first highlight: how good both teams are, who has the advantage, and how many chances
// of each difficulty either side will get.
//
//   panel->SetData(matchData);
//   co_await panel->DoIntroAnimation();
class MatchChancesControl : public ui::Control {
 public:
  static void Describe(base::Description<MatchChancesControl>& type);

  void SetData(const match::MatchData& matchData);
  base::Routine DoIntroAnimation();

 protected:
  void OnDestroy() override;

 private:
  base::Routine ShowChances();

  std::shared_ptr<MatchTitleControl> infoGroup;
  std::shared_ptr<ui::Group> participantsGroup, ovrGroup, advantageGroup, chancesGroup;
  std::shared_ptr<MatchTeamControl> userTeamControl, opponentTeamControl;
  std::shared_ptr<TeamOvrControl> userOvrControl, opponentOvrControl;
  std::shared_ptr<ui::Label> userAdvantageLabel, opponentAdvantageLabel;
  std::shared_ptr<ui::ListControl> chancesList;
  std::vector<base::Routine> rows;
};

}  // namespace screens
