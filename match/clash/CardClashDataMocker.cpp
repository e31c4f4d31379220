/*
 * Builds teams by chance: eleven players, each with a drawn value for the stats that a clash
 * compares. Home and away take their ids from one running counter, so no two players share one.
 */
#include "match/clash/CardClashDataMocker.h"

#include "core/helpers/RandomUtil.h"
#include "model/squad/SquadFormationUtil.h"

namespace match {
namespace {

// All six members of StatType: one left out would read as 0 in GetStatValue.
constexpr StatType Stats[] = {StatType::Crossing,    StatType::Intercept, StatType::AerialCombat,
                              StatType::BallControl, StatType::ShortPass, StatType::StandingTackle};

int64_t nextId = 0;

}  // namespace

VodaRarezeda::TeamData CardClashDataMocker::GetRandomTeamData(bool isHome) {
  // actionPreference isn't named here and so keeps its default, Passing.
  return {.players = GetRandomPlayers(isHome),
          .tacticsData = {.attackingSide = TacticAttackingSide::Neutral, .mentality = TacticMentality::Neutral}};
}

VodaRarezeda::Players CardClashDataMocker::GetRandomPlayers(bool isHome) {
  VodaRarezeda::Players players;
  // Slot 3 is index 3 at home and 14 away, which is what IsHome goes by.
  for (int32_t slot = 0; slot < 11; ++slot)
    players.push_back(std::make_shared<VodaRarezeda::PlayerData>(
        VodaRarezeda::PlayerData{.id = nextId++,
                                 .index = isHome ? slot : slot + 11,
                                 .stats = GetRandomStats(),
                                 .position = model::FieldPositionUtil::ToPosition(model::FieldPosition(slot))}));
  return players;
}

std::vector<PlayerStat> CardClashDataMocker::GetRandomStats() {
  std::vector<PlayerStat> stats;
  for (const StatType type : Stats) stats.push_back({type, core::RandomUtil::GetRandomInt(40, 80)});
  return stats;
}

}  // namespace match
