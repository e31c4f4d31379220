#include "screens/tutorials/TrophyRoadTutorialAddon.h"

#include "content/text/QvLocalization.h"
#include "model/tutorials/TutorialModel.h"
#include "ui/input/DragNegotiators.h"

namespace screens {

using model::TutorialModel;
using model::TutorialType;
using Step = model::TutorialTrackingStep;

void TrophyRoadTutorialAddon::Describe(base::Description<TrophyRoadTutorialAddon>& type) {
  type.Name(AddonName).Base<LessonAddon>();
}

void TrophyRoadTutorialAddon::SetUp(ui::ScrollList& milestones, ui::Control& currentFans, ui::Control& close,
                                    ui::Control* firstReward) {
  if (!TutorialModel::Instance().IsInProgress(TutorialType::TrophyRoad)) return;
  milestonesList = ui::Weak(&milestones);
  currentFansNumber = ui::Weak(&currentFans);
  closeButton = ui::Weak(&close);
  if (firstReward) SafeSubscribe(firstReward->Click(), [this] { Track(Step::TrophyRoadClaim); });
  SafeSubscribe(close.Click(), [this] { Track(Step::TrophyRoadHomeButton); });
  AfterFrames(2, {this, &TrophyRoadTutorialAddon::DisplayCurrentProgress});
}

void TrophyRoadTutorialAddon::DisplayCurrentProgress() {
  const auto fans = currentFansNumber.lock(), close = closeButton.lock();
  if (!fans || !close) return;
  close->SetVisible(false);
  using content::QvLocalization;
  PointAt({.ControlToHighlight = ui::Weak(fans->Parent()),  // with its picture
           .MessageText = QvLocalization::Get("Tutorial_TrophyRoad_2_new") + "\n\n<size=70%>" +
                          QvLocalization::Get("Tutorial_TapToContinue") + "</size>",
           .HandType = TutorialHandType::None,
           .UseBottomMessageGroup = true});  // clear of the rewards that it speaks of
  SafeSubscribe(HighlightPopup()->Click(), {this, &TrophyRoadTutorialAddon::CloseEverything});
}

void TrophyRoadTutorialAddon::CloseEverything() {
  if (!IsPointing()) return;
  StopPointing();
  Track(Step::TrophyRoadCallout);
  TutorialModel::Instance().Finish(TutorialType::TrophyRoad);
  if (const auto list = milestonesList.lock()) list->DragNegotiator().IsActive = true;
  if (const auto close = closeButton.lock()) close->SetVisible(true);
}

}  // namespace screens
