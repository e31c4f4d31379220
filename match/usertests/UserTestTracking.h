#pragma once

#include <optional>
#include <string>

#include "base/EnumNames.h"
#include "base/math/Vector.h"

namespace match {

class HighlightContext;

// The steps from the first start of the game to the first match.
enum class FunnelEventType : int32_t {
  AppStarted,
  WelcomePopupShown,
  EnterNameStarted,
  EnterNameFinished,
  PlayButtonPressedForTheFirstTime,
  FirstMatchStarted,
  TutorialStarted,
  TutorialFinished
};

constexpr auto EnumNames(FunnelEventType) {
  using enum FunnelEventType;
  return std::to_array<base::EnumName<FunnelEventType>>(
      {{AppStarted, "AppStarted"},
       {WelcomePopupShown, "WelcomePopupShown"},
       {EnterNameStarted, "EnterNameStarted"},
       {EnterNameFinished, "EnterNameFinished"},
       {PlayButtonPressedForTheFirstTime, "PlayButtonPressedForTheFirstTime"},
       {FirstMatchStarted, "FirstMatchStarted"},
       {TutorialStarted, "TutorialStarted"},
       {TutorialFinished, "TutorialFinished"}});
}

// What analytics hear of those who try the game out. CardClashTracking has the rest.
struct UserTestTracking {
  static void TrackFunnelEvent(FunnelEventType type);
  static void TrackNameEntered(const std::string& name);

  static void TrackMatchStarted(int32_t matchIndex);
  static void TrackMatchEnded(int32_t matchIndex, int32_t userScore, int32_t botScore);
  static void TrackHighlightActionEvent(const HighlightContext& context);

  // A finger's way while shooting, in pixels and seconds. `patch` is where on the ball it began: 1 left, 0 middle, -1
  // right.
  struct Gesture {
    int32_t previousCardClashPhaseIndex = 0;
    base::Vector2 startPosition, endPosition;
    float duration = 0;
    std::optional<int32_t> patch;
    bool isShot = false;
  };
  static void TrackGestureDuringShootingEvent(const Gesture& gesture);

  // The questions after a match, counted from 1. A rating of 0 is none.
  static void TrackAfterMatchSurveyShown();
  static void TrackAfterMatchSurveyAnswer(int32_t questionType, int32_t rating);
  static void TrackAfterMatchSurveySubmited();

  static void TrackMainSurveyShown();
  static void TrackMainSurveyOpened();
};

}  // namespace match
