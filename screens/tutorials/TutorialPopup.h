#pragma once

#include "screens/kit/SmallItems.h"
#include "ui/lists/ListControl.h"
#include "ui/overlays/Popup.h"

namespace screens {

// How to play, on four slides: a tap turns to the next, a swipe either way. Whoever has seen all of them may begin his
// match; the next time he may leave at once.
class TutorialPopup : public ui::Popup {
 public:
  static constexpr int32_t StepsCount = 4;

  static void Describe(base::Description<TutorialPopup>& type);

  static void TestTutorial();  // for developers

 protected:
  void OnConstructed();
  void OnStart() override;
  void OnStartInRuntime() override;

 private:
  bool IsLastStep() const { return currentTutorialStep == StepsCount - 1; }
  void GoToNextStep();
  void GoToPreviousStep();
  void Refresh();
  void OnDragEnded(ui::EventArgument& argument);
  void OnTutorialFinished();

  std::shared_ptr<ui::ListControl> dotsList;
  std::shared_ptr<ui::Image> clip;
  std::shared_ptr<ui::Label> tutorialTipLabel, tutorialStepDescriptionLabel, tapToContinueLabel;
  std::shared_ptr<YellowButton> playMatchButton, backButton;
  int32_t currentTutorialStep = 0;
  bool passedAllSteps = false, tutorialAlreadyPlayed = false;
};

}  // namespace screens
