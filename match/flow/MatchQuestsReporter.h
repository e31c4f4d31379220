#pragma once

#include "match/data/MatchData.h"
#include "match/data/MatchEvents.h"

namespace match {

// Tells the user's quests of each goal that his side scores while it lives; penalties don't count.
class MatchQuestsReporter {
 public:
  explicit MatchQuestsReporter(std::shared_ptr<const MatchData> matchData);
  ~MatchQuestsReporter();
  MatchQuestsReporter(const MatchQuestsReporter&) = delete;
  MatchQuestsReporter& operator=(const MatchQuestsReporter&) = delete;

 private:
  void OnHighlightActionAdded(const HighlightActionAdded& added);

  const std::shared_ptr<const MatchData> matchData;
};

}  // namespace match
