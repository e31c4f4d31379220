#pragma once

#include "base/Routine.h"
#include "match/data/MatchData.h"
#include "ui/controls/Image.h"
#include "ui/controls/Label.h"
#include "ui/lists/ListControl.h"

namespace screens {

// Counts the goals of a tutorial match: one place for each that the present lessons ask for. When the last is filled it
// praises the user, and begins anew.
class TutorialProgressDialog : public ui::Control {
 public:
  static void Describe(base::Description<TutorialProgressDialog>& type);

  static int32_t GetGoalsMaxCount(match::TutorialPhase phase);

  void Tick(const match::MatchData& matchData);  // in each frame of the match

  static void TestTutorialProgressAnimation();  // for developers

 protected:
  void OnStartInIsolationMode() override;
  void OnDestroy() override;

 private:
  void SetProgress(int32_t currentCount, int32_t maxCount);
  void CountGoals(int32_t count);
  base::Routine ProgressAnimation(int32_t currentCount, int32_t maxCount);

  std::shared_ptr<ui::Group> progressGroup;
  std::shared_ptr<ui::ListControl> challengeTargetsListControl;
  std::shared_ptr<ui::Image> completedBackground;
  std::shared_ptr<ui::Label> completedLabel;

  std::optional<int32_t> goalCount;  // until then it is only kept on the device
  int32_t shownCount = -1, shownMax = -1;
  bool isNewHighlight = false;
  base::Routine progress;
};

}  // namespace screens
