#pragma once

#include "screens/kit/TileCarousel.h"
#include "screens/quests/QuestRewardControl.h"

namespace screens {

// The most pressing of the user's quests, on the home tab: what he can claim, else what he can still do, and where
// nothing is left to do, when there is more. A tap opens the QuestsPopup.
class QuestsHomeControl : public TileCarousel {
 public:
  static void Describe(base::Description<QuestsHomeControl>& type);

 protected:
  void OnConstructed();
  void OnStart() override;

 private:
  enum class ClaimState { FreePack, GoalsPack, QuestCompleted, MilestoneReached };

  void RefreshContent();
  void ShowClaimableState(ClaimState state);
  void RefreshTimeLeft();
  void OnClick();

  std::shared_ptr<ui::Image> normalBackground, packImage, backPackImage, frontPackImage;
  std::shared_ptr<ui::Group> lockedGroup, claimableGroup, freePacksGroup, finishedGroup;
  std::shared_ptr<ui::Label> claimTitleLabel, finishedTitleLabel, timerLabel;
  std::shared_ptr<QuestRewardControl> questRewardControl;
};

}  // namespace screens
