#pragma once

#include "ui/controls/Image.h"
#include "ui/controls/Label.h"
#include "ui/lists/ListItem.h"

namespace screens {

// A division of the league and the pack for its winners. It shows a model::DivisionInfoWrapper; the user's own has a
// yellow card.
class LeagueDivisionRenderer : public ui::ListItem {
 public:
  static void Describe(base::Description<LeagueDivisionRenderer>& type);

 protected:
  void OnConstructed();
  void OnStartInIsolationMode() override;
  void OnDataChanged() override;

 private:
  void OnPackClick();  // tells what is in it

  std::shared_ptr<ui::Image> currentLeagueImage, leagueEmblemImage, packReward, packBack;
  std::shared_ptr<ui::Group> mainContent, rewardGroup;
  std::shared_ptr<ui::Label> leagueNameLabel, currentLeagueLabel, packLabel;
};

}  // namespace screens
