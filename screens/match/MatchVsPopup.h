#pragma once

#include "match/flow/MatchStarter.h"
#include "screens/interlude/TeamVsControl.h"
#include "screens/popups/FullscreenPopup.h"

namespace screens {

// Stands between the user's wish to play and the match: it asks the server for the match, shows who plays whom, and
// opens the match screen. It closes with a message when there is no match to be had. Until an opponent is shown, a
// stadium match can be called off.
//
//   match::MatchStarter::StartMatch({.matchType = MatchType::League, .matchId = id});
class MatchVsPopup : public FullscreenPopup {
 public:
  static void Describe(base::Description<MatchVsPopup>& type);

 protected:
  void OnConstructed(match::MatchVersusData versusData = {});
  void OnStartInIsolationMode() override;
  void OnStartInRuntime() override;
  void OnDestroy() override;

 private:
  std::string MatchInfo() const;
  void PrepareUi();
  TeamVsControl::ControlData Card(std::shared_ptr<const model::UserDataWrapper> user) const;
  void ShowOpponent(const std::shared_ptr<const model::UserDataWrapper>& opponent);
  void CloseOtherPopups() const;
  void OnMatchDataReady(const std::shared_ptr<match::MatchData>& data);
  void OnMatchStartFailed();
  void OnCancelButtonClick();
  base::Routine OpenMatchScene(std::shared_ptr<const model::UserDataWrapper> opponent);

  bool IsIntroduction() const;  // to one of the first matches: there is nobody to look for
  bool ShowsStadium() const;    // while it comes in

  match::MatchVersusData versus;
  base::Routine opening;
  base::Routine preparing;
  std::weak_ptr<ui::DisplayableControl> cover;  // over an introduction, until the match screen is there
  bool isOpened = false;
  std::shared_ptr<TeamVsControl> localTeam, opponentTeam;
  std::shared_ptr<ui::Image> stadiumImage;
  std::shared_ptr<ui::Label> matchHeaderLabel, searchingLabel, hintContentLabel;
  std::shared_ptr<ui::Group> contentPanel;
  std::shared_ptr<ui::Button> cancelButton;
};

}  // namespace screens
