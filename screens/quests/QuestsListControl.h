#pragma once

#include "screens/quests/QuestRow.h"
#include "screens/quests/QuestsProgressControl.h"
#include "ui/controls/Label.h"
#include "ui/lists/ScrollList.h"

namespace screens {

// The quests of the day or the week, below their progress. A tap claims a completed one: what it pays flies to where it
// belongs, its points fill the bar, and its row moves to the others that are done. Until that is over nothing else can
// be claimed, and new quests wait.
class QuestsListControl : public ui::Control {
 public:
  using Quests = QuestsProgressControl::Quests;

  static void Describe(base::Description<QuestsListControl>& type);

  void SetData(Quests quests);
  void ShowQuest(const std::string& questId);  // scrolls to it

  base::Event<> ClaimStarted, ClaimFinished;

 protected:
  void OnConstructed();
  void OnStartInIsolationMode() override;
  void OnDestroy() override;

 private:
  void RefreshList();
  void OnPositionChanged();
  template <class Action>
  void ForEachRow(Action action);

  void StartGlowAnimation();  // over all that can be claimed
  void StopGlowAnimation();

  void OnRowClicked(ui::ListItem& row);
  void OnClaimedQuest(const std::shared_ptr<const model::GainedRewardInfoWrapper>& reward);
  base::Routine DoClaimAnimation();
  base::Routine DoPositionUpdateAnimation();
  void FinishClaim();

  Quests questList;  // the newest
  std::shared_ptr<QuestsProgressControl> questsProgressControl;
  std::shared_ptr<ui::ScrollList> questsList;
  std::shared_ptr<ui::Label> noQuestsLabel;
  float lastPosition = 0;

  std::shared_ptr<QuestRow> claimedRow;  // null while none is being claimed
  std::shared_ptr<const model::GainedRewardInfoWrapper> gainedReward;
  base::Routine claimAnimation;
};

}  // namespace screens
