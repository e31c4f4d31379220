#pragma once

#include "base/Routine.h"
#include "screens/interlude/MatchTeamControl.h"
#include "screens/interlude/MatchTitleControl.h"
#include "screens/teams/TeamOvrControl.h"
#include "ui/controls/Button.h"
#include "ui/lists/ListControl.h"

namespace screens {

// A match after its final whistle: the score, how each highlight ended, and what both sides did. The user comes first,
// wherever he played.
//
//   panel->SetData(matchData);
//   co_await panel->DoIntroAnimation();  // until the user goes on
class MatchEndedControl : public ui::Control {
 public:
  static void Describe(base::Description<MatchEndedControl>& type);

  void SetData(const match::MatchData& matchData);
  base::Routine DoIntroAnimation();

 protected:
  void OnStartInRuntime() override;
  void OnStartInIsolationMode() override;

 private:
  void SetMatchScore(const match::MatchData& matchData);
  void SetAggregateScore(const match::MatchData& matchData);
  void OnContinueButtonClick() { isOver = true; }

  std::shared_ptr<MatchTitleControl> infoGroup;
  std::shared_ptr<ui::Group> participantsGroup, aggregateGroup, timelineGroup, statsGroup;
  std::shared_ptr<ui::Image> leftStatHeaderLine, rightStatHeaderLine;
  std::shared_ptr<MatchTeamControl> userTeamControl, opponentTeamControl;
  std::shared_ptr<TeamOvrControl> userOvrControl, opponentOvrControl;
  std::shared_ptr<ui::Label> userWinnerLabel, opponentWinnerLabel, scoreLabel, aggregateLabel;
  std::shared_ptr<ui::ListControl> timelineActionList, statsList;
  std::shared_ptr<ui::Button> continueButton;
  bool isOver = false;
};

}  // namespace screens
