#pragma once

#include "base/Routine.h"
#include "model/quests/QuestWrappers.h"
#include "ui/controls/Image.h"
#include "ui/controls/Label.h"
#include "ui/lists/ListItem.h"

namespace model {
struct GainedRewardInfoWrapper;
}

namespace screens {

// A quest as a row of the quests popup: on its way, completed, or claimed. Its list claims it, see QuestsListControl.
class QuestRow : public ui::ListItem {
 public:
  static void Describe(base::Description<QuestRow>& type);

  virtual const model::BasicQuestWrapper* Quest() const = 0;  // null without data
  void ChangeToClaimedState() { ShowState(State::Claimed); }
  void CoverOthers(float share);  // a claimed one, which others are seen through: from 0 to 1, where they aren't

  // Shows the user what he got, until he has seen it. Both live until then.
  virtual base::Routine ShowReward(const model::GainedRewardInfoWrapper& reward) = 0;
  virtual int32_t PointsToFly() const { return 0; }  // into the bar of the list

  void StartGlowAnimation();  // runs over a completed quest only
  void StopGlowAnimation();

  ui::Control& RewardGroup() const { return *rewardGroup; }

 protected:
  enum class State { InProgress, Completed, Claimed };

  void ShowDescription(const std::string& description);
  base::Routine OpenRewards(const model::GainedRewardInfoWrapper& reward);  // like a pack, until it is closed

  // For popups that show rewards: each tells by the callback that it has closed.
  base::Callback<void()> BeginPresentation();
  base::Wait EndOfPresentation();
  virtual void ShowState(State state);

  std::shared_ptr<ui::Image> background;
  std::shared_ptr<ui::Group> rewardGroup;
  std::shared_ptr<ui::Label> featuredLabel;
  const char* regularBackgroundSource = "UI/Quests/Graphic_TaskPanel.png";

 private:
  std::shared_ptr<ui::Group> content, inProgressGroup, completedGroup, claimedGroup;
  std::shared_ptr<ui::Label> descriptionLabel, descriptionCompletedLabel, descriptionClaimedLabel;
  std::shared_ptr<ui::Image> completeGlowImage;
  bool isPresenting = false;
};

}  // namespace screens
