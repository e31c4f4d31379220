/*
 * Explains the fan count with one callout and holds back the close button until the user has
 * tapped. SetUp does nothing unless the tutorial is in progress. A tap, or the target getting out
 * of reach, leads to End, which finishes the tutorial and gives the controls back.
 */
#include "screens/tutorials/TrophyRoadTutorialAddon.h"

#include "content/text/QvLocalization.h"
#include "model/tutorials/TutorialModel.h"
#include "ui/input/DragNegotiators.h"

namespace screens {

using model::TutorialModel;
using model::TutorialType;

void TrophyRoadTutorialAddon::Describe(base::Description<TrophyRoadTutorialAddon>& type) {
  type.Name(AddonName).Base<LessonAddon>();
}

void TrophyRoadTutorialAddon::SetUp(ui::ScrollList& milestones, ui::Control& currentFans, ui::Control& close,
                                    ui::Control* firstReward) {
  if (!TutorialModel::Instance().IsInProgress(TutorialType::TrophyRoad)) return;
  milestonesList = ui::Weak(&milestones);
  closeButton = ui::Weak(&close);
  if (firstReward) SafeSubscribe(firstReward->Click(), [this] { Track(Step::TrophyRoadClaim); });
  TrackWhenLeft(TutorialType::TrophyRoad, Step::TrophyRoadHomeButton);
  // Hidden so that the user doesn't leave before the tap. End shows it again, so each way out of
  // the callout has to pass through there.
  close.SetVisible(false);
  using content::QvLocalization;
  PointAt({.ControlToHighlight = ui::Weak(currentFans.Parent()),  // with its picture
           .MessageText = QvLocalization::Get("Tutorial_TrophyRoad_2_new") + "\n\n<size=70%>" +
                          QvLocalization::Get("Tutorial_TapToContinue") + "</size>",
           .HandType = TutorialHandType::None,
           .UseBottomMessageGroup = true});  // clear of the rewards that it speaks of
}

void TrophyRoadTutorialAddon::OnTappedBeside() {
  Track(Step::TrophyRoadCallout);
  End();
}

void TrophyRoadTutorialAddon::End() {
  StopPointing();
  TutorialModel::Instance().Finish(TutorialType::TrophyRoad);
  // The list and the button are locked one by one, as either may be gone by now. Both are also
  // empty if SetUp returned early.
  if (const auto list = milestonesList.lock()) list->DragNegotiator().IsActive = true;
  if (const auto close = closeButton.lock()) close->SetVisible(true);
}

}  // namespace screens
