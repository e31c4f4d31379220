#pragma once

#include "base/Routine.h"
#include "match/FootballTypes.h"
#include "ui/controls/Image.h"
#include "ui/controls/Label.h"
#include "ui/controls/LayoutGroups.h"

namespace screens {

// Shows a duel for the ball: both players' strength, and who wins it.
class TackleIndicatorRenderer : public ui::Control {
 public:
  static void Describe(base::Description<TackleIndicatorRenderer>& type);

  void StandOver(ui::UiVector2 place);  // in pixels from the top left

  // In real time, however slow the match is.
  base::Routine IndicatorAnimation(match::PlayerId tackledPlayer, match::PlayerId tacklingPlayer, bool userHasBall,
                                   bool isTackleSuccessful);
  bool IsAnimationInProgress() const { return isAnimationInProgress; }

 protected:
  void OnStartInRuntime() override;

 private:
  std::shared_ptr<ui::Group> indicatorParent;
  std::shared_ptr<ui::Image> userBg, opponentBg, middleLine;
  std::shared_ptr<ui::Label> userLabel, userPlayerOvrLabel, userWinLabel;
  std::shared_ptr<ui::Label> opponentLabel, opponentPlayerOvr, opponentWinLabel;
  bool isAnimationInProgress = false;
};

}  // namespace screens
