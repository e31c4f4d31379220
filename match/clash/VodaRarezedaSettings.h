#pragma once

#include <map>

#include "core/registry/SingletonDataAssetResources.h"
#include "match/clash/ClashData.h"

namespace match {

// How likely each value is. The weights may be of any scale; drawing throws where none is positive.
template <class Value>
using Chances = std::map<Value, float>;

// For each key its own chances.
template <class Key, class Value>
using ChanceTable = std::map<Key, Chances<Value>>;

// How far the ball comes in one clash. Who defends is careful at his own goal and further up in ways of his own.
struct NewZoneByMentalityImpactProbability {
  Chances<ZoneChange> neutralMentalityProbabilities;
  Chances<ZoneChange> offensiveMentalityProbabilities;
  Chances<ZoneChange> defensiveMentalityBetweenFriendlyLongAndOpponentBoxProbabilities;
  Chances<ZoneChange> defensiveMentalityFriendlyLongProbabilities;
  Chances<ZoneChange> defensiveMentalityBetweenFriendlyLongAndFriendlyBoxProbabilities;

  const Chances<ZoneChange>& GetProbabilityList(TacticMentality mentality, ZoneType oldZone) const;
  // The same without the steps that leave the pitch, whose weight goes to the others in equal parts.
  Chances<ZoneChange> GetPossibleSteps(TacticMentality mentality, ZoneType oldZone) const;
};

struct PassStatProbability {
  float shortPassAndInterceptProbability = 0;
  float crossingAndAerialProbability = 0;  // counts for long passes and those to another flank
};

// The tuning of the card clash, from assets/Settings/VodaRarezedaSettings.json.
//
//   const ZoneType zone = Draw(settings.startingZoneByMentality.at(team.tacticsData.mentality));
struct VodaRarezedaSettings : core::SingletonDataAssetResources<VodaRarezedaSettings> {
  // Who plays. Each match puts its own teams here.
  static constexpr TacticsData UsualTactics = {TacticAttackingSide::Neutral, TacticMentality::Neutral,
                                               ActionPreference::Neutral};
  VodaRarezeda::TeamData homeTeam = {.tacticsData = UsualTactics};
  VodaRarezeda::TeamData awayTeam = {.tacticsData = UsualTactics};
  bool isUserHome = true;
  VodaRarezeda::TeamData& UserTeam() {
    return isUserHome ? homeTeam : awayTeam;
  }  // his tactics stay for the next match

  float luck = 1;            // the more, the less the better player wins
  float rigging = 0;         // for whom the match is set to attack, in the last clash before a highlight
  float historyPower = 0;    // of battles won before the same highlight
  float formationBonus = 0;  // of each player more in the part of the pitch where they meet

  ChanceTable<TacticMentality, ZoneType> startingZoneByMentality;
  ChanceTable<ZoneType, BeltType> beltTypeByZoneType;  // of the first attacker
  ChanceTable<TacticAttackingSide, FlankType> flankTypeByTacticsAttackingSide;
  Chances<BeltType> passProbabilityByBeltType;  // from 0 to 1, for each belt by itself
  NewZoneByMentalityImpactProbability newZoneByMentality;
  ChanceTable<ZoneType, BeltType> beltTypeByDefenderZoneType;  // the zone as the defenders see it
  ChanceTable<FlankType, FlankType> defenderFlankTypeByAttackerFlankType;
  std::map<PositionOnPitch, PassStatProbability> statsByPositionForPass;
  ChanceTable<FlankType, FlankType> passReceiverFlankByCurrentAttackerFlank;

  // The attacking side that a team prefers goes before the table.
  Chances<FlankType> GetReceiverFlanks(FlankType attackerFlank, TacticAttackingSide side) const;

  static void Describe(base::Description<VodaRarezedaSettings>& type);
};

int32_t DrawIndex(std::span<const float> weights);  // throws where none is positive

template <class Value>
Value Draw(const Chances<Value>& chances) {
  std::array<float, 16> weights;
  std::array<Value, 16> values;
  size_t count = 0;
  for (const auto& [value, weight] : chances) {
    values.at(count) = value;
    weights[count++] = weight;
  }
  return values[size_t(DrawIndex({weights.data(), count}))];
}

// Which difficulties the highlights of a side have, by how much better it is than the other one.
struct HighlightDifficultySettings : core::SingletonDataAssetResources<HighlightDifficultySettings> {
  struct DifficultyData {
    int32_t ovrDiff = 0;  // -7 to 7
    std::vector<HighlightDifficulty> highlightDifficulty;
  };

  std::vector<DifficultyData> data;

  static void Describe(base::Description<HighlightDifficultySettings>& type);
};

void Describe(base::Description<NewZoneByMentalityImpactProbability>& type);
void Describe(base::Description<PassStatProbability>& type);
void Describe(base::Description<HighlightDifficultySettings::DifficultyData>& type);

}  // namespace match
