#include "screens/tutorials/HomeSubScreenTutorialAddon.h"

#include "content/text/QvLocalization.h"
#include "core/HostraProxy.h"
#include "match/flow/MatchModel.h"
#include "model/user/UserModel.h"
#include "ui/tree/Application.h"

namespace screens {

using model::TutorialModel;
using enum model::TutorialType;

void HomeSubScreenTutorialAddon::Describe(base::Description<HomeSubScreenTutorialAddon>& type) {
  type.Name("HomeSubScreenTutorialAddon").Base<LessonAddon>();
}

void HomeSubScreenTutorialAddon::SetUp(ui::Control& play, ui::Control& trophyRoad) {
  playButton = ui::Weak(&play);
  trophyRoadButton = ui::Weak(&trophyRoad);
  showTutorials.Stop();
  if (!TutorialModel::Instance().IsEverythingFinished()) HoldTaps();
  showTutorials = core::HostraProxy::StartFrameRoutine(ShowTutorialsWhenReady());
  hasTransfersToLearn = ShouldLearn(TransferCenter);
  SafeSubscribe(model::UserModel::Instance().ModelUpdated, {this, &HomeSubScreenTutorialAddon::OnUserUpdated});
}

void HomeSubScreenTutorialAddon::OnUserUpdated() {
  const bool hadThem = std::exchange(hasTransfersToLearn, ShouldLearn(TransferCenter));
  if (hadThem || !hasTransfersToLearn) return;
  showTutorials.Stop();
  showTutorials = core::HostraProxy::StartFrameRoutine(ShowTutorialsWhenReady());
}

void HomeSubScreenTutorialAddon::OnDestroy() {
  showTutorials.Stop();
  LessonAddon::OnDestroy();
}

// What closes may open something else in the next frame, and the rewards of a match come with the server's answer.
base::Routine HomeSubScreenTutorialAddon::ShowTutorialsWhenReady() {
  const auto isQuiet = [this] { return IsNothingOver() && !match::MatchModel::Instance().IsMatchInProgress(); };
  do {
    while (!isQuiet()) co_await base::NextFrame();
    co_await base::NextFrame();
  } while (!isQuiet());
  StopPointing();
  DisplayTutorial();
}

bool HomeSubScreenTutorialAddon::ShouldLearn(TutorialType type) const {
  if (TutorialModel::Instance().IsFinished(type)) return false;
  using Communication::NewFeatureType;
  return type != TransferCenter ||
         model::UserModel::Instance().IsFeatureUnlocked(NewFeatureType::TransferCenterFeature);
}

void HomeSubScreenTutorialAddon::DisplayTutorial() {
  const auto play = playButton.lock(), trophyRoad = trophyRoadButton.lock();
  if (!play || !trophyRoad) return;
  using enum TutorialHandType;
  if (ShouldLearn(FirstTutorialMatch)) return Teach(FirstTutorialMatch, play.get(), nullptr, Default, {});
  if (ShouldLearn(TrainPlayer))
    return Teach(TrainPlayer, NavigationItem(SquadItem), "Tutorial_TrainPlayer_0", BottomHand,
                 Step::HomeScreenImprovePlayer);
  if (ShouldLearn(SecondTutorialMatch))
    return Teach(SecondTutorialMatch, play.get(), nullptr, Default, Step::HomeScreenPlayButton);
  if (ShouldLearn(SwapPlayer))
    return Teach(SwapPlayer, NavigationItem(SquadItem), "Tutorial_SwapPlayer_0", BottomHand, Step::HomeScreenSubPlayer);
  if (ShouldLearn(TransferCenter))
    return Teach(TransferCenter, NavigationItem(TransfersItem), "NewFeatureInfoPopup_11_text1", BottomHand, {},
                 Step::TapOnTransfersScreenHintShow);
  if (ShouldLearn(FullMatch)) return Teach(FullMatch, play.get(), nullptr, Default, Step::HomeScreenPlayButton2);
  SafeSubscribe(play->Click(), [this] { Track(Step::HomeScreenPlayButtonOther); });
  if (!ShouldLearn(TrophyRoad) || !trophyRoad->Clickable()) return;
  play->SetClickable(false);
  Teach(TrophyRoad, trophyRoad.get(), "Tutorial_TrophyRoad_0", Default, Step::HomeScreenTrophyRoad);
}

void HomeSubScreenTutorialAddon::Teach(TutorialType type, ui::Control* control, const char* textKey,
                                       TutorialHandType hand, std::optional<Step> step, std::optional<Step> whenShown) {
  if (!control) return;
  PointAt({.ControlToHighlight = ui::Weak(control),
           .MessageText = textKey ? content::QvLocalization::Get(textKey) : "",
           .HandType = hand,
           .ForceHandPositionControl = ui::Weak(control->GetById("playButton"))},  // all of the panel can be tapped
          0, whenShown);
  SafeSubscribe(control->Click(), [this, type, step] { OnTapped(type, step); });
}

// Each lesson begins on its own screen, as long as none after it was finished. Otherwise this was it.
void HomeSubScreenTutorialAddon::OnTapped(TutorialType type, std::optional<Step> step) {
  if (!IsPointing()) return;
  StopPointing();
  if (step) Track(*step);
  if (const auto play = playButton.lock()) play->SetClickable(true);
  const bool isOnOtherScreen = type == TrainPlayer || type == SwapPlayer || type == TrophyRoad;
  if (isOnOtherScreen && !TutorialModel::Instance().IsInProgress(type)) TutorialModel::Instance().Finish(type);
}

}  // namespace screens
