#pragma once

#include "ui/controls/Label.h"
#include "ui/controls/ProgressImage.h"
#include "ui/lists/ListItem.h"
#include "ui/motion/Animation.h"

namespace screens {

// A division of the league and the pack for its winners. It shows a model::DivisionInfoWrapper; the user's own has a
// yellow card.
class LeagueDivisionRenderer : public ui::ListItem {
 public:
  static void Describe(base::Description<LeagueDivisionRenderer>& type);

  void AnimateActiveState(bool isActive, float seconds);  // as if he came to this division, or left it

 protected:
  void OnConstructed();
  void OnStartInIsolationMode() override;
  void OnDataChanged() override;

 private:
  void OnPackClick();                 // tells what is in it
  void ShowActivity(float activity);  // 1 for the user's own, 0 for others

  std::shared_ptr<ui::Animation> stateChange;
  std::shared_ptr<ui::ProgressImage> currentLeagueImage;
  std::shared_ptr<ui::Image> leagueEmblemImage, packReward, packBack;
  std::shared_ptr<ui::Group> mainContent, rewardGroup;
  std::shared_ptr<ui::Label> leagueNameLabel, currentLeagueLabel, packLabel;
};

}  // namespace screens
