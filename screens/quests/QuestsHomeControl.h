#pragma once

#include "screens/kit/TileCarousel.h"
#include "screens/quests/QuestRewardControl.h"

namespace screens {

// The most pressing of the user's quests, on the home tab: what he can claim, else what he can still do, and once he
// has done it all, when there is more. A tap opens the QuestsPopup.
class QuestsHomeControl : public TileCarousel {
 public:
  static void Describe(base::Description<QuestsHomeControl>& type);

 protected:
  void OnConstructed();
  void OnStartInRuntime() override;

 private:
  enum class ClaimState { FreePack, GoalsPack, QuestCompleted, MilestoneReached };

  void RefreshContent();
  void ShowClaimableState(ClaimState state);
  void RefreshTimeLeft();
  void OnClick();

  std::shared_ptr<ui::Image> normalBackground, packImage, backPackImage, frontPackImage;
  std::shared_ptr<ui::Group> lockedGroup, claimableGroup, freePacksGroup, finishedGroup;
  std::shared_ptr<ui::Label> claimTitleLabel, timerLabel;
  std::shared_ptr<QuestRewardControl> questRewardControl;
};

}  // namespace screens
