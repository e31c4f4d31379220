/*
 * Builds the five divisions and the prizes for their first five places, with the division's number
 * as the level of each pack.
 */
#include "world/Divisions.h"

#include "wire/messages/Packs.h"
#include "wire/messages/Rewards.h"
#include "world/Competitions.h"
#include "world/Packs.h"

namespace Communication::world {

std::vector<std::shared_ptr<DivisionInfo>> Divisions() {
  std::vector<std::shared_ptr<DivisionInfo>> divisions;
  for (const float multiplier : {1.0f, 1.2f, 1.5f, 2.0f, 3.0f}) {
    // Counted before the division is added, so the first multiplier belongs to division 1. The
    // highest has 0 as its place for promotion, and the lowest has 19 for relegation, which none
    // of 18 clubs can reach.
    const int32_t division = int32_t(divisions.size()) + 1;
    divisions.push_back(New<DivisionInfo>({
        .division = division,
        .maxPromotionPosition = division < 5 ? 3 : 0,
        .minRelegationPosition = division > 1 ? 14 : LeagueSize + 1,
        .bonusMultiplier = multiplier,
        .championsLeagueQualifierPosition = 2,
        .divisionReward = Pack(PackInfo::PackType::LeagueWinner, division),
    }));
  }
  return divisions;
}

std::shared_ptr<LeagueRules> RulesOf(int32_t division) {
  using enum PackInfo::PackType;
  const auto rules = New<LeagueRules>();
  // The order is the ranking: the first pack gets rank 1.
  for (const auto pack : {LeagueWinner, LeagueRunnerUp, LeaguePosition3, LeaguePosition4, LeaguePosition5})
    rules->leagueRankReward.push_back(New<LeagueRankReward>(
        {.rank = int32_t(rules->leagueRankReward.size()) + 1, .reward = PackAsPrize(pack, division)}));
  return rules;
}

}  // namespace Communication::world
