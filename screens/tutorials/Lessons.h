#pragma once

#include <optional>

#include "match/data/MatchTutorialState.h"
#include "screens/tutorials/TutorialMatchPopup.h"

namespace screens {

// What the user is to do in one chance of his first match.
struct Lesson {
  enum class Gesture { Shoot, Pass, PassAhead, Lob, Run, Anything };

  Gesture gesture = Gesture::Anything;  // with which it begins
  const char* textKey = nullptr;
  std::optional<TutorialMatchPopup::PopupType> popup = {};  // that explains it, at its first moment
};

const Lesson& LessonOf(match::TutorialPhase phase);

}  // namespace screens
