#pragma once

#include "model/competitions/ChampionsLeagueWrappers.h"
#include "screens/popups/TellmarBlurFullscreenPopup.h"
#include "ui/lists/ListControl.h"

namespace screens {

// A cup round by round: the user's ties of two rounds, and what they brought.
class CupRecapPopup : public TellmarBlurFullscreenPopup {
 public:
  static void Describe(base::Description<CupRecapPopup>& type);

 protected:
  void OnConstructed(std::shared_ptr<const model::CupRecapWrapper> recap = nullptr, int32_t divisionId = 1);

 private:
  std::shared_ptr<ui::Label> competitionName, roundLabel1, roundLabel2, fansAmount;
  std::shared_ptr<ui::Group> round1Group, round2Group;
  std::shared_ptr<ui::ListControl> matches1, matches2;
};

// The champions league in numbers, with the matches of the last round.
class ClRecapPopup : public TellmarBlurFullscreenPopup {
 public:
  static void Describe(base::Description<ClRecapPopup>& type);

 protected:
  void OnConstructed(std::shared_ptr<const model::ChampionsLeagueRecapWrapper> recap = nullptr);

 private:
  std::shared_ptr<ui::Label> totalMatchesLabel, totalMatcheWinsLabel, totalMatchLosesLabel, roundLabel, moreRoundsLabel,
      fansAmount, pointsAmountLabel;
  std::shared_ptr<ui::ListControl> matchesList;
  std::shared_ptr<ui::Group> moreRoundsGroup, pointsGroup;
};

}  // namespace screens
