#pragma once

#include "base/Routine.h"
#include "model/competitions/LeagueWrappers.h"
#include "screens/kit/SpinnerControl.h"
#include "screens/league/LeagueDivisionRenderer.h"
#include "screens/popups/TellmarBlurFullscreenPopup.h"
#include "ui/controls/ProgressImage.h"
#include "ui/lists/ScrollList.h"

namespace screens {

// Shows what a season meant for the user's division: the list of all moves from the old one to the new one, past a
// banner where they differ. The winner comes home when it closes.
//
//   DivisionChangePopup::Queue(result);  // before everything else that waits
class DivisionChangePopup : public TellmarBlurFullscreenPopup {
 public:
  using Result = std::shared_ptr<const model::PreviousLeagueResultWrapper>;

  static void Describe(base::Description<DivisionChangePopup>& type);

  static void Queue(Result result);

 protected:
  void OnConstructed(Result result = nullptr);
  void OnStart() override;
  void OnClosingFinished() override;
  void OnDestroy() override;

 private:
  void RefreshContent();
  int RowOf(int32_t divisionId) const;
  void ScrollTo(int row);
  LeagueDivisionRenderer& Division(int row) const;
  base::Routine MoveToNewDivision();
  base::Routine ShowBanner();

  Result result;
  base::Routine activation;
  std::shared_ptr<ui::ScrollList> divisionList;
  std::shared_ptr<ui::Group> promotionAnimation, animationLabelGroup;
  std::shared_ptr<ui::ProgressImage> animationBg;
  std::shared_ptr<ui::Label> animationLabel;
  std::shared_ptr<ui::Image> arrow1, arrow2, arrow3, arrow4;
  std::shared_ptr<SpinnerControl> spinnerControl;
};

}  // namespace screens
