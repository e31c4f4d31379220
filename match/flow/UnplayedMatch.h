#pragma once

#include <optional>
#include <string>

#include "base/Describe.h"
#include "wire/messages/Matches.h"

namespace match {

// Keeps on the device for which match of a competition the user has asked last, until its first chance. The server may
// count it as begun, and would give it up as lost in another run of the game. So that run goes on with the next start,
// which calls the match off. Each user has one at most.
struct UnplayedMatch {
  std::string id;
  Communication::MatchType type = Communication::MatchType::League;
  std::string gameRun = {};

  static void Remember(const std::string& id, Communication::MatchType type);
  static std::optional<UnplayedMatch> Read();  // of the user who is logged in, or will be when the game starts
  static void Forget();
};

void Describe(base::Description<UnplayedMatch>& type);

}  // namespace match
