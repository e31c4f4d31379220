#pragma once

#include "model/competitions/CupWrappers.h"
#include "screens/cups/KnockoutEndControl.h"
#include "screens/teams/MatchPreviewControl.h"
#include "ui/controls/Button.h"

namespace screens {

// What the user can do next in the cup: play the next match of his tie, wait for the next round, or look at how the cup
// ended. Refresh shows what CupModel has.
class CupNextMatchControl : public ui::DataControl {
 public:
  static void Describe(base::Description<CupNextMatchControl>& type);

 protected:
  void OnConstructed();
  void OnStartInIsolationMode() override;
  void OnStartInRuntime() override;
  void OnDataChanged() override;

 private:
  void ShowNextMatch(const model::MatchWrapper& match, const model::CupTieWrapper& tie);
  void ShowNextRound(const model::CupTieWrapper& tie);
  void ShowEnd(const model::CupDataWrapper& cup);
  void RefreshTimeLeft();
  void OnPlayButtonClick();

  std::shared_ptr<ui::Group> mainGroup, bottomGroup, nextMatchGroup;
  std::shared_ptr<MatchPreviewControl> matchPreviewControl;
  std::shared_ptr<KnockoutEndControl> cupEndGroup;
  std::shared_ptr<ui::Button> playButton;
  std::shared_ptr<ui::Label> legLabel, roundLabel, matchCountLabel, timerLabel, nextMatchTimerLabel;
};

}  // namespace screens
