/*
 * Turns moments of a play test into analytics events and hands them to QvAnalytics. Callers pass
 * what has just happened, while the match index, the tutorial flag and the opponent's difficulty
 * are read from stored preferences and settings at the moment of the call. The order of calls
 * therefore matters: an event describes the state as it stands when it is tracked, so preferences
 * must be updated before or after it accordingly.
 */
#include "match/usertests/UserTestTracking.h"

#include "match/data/Highlight.h"
#include "match/highlight/HighlightContext.h"
#include "match/usertests/UserTestUtil.h"
#include "platform/input/Screen.h"
#include "services/analytics/QvAnalytics.h"

namespace match {

using services::AnalyticsEvent;
using services::QvAnalytics;

namespace {

// These numbers go out as the event ids, so changing one would file the event under another id in
// the reports.
enum EventId : int32_t {
  AfterMatchSurveyShown = 100272,
  AfterMatchSurveyAnswer = 100273,
  AfterMatchSurveySubmitted = 100274,
  FunnelStep = 100275,
  MatchStarted = 100276,
  MatchEnded = 100277,
  NameEntered = 100279,
  ActionsOfHighlight = 100283,
  ShootingGesture = 100285,
  MainSurveyShown = 100286,
  MainSurveyOpened = 100288,
};

// Expects the count of played matches to have been raised already: with 1 played, the finished
// match has index 0. Called before any match is counted, it would send -1.
AnalyticsEvent EventOfFinishedMatch(int32_t id) {
  // Add gives back a reference to the temporary, so the return by value copies the event before
  // that temporary ends.
  return AnalyticsEvent(id).Add("finished_match_index", UserTestPlayerPrefsKeys::MatchIndex() - 1);
}

const char* GetOpponentDifficultyString(int32_t opponentIndex) {
  switch (opponentIndex) {
    case 0: return "BEGINNER";
    case 1: return "AMATEUR";
    case 2: return "INTERMEDIATE";
    case 3: return "PROFESSIONAL";
    // Only indices 0 to 3 have a name; another opponent needs a case of its own or is reported as
    // UNKNOWN.
    default: return "UNKNOWN";
  }
}

// As the reports know them: they see the ball from its other side.
const char* NameOfPatch(std::optional<int32_t> patch) {
  // A missing patch becomes 2, which no case handles, and so ends as "None". A touch that began on
  // the right of the ball has patch -1 and is sent as "Left".
  switch (patch.value_or(2)) {
    case -1: return "Left";
    case 0: return "Center";
    case 1: return "Right";
    default: return "None";
  }
}

}  // namespace

void UserTestTracking::TrackFunnelEvent(FunnelEventType type) {
  AnalyticsEvent event(FunnelStep);
  event.Add("step_name", base::ToText(type));
  // The flag is read now, so a finished tutorial must be tracked before TutorialPlayed is set;
  // otherwise the first one would be reported as a repeat.
  if (type == FunnelEventType::TutorialStarted || type == FunnelEventType::TutorialFinished)
    event.Add("is_first_tutorial", !UserTestPlayerPrefsKeys::TutorialPlayed().Value());
  QvAnalytics::Track(event);
}

void UserTestTracking::TrackNameEntered(const std::string& name) {
  QvAnalytics::Track(AnalyticsEvent(NameEntered).Add("name", name));
}

// The difficulty comes from the current settings, not from the caller, so the opponent has to be
// chosen before this is called.
void UserTestTracking::TrackMatchStarted(int32_t matchIndex) {
  QvAnalytics::Track(AnalyticsEvent(MatchStarted)
                         .Add("match_index", matchIndex)
                         .Add("match_difficulty", GetOpponentDifficultyString(UserTestSettings::I().opponentIndex)));
}

void UserTestTracking::TrackMatchEnded(int32_t matchIndex, int32_t userScore, int32_t botScore) {
  QvAnalytics::Track(AnalyticsEvent(MatchEnded)
                         .Add("match_index", matchIndex)
                         .Add("user_score", userScore)
                         .Add("bot_score", botScore));
}

void UserTestTracking::TrackHighlightActionEvent(const HighlightContext& context) {
  const Highlight& highlight = context.Highlight();
  // Equal flags mean the user attacks: an away user during an away attack gives false == false,
  // hence "User".
  const bool isUserAttacking = highlight.isHomeAttacking == highlight.isLocalUserHome;
  // Each lookup gives null when the highlight had no input of that kind. The pass and the dribble
  // are reported by that alone, while the values of a missing shot or dive are filled with -1 or
  // "None" so that the event keeps the same set of parameters.
  const auto* shot = context.GetLastInput<ShootInputData>();
  const auto* dive = context.GetLastInput<DiveInputData>();
  // The match is still running here, so its index is used without subtracting 1. A dive can exist
  // without the user having acted, which is why has_user_gk_action also asks for userGaveInput.
  QvAnalytics::Track(AnalyticsEvent(ActionsOfHighlight)
                         .Add("match_index", UserTestPlayerPrefsKeys::MatchIndex())
                         .Add("previous_card_clash_phase_index", highlight.highlightIndex)
                         .Add("highlight_attacker", isUserAttacking ? "User" : "Bot")
                         .Add("has_pass", context.GetLastInput<PassInputData>() != nullptr)
                         .Add("has_dribble", context.GetLastInput<MovementInputData>() != nullptr)
                         .Add("has_user_gk_action", dive && dive->userGaveInput)
                         .Add("scenario_id", highlight.scenarioId)
                         .Add("shot_pendulum_value", shot ? std::string(base::ToText(shot->archZone)) : "None")
                         .Add("shot_duration_in_seconds", shot ? shot->inputDuration : -1)
                         .Add("attacker_shot_center_position_y", shot ? shot->targetPosition.y : -1)
                         .Add("attacker_shot_center_position_z", shot ? shot->targetPosition.z : -1)
                         .Add("attacker_shot_center_radius", shot ? shot->centerRadius : -1)
                         .Add("gk_circle_center_position_y", dive ? dive->diveDirection.y : -1)
                         .Add("gk_circle_center_position_z", dive ? dive->diveDirection.z : -1)
                         .Add("gk_circle_center_radius", dive ? dive->greenCircleRadius : -1)
                         .Add("gk_time_limit", dive ? dive->timeForInput : -1)
                         .Add("highlight_starting_time_limit", highlight.duration)
                         .Add("highlight_duration_in_seconds", context.HighlightTimePassed())
                         .Add("highlight_outcome", base::ToText(highlight.highlightOutcome)));
}

void UserTestTracking::TrackGestureDuringShootingEvent(const Gesture& gesture) {
  // Pixels are divided by the screen's size so that gestures from different devices can be
  // compared: x = 540 on a screen 1080 wide becomes 0.5.
  const auto width = float(platform::Screen().Width()), height = float(platform::Screen().Height());
  QvAnalytics::Track(AnalyticsEvent(ShootingGesture)
                         .Add("match_index", UserTestPlayerPrefsKeys::MatchIndex())
                         .Add("previous_card_clash_phase_index", gesture.previousCardClashPhaseIndex)
                         .Add("gesture_duration", gesture.duration)
                         .Add("gesture_start_patch", NameOfPatch(gesture.patch))
                         .Add("gesture_start_viewport_position_x", gesture.startPosition.x / width)
                         .Add("gesture_start_viewport_position_y", gesture.startPosition.y / height)
                         .Add("gesture_end_viewport_position_x", gesture.endPosition.x / width)
                         .Add("gesture_end_viewport_position_y", gesture.endPosition.y / height)
                         .Add("gesture_ended_with_shot", gesture.isShot));
}

void UserTestTracking::TrackAfterMatchSurveyShown() { QvAnalytics::Track(EventOfFinishedMatch(AfterMatchSurveyShown)); }

// A rating below 1 is sent as "Not Selected", others as their digits, so the answer is a text
// either way. The question type is converted as well and is recorded among the texts.
void UserTestTracking::TrackAfterMatchSurveyAnswer(int32_t questionType, int32_t rating) {
  QvAnalytics::Track(EventOfFinishedMatch(AfterMatchSurveyAnswer)
                         .Add("question_type", std::to_string(questionType))
                         .Add("answer", rating < 1 ? "Not Selected" : std::to_string(rating)));
}

void UserTestTracking::TrackAfterMatchSurveySubmited() {
  QvAnalytics::Track(EventOfFinishedMatch(AfterMatchSurveySubmitted));
}

// Unlike the questions after a match, the main survey belongs to no single match, so its events
// carry no index.
void UserTestTracking::TrackMainSurveyShown() { QvAnalytics::Track(AnalyticsEvent(MainSurveyShown)); }

void UserTestTracking::TrackMainSurveyOpened() { QvAnalytics::Track(AnalyticsEvent(MainSurveyOpened)); }

}  // namespace match
