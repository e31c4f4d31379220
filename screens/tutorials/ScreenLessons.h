#pragma once

#include "ui/controls/Button.h"
#include "ui/lists/ScrollList.h"

// Lessons that guide a new user through one screen. Each is an addon, which its screen finds by the name of its class:
//
//   if (auto* lesson = AttachLesson<ITrainingLesson>(*this)) lesson->SetUp(*addXp, *train, *card, *back);
//
// They only watch what the user taps, and point at what comes next.
namespace screens {

// On the player popup, when it starts while TutorialType::TrainPlayer is in progress.
class ITrainingLesson {
 public:
  static constexpr const char* AddonName = "TrainingPopupTutorialAddon";
  virtual ~ITrainingLesson() = default;
  virtual void SetUp(ui::Button& addXp, ui::Button& train, ui::Control& midfieldersCard, ui::Button& back) = 0;
};

// On the popup of the trophy road, when it starts while TutorialType::TrophyRoad isn't finished.
class ITrophyRoadLesson {
 public:
  static constexpr const char* AddonName = "TrophyRoadTutorialAddon";
  virtual ~ITrophyRoadLesson() = default;
  virtual void SetUp(ui::ScrollList& milestones, ui::Control& currentFans, ui::Control& close,
                     ui::Control* firstReward) = 0;  // the row of the first reward, if there is one
};

// The one that is there already, or a new one. None in a game without lessons.
template <class Lesson>
Lesson* AttachLesson(ui::Entity& screen) {
  const base::Type* type = base::FindType(Lesson::AddonName);
  if (!type) return nullptr;
  if (ui::Component* present = screen.GetComponent(*type)) return dynamic_cast<Lesson*>(present);
  return dynamic_cast<Lesson*>(screen.AddComponent(std::dynamic_pointer_cast<ui::Component>(ui::Create(*type))).get());
}

}  // namespace screens
