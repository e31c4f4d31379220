#pragma once

#include "screens/teams/MatchListItem.h"
#include "screens/teams/MatchPreviewControl.h"
#include "ui/controls/Button.h"
#include "ui/lists/ListControl.h"

namespace screens {

// What the user can do next in his league: play a home match, wait for the away matches or the next round, or look at
// how the season ended. Refresh shows what LeagueModel has.
class LeagueNextMatchControl : public ui::DataControl {
 public:
  static void Describe(base::Description<LeagueNextMatchControl>& type);

 protected:
  void OnConstructed();
  void OnStartInIsolationMode() override;
  void OnStartInRuntime() override;
  void OnDataChanged() override;

 private:
  void ShowMatch(const model::MatchWrapper& match, int32_t roundIndex);
  void ShowAwayMatches();
  void ShowEndOfLeague();
  void RefreshTimeLeft();
  void OnPlayButtonClick();

  std::shared_ptr<ui::Group> mainGroup, bottomGroup, nextMatchGroup, noHomeMatchesGroup;
  std::shared_ptr<ui::Group> noHomeMatchesNormalRoundGroup, noHomeMatchesLastRoundGroup, leagueEndGroup;
  std::shared_ptr<MatchPreviewControl> matchPreviewControl;
  std::shared_ptr<ui::Button> playButton;
  std::shared_ptr<ui::ListControl> awayMatchesList;
  std::shared_ptr<TeamEmblem> teamEmblem;
  std::shared_ptr<ui::Label> roundLabel, matchCountLabel, timerLabel, nextMatchTimerLabel, noHomeRoundLabel;
  std::shared_ptr<ui::Label> noHomeTimerLabel, leagueEndsLabel, leagueEndsLabel2, teamNameLabel, playerNameLabel;
  std::shared_ptr<ui::Label> leagueEndRankLabel, leagueEndPointsLabel;
};

}  // namespace screens
