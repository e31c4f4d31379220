#pragma once

#include "screens/tutorials/LessonAddon.h"
#include "screens/tutorials/ScreenLessons.h"

namespace screens {

// On the player popup: from one button to the next until the player is trained, and back.
class TrainingPopupTutorialAddon : public LessonAddon, public ITrainingLesson {
 public:
  static void Describe(base::Description<TrainingPopupTutorialAddon>& type);

  void SetUp(ui::Button& addXp, ui::Button& train, ui::Control& midfieldersCard, ui::Button& back) override;

 private:
  void PointLater(float seconds, ui::Control& control);

  std::shared_ptr<core::ITimer> next;
};

}  // namespace screens
