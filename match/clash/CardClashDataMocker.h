#pragma once

#include "match/clash/ClashData.h"

namespace match {

// Teams by chance, for matches that nobody's club plays.
struct CardClashDataMocker {
  static VodaRarezeda::TeamData GetRandomTeamData(bool isHome);
  // A 4-4-2 from the goalkeeper to the strikers. All players that were ever made have ids of their own.
  static VodaRarezeda::Players GetRandomPlayers(bool isHome);
  static std::vector<PlayerStat> GetRandomStats();
};

}  // namespace match
