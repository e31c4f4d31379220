#include "match/clash/VodaRarezedaSettings.h"

#include "base/Checked.h"
#include "match/data/ProbabilityUtil.h"

namespace match {

int32_t DrawIndex(std::span<const float> weights) {
  const int32_t index = ProbabilityUtil::RoleDice(weights);
  if (index < 0) throw base::IndexOutOfRangeException("No value has a chance.");
  return index;
}

const Chances<ZoneChange>& NewZoneByMentalityImpactProbability::GetProbabilityList(TacticMentality mentality,
                                                                                   ZoneType oldZone) const {
  switch (mentality) {
    case TacticMentality::Neutral: return neutralMentalityProbabilities;
    case TacticMentality::Offensive: return offensiveMentalityProbabilities;
    case TacticMentality::Defensive:
      if (oldZone < ZoneType::FriendlyLong) return defensiveMentalityBetweenFriendlyLongAndFriendlyBoxProbabilities;
      return oldZone == ZoneType::FriendlyLong ? defensiveMentalityFriendlyLongProbabilities
                                               : defensiveMentalityBetweenFriendlyLongAndOpponentBoxProbabilities;
  }
  throw base::ArgumentOutOfRangeException("tacticMentality: " + base::ToText(mentality));
}

Chances<ZoneChange> NewZoneByMentalityImpactProbability::GetPossibleSteps(TacticMentality mentality,
                                                                          ZoneType oldZone) const {
  Chances<ZoneChange> steps = GetProbabilityList(mentality, oldZone);
  float forbidden = 0;
  const auto forbid = [&](ZoneChange step, bool isForbidden) {
    if (isForbidden) forbidden += std::exchange(steps[step], 0.f);
  };
  forbid(ZoneChange::GoBackOneZone, oldZone == ZoneType::FriendlyBox);
  forbid(ZoneChange::PushOneZone, oldZone == ZoneType::OpponentBox);
  forbid(ZoneChange::PushTwoZones, oldZone >= ZoneType::OpponentClose);

  const auto possible = std::count_if(steps.begin(), steps.end(), [](const auto& step) { return step.second > 0; });
  for (auto& [step, weight] : steps)
    if (weight > 0) weight += forbidden / float(possible);
  return steps;
}

Chances<FlankType> VodaRarezedaSettings::GetReceiverFlanks(FlankType attackerFlank, TacticAttackingSide side) const {
  using enum FlankType;
  const Chances<FlankType>& authored = base::Get(passReceiverFlankByCurrentAttackerFlank, attackerFlank);
  switch (side) {
    case TacticAttackingSide::LeftFlank: return {{Left, 0.8f}, {Center, 0.1f}, {Right, 0.1f}};
    case TacticAttackingSide::Center: return {{Left, 0.1f}, {Center, 0.8f}, {Right, 0.1f}};
    case TacticAttackingSide::RightFlank: return {{Left, 0.1f}, {Center, 0.1f}, {Right, 0.8f}};
    case TacticAttackingSide::Wide: return {{Left, 0.45f}, {Center, 0.1f}, {Right, 0.45f}};
    case TacticAttackingSide::Neutral: return authored;
  }
  throw base::ArgumentOutOfRangeException("tacticAttackingSide: " + base::ToText(side));
}

void Describe(base::Description<NewZoneByMentalityImpactProbability>& type) {
  using N = NewZoneByMentalityImpactProbability;
  type.Name("NewZoneByMentalityImpactProbability");
  type.Field<&N::neutralMentalityProbabilities>("NeutralMentalityProbabilities");
  type.Field<&N::offensiveMentalityProbabilities>("OffensiveMentalityProbabilities");
  type.Field<&N::defensiveMentalityBetweenFriendlyLongAndOpponentBoxProbabilities>(
      "DefensiveMentalityBetweenFriendlyLongAndOpponentBoxProbabilities");
  type.Field<&N::defensiveMentalityFriendlyLongProbabilities>("DefensiveMentalityFriendlyLongProbabilities");
  type.Field<&N::defensiveMentalityBetweenFriendlyLongAndFriendlyBoxProbabilities>(
      "DefensiveMentalityBetweenFriendlyLongAndFriendlyBoxProbabilities");
}

void Describe(base::Description<PassStatProbability>& type) {
  type.Name("PassStatProbability");
  type.Field<&PassStatProbability::shortPassAndInterceptProbability>("ShortPassAndInterceptProbability");
  type.Field<&PassStatProbability::crossingAndAerialProbability>("CrossingAndAerialProbability");
}

void VodaRarezedaSettings::Describe(base::Description<VodaRarezedaSettings>& type) {
  using V = VodaRarezedaSettings;
  type.Name("VodaRarezedaSettings");
  type.Field<&V::homeTeam>("HomeTeam");
  type.Field<&V::awayTeam>("AwayTeam");
  type.Field<&V::luck>("Luck");
  type.Field<&V::rigging>("Rigging");
  type.Field<&V::historyPower>("HistoryPower");
  type.Field<&V::formationBonus>("FormationBonus");
  type.Field<&V::startingZoneByMentality>("StartingZoneByMentality");
  type.Field<&V::beltTypeByZoneType>("BeltTypeByZoneType");
  type.Field<&V::flankTypeByTacticsAttackingSide>("FlankTypeByTacticsAttackingSide");
  type.Field<&V::passProbabilityByBeltType>("PassProbabilityByBeltType");
  type.Field<&V::newZoneByMentality>("NewZoneByMentality");
  type.Field<&V::beltTypeByDefenderZoneType>("BeltTypeByDefenderZoneType");
  type.Field<&V::defenderFlankTypeByAttackerFlankType>("DefenderFlankTypeByAttackerFlankType");
  type.Field<&V::statsByPositionForPass>("StatsByPositionForPass");
  type.Field<&V::passReceiverFlankByCurrentAttackerFlank>("PassReceiverFlankByCurrentAttackerFlank");
}

void Describe(base::Description<HighlightDifficultySettings::DifficultyData>& type) {
  type.Name("DifficultyData");
  type.Field<&HighlightDifficultySettings::DifficultyData::ovrDiff>("OvrDiff");
  type.Field<&HighlightDifficultySettings::DifficultyData::highlightDifficulty>("HighlightDifficulty");
}

void HighlightDifficultySettings::Describe(base::Description<HighlightDifficultySettings>& type) {
  type.Name("HighlightDifficultySettings").Field<&HighlightDifficultySettings::data>("Data");
}

}  // namespace match
