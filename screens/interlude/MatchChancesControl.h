#pragma once

#include "screens/interlude/ChancesCircleControl.h"
#include "screens/interlude/MatchChances.h"
#include "screens/interlude/MatchTeamControl.h"
#include "screens/interlude/MatchTitleControl.h"
#include "screens/teams/TeamOvrControl.h"

namespace screens {

// What awaits the user before the first highlight: how good both teams are, who has the advantage, and how many chances
// of each difficulty either side will get. Until he has played his first full match, it is explained, and waits for his
// tap.
//
//   panel->SetData(matchData);
//   co_await panel->DoIntroAnimation();
class MatchChancesControl : public ui::Control {
 public:
  static void Describe(base::Description<MatchChancesControl>& type);

  void SetData(const match::MatchData& matchData);
  base::Routine DoIntroAnimation();
  bool IsExplaining() const { return tappedToContinue.has_value(); }

 protected:
  void OnStartInRuntime() override;
  void OnStartInIsolationMode() override;
  void OnDestroy() override;

 private:
  base::Routine Explain();
  base::Routine ShowTapToContinue();
  base::Routine ShowChances();
  void OnClick();

  std::shared_ptr<MatchTitleControl> infoGroup;
  std::shared_ptr<ui::Group> participantsGroup, ovrGroup, advantageGroup, chancesGroup, tooltipGroup;
  std::shared_ptr<ui::Image> tutorialPointerImage;
  std::shared_ptr<MatchTeamControl> userTeamControl, opponentTeamControl;
  std::shared_ptr<TeamOvrControl> userOvrControl, opponentOvrControl;
  std::shared_ptr<ui::Label> userAdvantageLabel, opponentAdvantageLabel, tapToContinueLabel;
  std::shared_ptr<ChancesCircleControl> chancesCircle;
  std::shared_ptr<ui::ListControl> chancesList;
  std::vector<base::Routine> rows;
  base::Routine tapToContinue;
  bool isUserBetter = false;
  std::optional<bool> tappedToContinue;  // only while it waits for that
};

}  // namespace screens
