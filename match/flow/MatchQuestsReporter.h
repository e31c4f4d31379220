#pragma once

#include "match/data/MatchData.h"
#include "match/data/MatchEvents.h"

namespace match {

// Tells the user's quests of each goal that his side scores while it lives, and notes it with the match, as the
// connection may be lost; penalties don't count.
class MatchQuestsReporter {
 public:
  explicit MatchQuestsReporter(std::shared_ptr<MatchData> matchData);
  ~MatchQuestsReporter();
  MatchQuestsReporter(const MatchQuestsReporter&) = delete;
  MatchQuestsReporter& operator=(const MatchQuestsReporter&) = delete;

 private:
  void OnHighlightActionAdded(const HighlightActionAdded& added);

  const std::shared_ptr<MatchData> matchData;
};

}  // namespace match
