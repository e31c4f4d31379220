#pragma once

#include "model/competitions/CLMatchStartingPopupData.h"
#include "screens/cups/CLGroupsControl.h"
#include "screens/cups/CLNextMatchControl.h"
#include "screens/cups/KnockoutControl.h"
#include "screens/popups/GameModePopup.h"

namespace screens {

// The champions league: the next match, the user's group and the bracket. It explains the rules to who opens it for the
// first time.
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
  void RefreshHeader() override;
  bool IsInShort() const override;
  void RefreshPages() override;
  std::optional<Ends> GetEnds() const override;
  ui::Label& TimerLabel() const override { return *timerLabel; }
  void QueueRecap(const model::ChampionsLeagueDataWrapper& league);
  void RefreshTabs(bool isParticipating);

  std::shared_ptr<CLNextMatchControl> cLNextMatchControl;
  std::shared_ptr<CLGroupsControl> cLGroupsControl;
  std::shared_ptr<CLKnockoutControl> cLKnockoutControl;
  std::shared_ptr<ui::Image> currentCLEmblem;
  std::shared_ptr<ui::Label> timerLabel, clNameLabel, clSubtitleLabel;
  std::shared_ptr<ui::Button> rulesButton, rewardsButton;
};

}  // namespace screens
