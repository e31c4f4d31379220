#pragma once

#include "base/Routine.h"
#include "model/quests/QuestWrappers.h"
#include "ui/controls/Label.h"
#include "ui/controls/ProgressImage.h"
#include "ui/lists/ListControl.h"

namespace model {
struct GainedRewardInfoWrapper;
}

namespace screens {

// How far the user has come with the quests of the day or the week: his points on the way to milestones, and the time
// that is left. A milestone that he has reached covers all that until he claims it by a tap.
class QuestsProgressControl : public ui::Control {
 public:
  using Quests = std::shared_ptr<const model::QuestListWrapper>;

  static void Describe(base::Description<QuestsProgressControl>& type);

  void SetData(Quests quests);

  // For points that fly in from a quest, before the list is set that counts them.
  ui::UiVector3 GetProgressLineEndPosition() const;  // on the screen
  base::Routine DoProgressAnimation(int32_t newPoints);

  void StartGlowAnimation();  // runs over a claim only
  void StopGlowAnimation();

 protected:
  void OnConstructed();
  void OnStartInIsolationMode() override;

 private:
  void RefreshTimeLeft();
  void ShowPoints(float points, int32_t finalPoints);  // the next milestone is the one after those in the end
  void PlaceMilestones();
  void OnClaimMilestoneGroupClicked();
  void OnClaimedMilestone(const std::shared_ptr<const model::GainedRewardInfoWrapper>& reward);
  void OnRegularLabelsGroupClicked();
  void OnRegularProgressGroupClicked();

  Quests questList;
  std::shared_ptr<ui::Image> backgroundImage, pointsImage, rewardImage, completeGlowImage;
  std::shared_ptr<ui::ProgressImage> progressImage;
  std::shared_ptr<ui::Group> questsCompletedGroup, regularGroup, labelsGroup, progressGroup, milestoneReachedGroup;
  std::shared_ptr<ui::Label> newTasksTimerLabel, titleRegularLabel, timerLabel, currentProgressPointsLabel;
  std::shared_ptr<ui::ListControl> milestoneList;
};

}  // namespace screens
