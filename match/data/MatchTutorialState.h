/*
 * Holds the tutorial phases that a match still has to go through, each paired with its highlight.
 * The list works as a queue: its front is the current phase, Next() gives the state that follows,
 * and an empty list reads as phase None. EnumNames() pairs each phase with its text.
 */
#pragma once

#include "match/data/Highlight.h"

namespace match {

// Numbered by position, from None at 0 to V2_FreePractice3 at 17, so a phase added in the middle
// shifts the numbers of those after it.
enum class TutorialPhase : int32_t {
  None,
  V2_Shoot1,
  V2_Shoot2,
  V2_Shoot3,
  V2_PassAndShoot1,
  V2_PassAndShoot2,
  V2_PassAndShoot3,
  V2_ThroughPass1,
  V2_ThroughPass2,
  V2_PracticePass1,
  V2_PracticePass2,
  V2_Loft,
  V2_LoftPractice,
  V2_Move1,
  V2_Move2,
  V2_FreePractice1,
  V2_FreePractice2,
  V2_FreePractice3
};

// What the first match still has to teach, one highlight a phase. Other matches teach nothing.
struct MatchTutorialState {
  struct TutorialPhaseData {
    TutorialPhase tutorialPhase = TutorialPhase::None;
    std::shared_ptr<Highlight> highlight;
  };

  std::vector<TutorialPhaseData> allPhases;  // the first is the current one

  // The check for an empty list has to come first, as allPhases[0] is undefined without an
  // element.
  TutorialPhase CurrentPhase() const { return allPhases.empty() ? TutorialPhase::None : allPhases[0].tutorialPhase; }
  // Const and by value: this state stays as it is, and the caller has to take the result.
  MatchTutorialState Next() const;  // throws when nothing is left to teach
};

// The argument only selects the overload; its value is ignored. Nothing ties this table to the
// enum, so a new phase needs its own row here.
constexpr auto EnumNames(TutorialPhase) {
  using enum TutorialPhase;
  return std::to_array<base::EnumName<TutorialPhase>>({{None, "None"},
                                                       {V2_Shoot1, "V2_Shoot1"},
                                                       {V2_Shoot2, "V2_Shoot2"},
                                                       {V2_Shoot3, "V2_Shoot3"},
                                                       {V2_PassAndShoot1, "V2_PassAndShoot1"},
                                                       {V2_PassAndShoot2, "V2_PassAndShoot2"},
                                                       {V2_PassAndShoot3, "V2_PassAndShoot3"},
                                                       {V2_ThroughPass1, "V2_ThroughPass1"},
                                                       {V2_ThroughPass2, "V2_ThroughPass2"},
                                                       {V2_PracticePass1, "V2_PracticePass1"},
                                                       {V2_PracticePass2, "V2_PracticePass2"},
                                                       {V2_Loft, "V2_Loft"},
                                                       {V2_LoftPractice, "V2_LoftPractice"},
                                                       {V2_Move1, "V2_Move1"},
                                                       {V2_Move2, "V2_Move2"},
                                                       {V2_FreePractice1, "V2_FreePractice1"},
                                                       {V2_FreePractice2, "V2_FreePractice2"},
                                                       {V2_FreePractice3, "V2_FreePractice3"}});
}

}  // namespace match
