#include "screens/results/SampleResults.h"

#include <algorithm>

#include "core/QvTime.h"
#include "model/matches/MatchWrapper.h"
#include "model/user/UserIds.h"
#include "world/sample/World.h"

namespace screens {

model::MatchList SampleMissedMatches() {
  model::MatchList matches;
  const auto league = Communication::SampleLeague(core::QvTime::UtcNow().ToUnixMilliseconds());
  for (const auto& round : league->rounds)
    for (const auto& match : round->match)
      if (const auto played = std::make_shared<model::MatchWrapper>(*match);
          played->IsFinished() && played->IsParticipant(model::MyUserId()))
        matches.push_back(played);
  matches.resize(std::min<size_t>(matches.size(), 2));
  return matches;
}

std::shared_ptr<const model::PreviousCupResultWrapper> SampleCupResult() {
  return std::make_shared<model::PreviousCupResultWrapper>(*Communication::SampleCupResult());
}

}  // namespace screens
