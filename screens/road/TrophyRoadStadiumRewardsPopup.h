#pragma once

#include "model/trophyroad/TrophyRoadMilestoneWrapper.h"
#include "screens/cards/RewardCards.h"
#include "screens/popups/BubblePopup.h"

namespace screens {

// A stadium of the trophy road, and the player who comes with it, if there is one.
class TrophyRoadStadiumRewardsPopup : public BubblePopup {
 public:
  static void Describe(base::Description<TrophyRoadStadiumRewardsPopup>& type);

 protected:
  using MilestonePtr = std::shared_ptr<const model::TrophyRoadMilestoneWrapper>;

  void OnConstructed(const MilestonePtr& milestone = nullptr);
  void OnStartInIsolationMode() override;

 private:
  void Refresh(const model::TrophyRoadMilestoneWrapper& milestone);

  std::shared_ptr<ui::Image> stadium, playerImage;
  std::shared_ptr<ui::Label> stadiumName, playerOvrMin, playerRarity;
  std::shared_ptr<ui::Group> stadiumReward;
};

}  // namespace screens
