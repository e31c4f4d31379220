#include "screens/league/SampleLeague.h"

#include "core/QvTime.h"
#include "model/competitions/LeagueModel.h"
#include "wire/sample/World.h"

namespace screens {

void FillWithSampleLeague() {
  auto& league = model::LeagueModel::Instance();
  if (league.Rounds().empty())
    league.UpdateLeagueData(Communication::SampleLeague(core::QvTime::UtcNow().ToUnixMilliseconds()));
}

std::vector<std::shared_ptr<const model::LeagueUserInfoWrapper>> SampleLeagueTable() {
  FillWithSampleLeague();
  return model::LeagueModel::Instance().LeagueList();
}

}  // namespace screens
