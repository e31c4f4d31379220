#pragma once

#include "match/data/MatchData.h"
#include "match/data/MatchEvents.h"
#include "model/tutorials/TutorialTracker.h"

namespace match {

// Tells analytics, by way of the game server, what happens in a match while it lives: each highlight for both users,
// and each move that has come to its end.
class MatchAnalyticsForwarder {
 public:
  explicit MatchAnalyticsForwarder(std::shared_ptr<const MatchData> matchData);
  ~MatchAnalyticsForwarder();
  MatchAnalyticsForwarder(const MatchAnalyticsForwarder&) = delete;
  MatchAnalyticsForwarder& operator=(const MatchAnalyticsForwarder&) = delete;

 private:
  template <auto Handler, class Record>
  void Guarded(const Record& record);
  void OnHighlightActionAdded(const HighlightActionAdded& added);
  void OnHighlightStarted(const HighlightStarted& started);
  void OnHighlightEnded(const HighlightEnded& ended);
  void OnTutorialIntroOutroPopupClosed(const TutorialIntroOutroPopupClosed& closed);
  void OnMatchTutorialActionEvent(const MatchTutorialActionEvent& action);
  void OnCorrectionToastShow(const CorrectionToastShow& toast);
  void OnTutorialAssistanceShow(const TutorialAssistanceShow& assistance);
  void TrackStadiumTutorialStep(const Highlight& highlight);

  const std::shared_ptr<const MatchData> matchData;
  model::TutorialTracker tutorialTracker;
};

}  // namespace match
