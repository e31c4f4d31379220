#pragma once

#include <memory>
#include <string>
#include <vector>

#include "match/clash/ClashTypes.h"

namespace base {
template <class Class>
class Description;
}

namespace match {

struct PlayerStat {
  StatType statType = StatType::ShortPass;
  int32_t value = 0;
};

struct TacticsData {
  TacticAttackingSide attackingSide = TacticAttackingSide::LeftFlank;
  TacticMentality mentality = TacticMentality::Defensive;
  ActionPreference actionPreference = ActionPreference::Passing;
};

// The match has players, teams and highlights of its own.
namespace VodaRarezeda {

struct PlayerData {
  int64_t id = 0;
  int32_t index = 0;  // in the match: 0 to 10 at home, 11 to 21 away
  std::vector<PlayerStat> stats;
  PositionOnPitch position = PositionOnPitch::GK;
  std::string name;

  int32_t Ovr() const;  // the mean of the stats, cut to a whole number
  bool IsHome() const { return index < 11; }
  int32_t GetStatValue(StatType type) const;    // 0 for one that he hasn't
  void SetStatValueForAllStats(int32_t value);  // about that, each stat by itself
  // About the rating, each by itself, with exactly that rating as their mean.
  static std::vector<PlayerStat> CreateAllStats(int32_t ovr);
};

using Players = std::vector<std::shared_ptr<PlayerData>>;

struct TeamData {
  Players players;
  match::TacticsData tacticsData;

  int32_t Ovr() const;
  void SetStatValueForAllStatsForAllPlayers(int32_t value);
};

void Describe(base::Description<PlayerData>& type);
void Describe(base::Description<TeamData>& type);

}  // namespace VodaRarezeda

// One against one: somebody has the ball, and somebody meets him.
struct ClashData {
  using Player = std::shared_ptr<const VodaRarezeda::PlayerData>;

  ZoneType attackerStartingZone = ZoneType::FriendlyBox;  // both zones as the attackers see them
  Player attacker;
  Player defender;
  Player passReceiver;  // null where the ball was lost, or the attacker kept it
  ActionType attackerActionType = ActionType::Pass;
  ZoneType newZone = ZoneType::FriendlyBox;  // where the ball is taken
  StatType attackerClashingStat = StatType::ShortPass;
  StatType defenderClashingStat = StatType::ShortPass;
  bool attackerWonBattle = false;  // also without a battle
  bool battleHappened = false;
};

// What leads to a highlight. Whoever has the ball after the last clash attacks in it.
struct ClashSequence {
  std::vector<ClashData> clashes;
  bool isClashSequenceEndingInWhistleBlow = false;  // the match's last one
  bool homeHasBallAtStart = false;
  match::HighlightDifficulty highlightDifficulty = HighlightDifficulty::SuperEasy;

  bool HomeAttacksNext() const;
};

namespace VodaRarezeda {

struct Highlight {
  bool isRiggingSetToHomeAttacking = false;
  ClashSequence clashSequence;  // without clashes until it is its turn
};

}  // namespace VodaRarezeda

struct FlankTypeUtil {
  static FlankType GetPlayerFlankType(const VodaRarezeda::PlayerData& player);
  // Somebody of that flank, or else of the nearest one that has players; null for an empty list.
  static std::shared_ptr<VodaRarezeda::PlayerData> GetClosestPlayerToFlank(const VodaRarezeda::Players& players,
                                                                           FlankType flank);
};

VodaRarezeda::Players GetPlayersInBelt(const VodaRarezeda::Players& players, BeltType belt);

void Describe(base::Description<PlayerStat>& type);
void Describe(base::Description<TacticsData>& type);

}  // namespace match
