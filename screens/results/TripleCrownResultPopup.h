#pragma once

#include "model/competitions/TripleCrownModel.h"
#include "screens/popups/TellmarBlurFullscreenPopup.h"
#include "screens/teams/TeamEmblem.h"
#include "ui/lists/ListControl.h"
#include "ui/overlays/PopupController.h"

namespace screens {

// Celebrates a season in which the user won two or three competitions, and gives him the reward. It ends only with
// that.
//
//   TripleCrownResultPopup::Queue();  // if there was such a season
class TripleCrownResultPopup : public TellmarBlurFullscreenPopup {
 public:
  using Result = std::shared_ptr<const model::PreviousSeasonMultipleCrownsResultWrapper>;

  static void Describe(base::Description<TripleCrownResultPopup>& type);

  static void Queue();

 protected:
  void OnConstructed(Result result = nullptr);
  void OnStart() override;

 private:
  void ClaimReward();

  bool hasClaimed = false;
  Result result;
  std::shared_ptr<TeamEmblem> emblem;
  std::shared_ptr<ui::Label> clubName, resultTitle, resultDescription;
  std::shared_ptr<ui::Image> crownGlow1, crownGlow2, crownGlow3, crown1, crown2, crown3;
  std::shared_ptr<ui::Group> rewardsGroup;
  std::shared_ptr<ui::ListControl> currencyRewardList;
  std::shared_ptr<ui::Button> claimButton;
};

}  // namespace screens
