#include "screens/tutorials/TutorialPopup.h"

#include "base/Checked.h"
#include "content/text/QvLocalization.h"
#include "match/usertests/UserTestTracking.h"
#include "match/usertests/UserTestUtil.h"
#include "ui/input/DragNegotiators.h"
#include "ui/tree/Application.h"

namespace screens {
namespace {

using content::QvLocalization;
using match::UserTestPlayerPrefsKeys;
using match::UserTestTracking;

constexpr const char* Pictures[TutorialPopup::StepsCount] = {
    "UI/Match/Tutorial/HowToAim.png", "UI/Match/Tutorial/HowToShoot.png", "UI/Match/Tutorial/HowToPass.png",
    "UI/Match/Tutorial/HowToDribble.png"};

}  // namespace

void TutorialPopup::Describe(base::Description<TutorialPopup>& type) {
  using Self = TutorialPopup;
  type.Name("TutorialPopup").Base<Popup>();
  ui::SkinParts<&Self::dotsList, &Self::clip, &Self::tutorialTipLabel, &Self::tutorialStepDescriptionLabel,
                &Self::tapToContinueLabel, &Self::playMatchButton, &Self::backButton>(type);
}

void TutorialPopup::TestTutorial() { base::Deref(ui::Application::CurrentApp()).Popups().Open<TutorialPopup>(); }

void TutorialPopup::OnConstructed() {
  Popup::OnConstructed();
  tutorialAlreadyPlayed = UserTestPlayerPrefsKeys::TutorialPlayed().Value();
}

void TutorialPopup::OnStart() {
  Popup::OnStart();
  backButton->RightIcon().SetVisible(false);
  backButton->RightIcon().SetOverrideParentLayout(ui::ParentLayoutOverrideType::NoLayout);
  dotsList->SetDataProvider(ui::MakeDataList(std::vector<std::string>(StepsCount)));
  Refresh();
}

void TutorialPopup::OnStartInRuntime() {
  Popup::OnStartInRuntime();
  SafeSubscribe(Click(), {this, &TutorialPopup::GoToNextStep});
  SafeSubscribe(playMatchButton->Click(), {this, &TutorialPopup::OnTutorialFinished});
  SafeSubscribe(backButton->Click(), {this, &TutorialPopup::OnTutorialFinished});
  SafeSubscribe({*this, ui::DragEvents::DragEnded}, {this, &TutorialPopup::OnDragEnded});
  UserTestTracking::TrackFunnelEvent(match::FunnelEventType::TutorialStarted);
}

void TutorialPopup::GoToNextStep() {
  if (IsLastStep() || IsClosing()) return;  // a tap on a button comes here, too
  ++currentTutorialStep;
  passedAllSteps = passedAllSteps || IsLastStep();
  Refresh();
}

void TutorialPopup::GoToPreviousStep() {
  if (currentTutorialStep == 0) return;
  --currentTutorialStep;
  Refresh();
}

void TutorialPopup::Refresh() {
  dotsList->SetSelectedIndex(currentTutorialStep);
  tutorialTipLabel->SetText(QvLocalization::Get("Tutorial_Tip", currentTutorialStep + 1, StepsCount));
  tutorialStepDescriptionLabel->SetText(
      QvLocalization::Get("Tutorial_StepDescription_" + std::to_string(currentTutorialStep)));
  tapToContinueLabel->SetVisible(!tutorialAlreadyPlayed && !passedAllSteps);
  playMatchButton->SetVisible(!tutorialAlreadyPlayed && passedAllSteps);
  backButton->SetVisible(tutorialAlreadyPlayed);
  clip->SetSource(Pictures[currentTutorialStep]);
}

void TutorialPopup::OnDragEnded(ui::EventArgument& argument) {
  constexpr float DragThreshold = 100;
  const float aside = ui::DragEvents::DragEnded.GetContext(argument).TotalDelta().x;
  if (aside <= -DragThreshold) GoToNextStep();
  if (aside >= DragThreshold) GoToPreviousStep();
}

void TutorialPopup::OnTutorialFinished() {
  UserTestTracking::TrackFunnelEvent(match::FunnelEventType::TutorialFinished);
  UserTestPlayerPrefsKeys::TutorialPlayed().SetValue(true);
  Close();
}

}  // namespace screens
