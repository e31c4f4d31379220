#pragma once

#include "match/clash/ClashData.h"

// The single decisions of a card clash, each by chance and by the tables of VodaRarezedaSettings. Teams without anybody
// in the belt that was drawn send somebody from elsewhere.
namespace match {

// How far the clashes before one highlight have come.
struct ClashSequenceSimulationData {
  bool isRiggingSetToHomeAttacking = false;
  int32_t clashesCount = 0;
  int32_t numberOfNonBattlesInRow = 0;
  int32_t currentClashIndex = 0;
  int32_t clashesDiff = 0;  // battles that home has won more than away
  bool hasDribbleHappenedInLastClash = false;

  bool IsLastClash() const { return currentClashIndex == clashesCount - 1; }
};

using ClashPlayer = std::shared_ptr<VodaRarezeda::PlayerData>;

struct ClashStats {
  StatType attacker, defender;
};

ClashPlayer PickAttackingActor(ZoneType zone, const VodaRarezeda::TeamData& team);
// The zone as the attackers see it.
ClashPlayer PickDefendingActor(const VodaRarezeda::TeamData& team, ZoneType attackerNewZone, FlankType attackerFlank);
ClashPlayer PickPassReceiver(const VodaRarezeda::TeamData& team, const ClashPlayer& attacker, ZoneType newZone);
// Somebody else of the first belt that has one.
ClashPlayer PickReceiver(const VodaRarezeda::TeamData& team, const ClashPlayer& attacker,
                         std::initializer_list<BeltType> belts, FlankType flank);
ZoneType PickNewZone(TacticMentality mentality, ZoneType oldZone);
ActionType PickActionType(const ClashSequenceSimulationData& data, const ClashPlayer& attacker,
                          ActionPreference preference, bool isGoingBack);
ClashStats PickStats(ActionType action, PositionOnPitch attackerPosition, bool isLongOrToAnotherFlank);

bool ShouldGoToBattle(const ClashSequenceSimulationData& data);

struct BattleWinnerDecider {
  // How many players home has more in the belt, and what the tactics add.
  static int32_t GetPlayersCountInBeltDiff(const VodaRarezeda::Players& home, const VodaRarezeda::Players& away,
                                           BeltType belt, TacticMentality attacking, TacticMentality defending);
  // Home's chance, which may lie beyond 0 and 1.
  static float WinnerDeciderCalculation(const ClashSequenceSimulationData& data, int32_t homeStatDiff,
                                        int32_t playersInBeltDiff);
};

}  // namespace match
