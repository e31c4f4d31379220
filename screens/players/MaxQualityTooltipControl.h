#pragma once

#include "base/Routine.h"
#include "model/squad/PlayerDataWrapper.h"
#include "ui/controls/Label.h"
#include "ui/lists/ListControl.h"

namespace screens {

// Explains the highest rating that training can give a player, and what raises it. It goes by itself, or at a tap. It
// lies at a distance from the bottom of its group.
class MaxQualityTooltipControl : public ui::Control {
 public:
  static void Describe(base::Description<MaxQualityTooltipControl>& type);

  void SetData(const model::PlayerStatsWrapper& playerStats);
  void Toggle();
  void Hide();

 protected:
  void OnConstructed();
  void OnStartInRuntime() override;
  void OnStartInIsolationMode() override;
  void OnDestroy() override;

 private:
  void OnClick(ui::EventArgument& argument);
  void OnTrainingModelUpdated() { trainingSessions->RefreshItems(); }
  base::Routine Show();
  base::Routine Fade(float alpha);

  std::shared_ptr<ui::Label> headerLabel, subheaderLabel, qltConditionLabel;
  std::shared_ptr<ui::ListControl> trainingSessions;
  bool isShown = false;
  float restingBottom = 0;
  base::Routine tooltipAnimation;
};

}  // namespace screens
