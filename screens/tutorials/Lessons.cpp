#include "screens/tutorials/Lessons.h"

#include <map>

namespace screens {

const Lesson& LessonOf(match::TutorialPhase phase) {
  using enum match::TutorialPhase;
  using enum Lesson::Gesture;
  using enum TutorialMatchPopup::PopupType;
  static const std::map<match::TutorialPhase, Lesson> lessons = {
      {V2_Shoot1, {Shoot, "TutorialLesson_Shoot", Shooting}},
      {V2_Shoot2, {Shoot, "TutorialLesson_Aim"}},
      {V2_Shoot3, {Shoot, "TutorialLesson_Curve", CurvedShooting}},
      {V2_PassAndShoot1, {Pass, "TutorialLesson_Pass", Passing}},
      {V2_PassAndShoot2, {Pass, "TutorialLesson_Pass"}},
      {V2_PassAndShoot3, {Pass, "TutorialLesson_FreeMan"}},
      {V2_ThroughPass1, {PassAhead, "TutorialLesson_PassAhead", ThroughBall}},
      {V2_ThroughPass2, {PassAhead, "TutorialLesson_PassAhead"}},
      {V2_PracticePass1, {Pass, "TutorialLesson_Pass"}},
      {V2_PracticePass2, {Pass, "TutorialLesson_FreeMan"}},
      {V2_Loft, {Lob, "TutorialLesson_Lob"}},
      {V2_LoftPractice, {Lob, "TutorialLesson_Lob"}},
      {V2_Move1, {Run, "TutorialLesson_Run", Movement}},
      {V2_Move2, {Run, "TutorialLesson_Run"}},
  };
  static const Lesson practice = {Anything, "TutorialLesson_Practice"};
  const auto found = lessons.find(phase);
  return found == lessons.end() ? practice : found->second;
}

}  // namespace screens
