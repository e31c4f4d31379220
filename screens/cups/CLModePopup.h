#pragma once

#include "model/competitions/CLMatchStartingPopupData.h"
#include "screens/cups/CLGroupsControl.h"
#include "screens/cups/CLNextMatchControl.h"
#include "screens/cups/KnockoutControl.h"
#include "screens/kit/EndWatch.h"
#include "screens/popups/GameModePopup.h"

namespace screens {

// The champions league: the next match, the user's group and the bracket. It asks for the season whenever it opens, and
// explains the rules to who opens it for the first time.
//
//   app->Popups().Open<CLModePopup>();
class CLModePopup : public GameModePopup, public model::IChampionsLeaguePopup {
 public:
  static void Describe(base::Description<CLModePopup>& type);

 protected:
  void OnConstructed();
  void OnStart() override;
  void OnStartInRuntime() override;

 private:
  void OnCLModelUpdated();
  void QueueRecap(const model::ChampionsLeagueDataWrapper& league);
  void RefreshTabs(bool isParticipating);
  void RefreshHeader();
  void RefreshTimeLeft();

  EndWatch endWatch;
  std::shared_ptr<CLNextMatchControl> cLNextMatchControl;
  std::shared_ptr<CLGroupsControl> cLGroupsControl;
  std::shared_ptr<CLKnockoutControl> cLKnockoutControl;
  std::shared_ptr<ui::Image> currentCLEmblem;
  std::shared_ptr<ui::Label> timerLabel, clNameLabel, clSubtitleLabel;
  std::shared_ptr<ui::Button> rulesButton, rewardsButton;
};

}  // namespace screens
