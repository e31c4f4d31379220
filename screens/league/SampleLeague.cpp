#include "screens/league/SampleLeague.h"

#include <algorithm>

#include "core/QvTime.h"
#include "model/competitions/LeagueModel.h"
#include "model/user/UserIds.h"
#include "world/sample/World.h"

namespace screens {

void FillWithSampleLeague() {
  auto& league = model::LeagueModel::Instance();
  if (league.Rounds().empty())
    league.UpdateLeagueData(Communication::SampleLeague(core::QvTime::UtcNow().ToUnixMilliseconds()));
}

std::vector<std::shared_ptr<const model::LeagueUserInfoWrapper>> SampleLeagueTable() {
  if (const auto& table = model::LeagueModel::Instance().LeagueList(); !table.empty()) return table;
  const auto league = Communication::SampleLeague(core::QvTime::UtcNow().ToUnixMilliseconds());
  const model::DivisionInfoWrapper division(*league->divisionInfo);
  const int32_t me = model::LeagueModel::GetUserPositionInTable(league->table, model::MyUserId()) - 1;
  std::vector<std::shared_ptr<const model::LeagueUserInfoWrapper>> rows;
  for (const auto& club : league->table->participants) {
    const auto place = int32_t(rows.size());
    rows.push_back(std::make_shared<model::LeagueUserInfoWrapper>(
        *club, place, place == std::max(me, 0), division, model::FindRankReward(league->leagueRules, place + 1)));
  }
  return rows;
}

}  // namespace screens
