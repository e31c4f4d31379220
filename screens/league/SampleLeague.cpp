#include "screens/league/SampleLeague.h"

#include "core/QvTime.h"
#include "model/competitions/LeagueModel.h"
#include "wire/sample/World.h"

namespace screens {

std::vector<std::shared_ptr<const model::LeagueUserInfoWrapper>> SampleLeagueTable() {
  auto& league = model::LeagueModel::Instance();
  if (league.LeagueList().empty())
    league.UpdateLeagueData(Communication::SampleLeague(core::QvTime::UtcNow().ToUnixMilliseconds()));
  return league.LeagueList();
}

}  // namespace screens
