#pragma once

#include "ui/controls/Image.h"
#include "ui/controls/Label.h"

namespace screens {

// The trophy road in short, for the home tab: the user's fans, on the way to the next milestone and what it gives.
class TrophyRoadProgressControl : public ui::Control {
 public:
  static void Describe(base::Description<TrophyRoadProgressControl>& type);

  void UpdateProgress();  // from the model

 protected:
  void OnStartInIsolationMode() override;

 private:
  void ShowRewards();

  std::shared_ptr<ui::Image> progressLine, nextMilestone, nextMilestonePlayerBack;
  std::shared_ptr<ui::Group> nextMilestonePlayerGroup;
  std::shared_ptr<ui::Label> nextMilestonePlayerLabel, currentFans;
};

}  // namespace screens
