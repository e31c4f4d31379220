#pragma once

#include "base/Routine.h"
#include "model/quests/QuestsModel.h"
#include "screens/quests/FeaturedPlayerCards.h"
#include "ui/controls/ProgressImage.h"

namespace screens {

// Tells that a quest has moved: its bar fills from where it was to where it is. A tap shows it in the QuestsPopup, a
// drag sends it away. Its data is a model::QuestsModel::UpdatedQuestData.
class QuestToastControl : public ui::DataControl {
 public:
  static void Describe(base::Description<QuestToastControl>& type);

  base::Routine DoProgressAnimation();  // until the user has seen it, or has sent it away

  // Its place in a stack, 0 in front; between two of them on the way from one to the other, and below 0 on its way out.
  // `entrance` goes from 0, above the screen, to 1.
  void Place(float index, float entrance);

 protected:
  void OnConstructed();
  void OnStartInIsolationMode() override;
  void OnDataChanged() override;

 private:
  using Update = model::QuestsModel::UpdatedQuestData;

  const Update& Quest() const { return ui::GetData<Update>(Data()); }
  bool IsCompleted() const;
  void ShowProgress(float progress);
  base::Routine WaitUnlessSentAway(float seconds) const;
  void OnClick();

  std::shared_ptr<ui::Group> regularProgressGroup, featuredProgressGroup, completedGroup;
  std::shared_ptr<ui::Label> titleLabel, questLabel, progressLabel, featuredQuestLabel;
  std::shared_ptr<ui::ProgressImage> progressImage;
  std::shared_ptr<FeaturedPlayerCards> playerCards;
  bool isSentAway = false;
};

}  // namespace screens
