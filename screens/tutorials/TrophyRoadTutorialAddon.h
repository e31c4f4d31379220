#pragma once

#include "screens/tutorials/LessonAddon.h"
#include "screens/tutorials/ScreenLessons.h"

namespace screens {

// On the trophy road: it shows how many fans the user has. A tap goes on.
class TrophyRoadTutorialAddon : public LessonAddon, public ITrophyRoadLesson {
 public:
  static void Describe(base::Description<TrophyRoadTutorialAddon>& type);

  void SetUp(ui::ScrollList& milestones, ui::Control& currentFans, ui::Control& close,
             ui::Control* firstReward) override;

 private:
  void OnTappedBeside() override;
  void OnOutOfReach() override { End(); }
  void End();

  std::weak_ptr<ui::Control> closeButton;
  std::weak_ptr<ui::ScrollList> milestonesList;
};

}  // namespace screens
