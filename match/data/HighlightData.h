#pragma once

#include "match/data/Highlight.h"

namespace match {

// The highlights of a match, in the order in which they are played. Null is what none fits.
struct HighlightData {
  using Highlights = std::vector<std::shared_ptr<Highlight>>;

  Highlights highlights;
  int32_t highlightUniqueIndex = 0;  // the next one: whoever plays or decides a highlight takes it and counts on

  std::shared_ptr<Highlight> CurrentHighlightInProgress() const {
    return GetFirstWithState(HighlightState::InProgress);
  }
  bool IsHighlightInProgress() const { return CurrentHighlightInProgress() != nullptr; }
  std::shared_ptr<Highlight> NextHighlight() const { return GetFirstWithState(HighlightState::NotStarted); }
  std::shared_ptr<Highlight> NextHighlight(bool isHomeAttacking) const;
  std::shared_ptr<Highlight> LastFinished() const;
  std::shared_ptr<Highlight> LastFinished(bool isHomeAttacking) const;
  std::shared_ptr<Highlight> FirstHighlight() const;  // throws where there is none
  std::shared_ptr<Highlight> GetFirstWithState(HighlightState state) const;

  Highlights HighlightsOf(bool isHomeAttacking) const;
  Highlights RegularHighlights() const;  // no penalties
  int32_t RegularHighlightsCount() const { return int32_t(RegularHighlights().size()); }
  bool RegularHighlightsFinished() const;

  Highlights PenaltyHighlights() const;
  Highlights PenaltyHighlights(bool isHomeAttacking) const;
  int32_t PenaltyHighlightsCount() const { return int32_t(PenaltyHighlights().size()); }
  bool PenaltyHighlightsExist() const { return !PenaltyHighlights().empty(); }
  int32_t PenaltiesUnfinishedCount(bool isHomeAttacking) const;
  bool AreAllPenaltiesFinished() const;

  std::vector<int32_t> AllOpponentAiLevels() const;  // of those that have begun

  void AddPenaltyHighlights(const Highlights& added);  // throws where one is no penalty
  void RewindHighlights(int32_t count);                // drops the first ones
  void MarkAllHighlightsAsFinished();
};

// What the screen between two highlights tells.
struct HighlightControlData {
  enum class HighlightControlType : int32_t { UserAndOpponentAttacking, UserAttacking };

  HighlightControlType highlightControlType = HighlightControlType::UserAndOpponentAttacking;
  std::shared_ptr<const model::MatchScore> score;
  std::optional<HighlightActionType> actionHappened;
  bool isGlobalFirst = false;  // the match's first chance
  bool isLast = false;
  bool isOpponentAttacking = false;  // in the last one
  bool isUserHome = false;
  bool isWaiting = false;  // for the opponent's result
};

}  // namespace match
