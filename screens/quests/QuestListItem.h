#pragma once

#include "screens/quests/QuestRewardControl.h"
#include "screens/quests/QuestRow.h"
#include "ui/controls/ProgressImage.h"

namespace screens {

// A quest that counts something. Its data is a model::QuestEntryWrapper.
class QuestListItem : public QuestRow {
 public:
  static void Describe(base::Description<QuestListItem>& type);

  const model::QuestEntryWrapper* Quest() const override { return ui::FindData<model::QuestEntryWrapper>(Data()); }
  base::Routine ShowReward(const model::GainedRewardInfoWrapper& reward) override;
  int32_t PointsToFly() const override;

 protected:
  void OnStartInIsolationMode() override;
  void OnDataChanged() override;
  void ShowState(State state) override;

 private:
  std::shared_ptr<ui::Label> progressLabel;
  std::shared_ptr<ui::ProgressImage> progressImage;
  std::shared_ptr<QuestRewardControl> questRewardControl;
};

}  // namespace screens
