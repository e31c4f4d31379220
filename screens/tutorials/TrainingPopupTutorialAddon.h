#pragma once

#include "screens/tutorials/LessonAddon.h"
#include "screens/tutorials/ScreenLessons.h"

namespace screens {

// On the player popup: from one button to the next until the player is trained, and back. What comes next follows from
// what the popup shows, as the user may be ahead of the hand, or close the cards again.
class TrainingPopupTutorialAddon : public LessonAddon, public ITrainingLesson {
 public:
  static void Describe(base::Description<TrainingPopupTutorialAddon>& type);

  void SetUp(ui::Button& addXp, ui::Button& train, ui::Control& midfieldersCard, ui::Button& back) override;
  void Update(float deltaSeconds) override;

 private:
  void OnOutOfReach() override;

  std::weak_ptr<ui::Control> addXpButton, trainButton, card, backButton;
  std::weak_ptr<ui::Control> next;
};

}  // namespace screens
