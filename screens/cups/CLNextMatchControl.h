#pragma once

#include "model/competitions/ChampionsLeagueWrappers.h"
#include "screens/cups/KnockoutEndControl.h"
#include "screens/teams/MatchPreviewControl.h"
#include "ui/controls/Button.h"
#include "ui/render/IUiUpdatable.h"

namespace screens {

// What the user can do next in the champions league: play his match at its time, wait for it or for the end of the
// groups, or look at how the season ended. Refresh shows what ChampionsLeagueModel has.
class CLNextMatchControl : public ui::DataControl, public ui::IUiUpdatable {
 public:
  static void Describe(base::Description<CLNextMatchControl>& type);

 protected:
  void OnConstructed();
  void OnStartInIsolationMode() override;
  void OnStartInRuntime() override;
  void OnDataChanged() override;
  void Update(float deltaSeconds) override;  // the moment in which the match can begin lasts no second

 private:
  using Data = model::ChampionsLeagueDataWrapper;

  void ShowNextMatch(const Data& league);
  void ShowNextRound(const Data& league);
  void ShowKickOff(const Data& league);
  void ShowEnd(const Data& league);
  void RefreshTimeLeft();
  void OnPlayButtonClick();

  bool couldStart = false;
  std::shared_ptr<ui::Group> mainGroup, playGroup, nextMatchGroup, waitForGroupsToEnd;
  std::shared_ptr<MatchPreviewControl> matchPreviewControl;
  std::shared_ptr<KnockoutEndControl> clEndGroup;
  std::shared_ptr<TeamControl> waitingForGroupsTeamControl;
  std::shared_ptr<ui::Button> playButton;
  std::shared_ptr<ui::Label> matchTypeLabel, roundLabel, matchCountLabel, timerHeaderLabel, timerLabel;
  std::shared_ptr<ui::Label> nextMatchLabel, nextMatchTimerLabel, nextMatchInfoLabel, groupsEndLabel;
};

}  // namespace screens
