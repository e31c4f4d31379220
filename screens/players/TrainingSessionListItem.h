#pragma once

#include "base/Routine.h"
#include "model/training/TrainingWrappers.h"
#include "ui/controls/Image.h"
#include "ui/controls/Label.h"
#include "ui/lists/ListItem.h"

namespace screens {

// How many training sessions of a kind a player needs, a model::TrainingSessionWrapper, and how many the user has.
class TrainingSessionListItem : public ui::ListItem {
 public:
  static void Describe(base::Description<TrainingSessionListItem>& type);

  // What a list shows for a player's next step.
  static std::shared_ptr<ui::DataList> RowsFor(const model::NextMaxOvrInfoWrapper* nextStep);

  void CheckProgress();  // counts up to what the user has by now

 protected:
  void OnStartInIsolationMode() override;
  void OnDataChanged() override;
  void OnDestroy() override;

 private:
  const model::TrainingSessionWrapper& Required() const { return ui::GetData<model::TrainingSessionWrapper>(Data()); }
  int32_t Owned() const;
  void ShowAmount(int32_t owned);
  base::Routine CountUp();

  std::shared_ptr<ui::Label> titleLabel, currentAmountLabel, amountLabel;
  std::shared_ptr<ui::Image> trainingSessionImage, flagImage, checkImage;
  int32_t shownAmount = 0;
  base::Routine progressAnimation;
};

}  // namespace screens
