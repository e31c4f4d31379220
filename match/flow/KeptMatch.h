#pragma once

#include "match/data/MatchData.h"

namespace model {
class TrainingSettings;
}

namespace match {

// Matches on the device, one record each, from their request to their claimed rewards: the game may end before that.
// All of it is about the user who is logged in, or who will be when the game starts. What can't be read counts as none,
// and the log says so.
struct KeptMatch {
  // The one way from stage to stage: the device has the match as it is now, for as long as the stage needs it.
  static void MoveTo(MatchData& match, MatchStage stage);

  // The oldest first, each at its stage. Those whose result is there have all that their report and rewards need, the
  // others only their id and type.
  static std::vector<std::shared_ptr<MatchData>> Read(const std::shared_ptr<model::UserDataWrapper>& user,
                                                      const model::TrainingSettings& training);

  // In which one of them began: the server takes results only from there, so that run goes on with the next start.
  // Empty where there is none.
  static std::string GameRun();

  // The match of a competition that he has begun last. If it is among those that he missed, he has left it before its
  // end.
  static std::string LastBegun();
};

}  // namespace match
