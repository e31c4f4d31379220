#pragma once

#include "model/squad/PlayerDataWrapper.h"
#include "ui/controls/Image.h"
#include "ui/controls/Label.h"
#include "ui/lists/ScrollList.h"

namespace screens {

// The cards of experience that fit a player, of which any number can be picked. Its data is a model::PlayerDataWrapper;
// whenever that is set anew, nothing is picked.
class TaskRequirementPicker : public ui::DataControl {
 public:
  static void Describe(base::Description<TaskRequirementPicker>& type);

  base::Event<> ContentSelectionChanged;

  const model::TrainingXpCards& SelectedTrainingXpToBurn() const { return selected; }
  int32_t XpGain() const;  // of the picked cards
  bool HasItems() const;

  void SetCanPickMore(bool canPickMore);  // otherwise the user can only put cards back

  // The strongest card of the type, or none.
  ui::ListItem* GetTrainingXpListItem(model::TrainingXpWrapper::TrainingXpType type) const;

 protected:
  void OnConstructed();
  void OnStartInIsolationMode() override;
  void OnDataChanged() override;

 private:
  void OnSelectionChanged();

  std::shared_ptr<ui::ScrollList> requirementContentList;
  std::shared_ptr<ui::Label> emptyListLabel;
  model::TrainingXpCards selected;
};

// A card of experience: a model::TrainingXpWrapper.
class TrainingXpCardControl : public ui::ListItem {
 public:
  static void Describe(base::Description<TrainingXpCardControl>& type);

 protected:
  void OnStartInIsolationMode() override;
  void OnDataChanged() override;

 private:
  std::shared_ptr<ui::Image> cardImage, checkImage;
  std::shared_ptr<ui::Label> typeLabel, amountLabel;
};

}  // namespace screens
