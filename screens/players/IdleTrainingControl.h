#pragma once

#include "model/training/TrainingWrappers.h"
#include "ui/controls/Label.h"
#include "ui/controls/ProgressImage.h"

namespace screens {

// The squad trains while the user is away. Shows for how long it has, and gathers what the players have learned.
class IdleTrainingControl : public ui::Control {
 public:
  static void Describe(base::Description<IdleTrainingControl>& type);

  ui::UiColor GoodColor;  // when nothing more can be learned

 protected:
  void OnStart() override;

 private:
  using Progress = std::vector<model::IdleTrainingPlayerProgressWrapper>;

  void RefreshControl();
  void OnClick();
  void OnClaimed(const Progress* progress);

  std::shared_ptr<ui::Image> background, progressGroup;
  std::shared_ptr<ui::Label> timerLabel;
  std::shared_ptr<ui::ProgressImage> progressImage;
  bool isClaiming = false;
};

}  // namespace screens
