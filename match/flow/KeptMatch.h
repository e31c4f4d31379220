#pragma once

#include "match/data/MatchData.h"

namespace model {
class TrainingSettings;
}

namespace match {

// Keeps a match of the club on the device, with its score and the goals that count for quests, until the server has
// taken its result and the user has claimed what it has brought: the game may end before that. Each user has one at
// most. What can't be read counts as none, and the log says so.
//
// The server takes a result only from the run of the game in which the match began. So that run goes on with the next
// start.
struct KeptMatch {
  static void Keep(const MatchData& match, const Communication::UserSquadInfo& opponent);
  static bool Holds(const MatchData& match);
  static void Forget(const MatchData& match);

  // Of the user who will be logged in. Empty where he has none: who leaves a match of his must not get it back.
  static std::string GameRun();

  // With what its report and its rewards need; null where the user has none.
  static std::shared_ptr<MatchData> Read(const std::shared_ptr<model::UserDataWrapper>& user,
                                         const model::TrainingSettings& training);
};

}  // namespace match
