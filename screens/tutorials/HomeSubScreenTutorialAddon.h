#pragma once

#include "base/Routine.h"
#include "screens/tutorials/LessonAddon.h"

namespace screens {

// On the home tab: once nothing else is open, it points at what the user should learn next. What is learned there ends
// the lesson, and the next start of the tab shows the next one. Only transfers may open while he looks at the tab.
class HomeSubScreenTutorialAddon : public LessonAddon {
 public:
  static void Describe(base::Description<HomeSubScreenTutorialAddon>& type);

  void SetUp(ui::Control& play, ui::Control& trophyRoad);  // the controls that lead to a match, and to the trophy road

 protected:
  void OnDestroy() override;

 private:
  using TutorialType = model::TutorialType;

  void OnUserUpdated();
  base::Routine ShowTutorialsWhenReady();
  void DisplayTutorial();
  void Teach(TutorialType type, ui::Control* control, const char* textKey, TutorialHandType hand,
             std::optional<Step> step, std::optional<Step> whenShown = {});
  void OnTapped(TutorialType type, std::optional<Step> step);
  bool ShouldLearn(TutorialType type) const;

  std::weak_ptr<ui::Control> playButton, trophyRoadButton;
  base::Routine showTutorials;
  bool hasTransfersToLearn = false;
};

}  // namespace screens
