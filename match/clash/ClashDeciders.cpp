/*
 * Makes the choices of a clash: who has the ball, where it goes and how, who meets or receives it,
 * whether there is a battle, and home's chance to win it. The weights come from the shared
 * VodaRarezedaSettings, the progress from ClashSequenceSimulationData, which is only read here.
 * Players are found by belt and flank, with a wider search where a belt is empty.
 */
#include "match/clash/ClashDeciders.h"

#include "base/Checked.h"
#include "core/helpers/RandomUtil.h"
#include "match/clash/VodaRarezedaSettings.h"
#include "match/data/ProbabilityUtil.h"

namespace match {

using core::RandomUtil;
using VodaRarezeda::TeamData;

namespace {

ClashPlayer Pick(const TeamData& team, BeltType belt, FlankType flank) {
  const auto candidates = GetPlayersInBelt(team.players, belt);
  // An empty belt opens the whole team, and then the flank alone decides.
  auto player = FlankTypeUtil::GetClosestPlayerToFlank(candidates.empty() ? team.players : candidates, flank);
  if (!player) throw base::InvalidOperationException("A team of the card clash has no players.");
  return player;
}

// Used as a difference: Offensive against Defensive makes 1 - (-1), as much as two more players in
// the belt.
int32_t MentalityBonus(TacticMentality mentality) {
  return mentality == TacticMentality::Offensive ? 1 : mentality == TacticMentality::Defensive ? -1 : 0;
}

}  // namespace

ClashPlayer PickAttackingActor(ZoneType zone, const TeamData& team) {
  const BeltType belt = Draw(base::Get(VodaRarezedaSettings::I().beltTypeByZoneType, zone));
  return Pick(
      team, belt,
      Draw(base::Get(VodaRarezedaSettings::I().flankTypeByTacticsAttackingSide, team.tacticsData.attackingSide)));
}

ClashPlayer PickDefendingActor(const TeamData& team, ZoneType attackerNewZone, FlankType attackerFlank) {
  // The table is kept as the defenders see it: an attack on OpponentBox, 6, is met in their
  // FriendlyBox, 0.
  const ZoneType zone = ZoneTypeUtil::MapMyZoneToOpponentsZone(attackerNewZone);
  const BeltType belt = Draw(base::Get(VodaRarezedaSettings::I().beltTypeByDefenderZoneType, zone));
  return Pick(team, belt,
              Draw(base::Get(VodaRarezedaSettings::I().defenderFlankTypeByAttackerFlankType, attackerFlank)));
}

ClashPlayer PickPassReceiver(const TeamData& team, const ClashPlayer& attacker, ZoneType newZone) {
  const FlankType attackerFlank = FlankTypeUtil::GetPlayerFlankType(*attacker);
  const FlankType flank =
      Draw(VodaRarezedaSettings::I().GetReceiverFlanks(attackerFlank, team.tacticsData.attackingSide));
  // FriendlyBox has no zone behind it, so the one ahead stands in. For OpponentClose, 5, strikers
  // are tried first, then the midfield of OpponentLong, 4.
  const auto behind = newZone == ZoneType::FriendlyBox ? ZoneType::FriendlyClose : ZoneType(int32_t(newZone) - 1);
  return PickReceiver(team, attacker,
                      {BeltTypeUtil::GetBeltTypeByZoneType(newZone), BeltTypeUtil::GetBeltTypeByZoneType(behind)},
                      flank);
}

ClashPlayer PickReceiver(const TeamData& team, const ClashPlayer& attacker, std::initializer_list<BeltType> belts,
                         FlankType flank) {
  for (const BeltType belt : belts) {
    auto candidates = GetPlayersInBelt(team.players, belt);
    // Compares pointers, so the attacker must be the team's own object and not a copy of it. The
    // team's list stays as it is.
    std::erase(candidates, attacker);
    if (!candidates.empty()) return FlankTypeUtil::GetClosestPlayerToFlank(candidates, flank);
  }
  // None of the belts had anybody else, so anyone will do. Null comes out if the attacker is alone
  // in the team.
  auto others = team.players;
  std::erase(others, attacker);
  return FlankTypeUtil::GetClosestPlayerToFlank(others, flank);
}

// Between two highlights nobody stays in a box.
ZoneType PickNewZone(TacticMentality mentality, ZoneType oldZone) {
  const ZoneChange step = Draw(VodaRarezedaSettings::I().newZoneByMentality.GetPossibleSteps(mentality, oldZone));
  // StayInSameZone is 1, hence the subtraction. OpponentLong, 4, with PushTwoZones, 3, gives 6,
  // which the clamp takes back to OpponentClose, 5.
  const int32_t zone = int32_t(oldZone) + int32_t(step) - int32_t(ZoneChange::StayInSameZone);
  return ZoneType(std::clamp(zone, int32_t(ZoneType::FriendlyClose), int32_t(ZoneType::OpponentClose)));
}

ActionType PickActionType(const ClashSequenceSimulationData& data, const ClashPlayer& attacker,
                          ActionPreference preference, bool isGoingBack) {
  // Asked first, so the last clash is a dribble even after another dribble or on the way back.
  if (data.IsLastClash()) return ActionType::Move;
  if (data.hasDribbleHappenedInLastClash || isGoingBack) return ActionType::Pass;
  const BeltType belt = BeltTypeUtil::GetBeltTypeByPositionOnPitch(attacker->position);
  const float pass = preference == ActionPreference::Passing ? 0.8f
                     : preference == ActionPreference::Dribbling
                         ? 0.2f
                         : base::Get(VodaRarezedaSettings::I().passProbabilityByBeltType, belt);
  return RandomUtil::GetRandomFloat() < pass ? ActionType::Pass : ActionType::Move;
}

ClashStats PickStats(ActionType action, PositionOnPitch attackerPosition, bool isLongOrToAnotherFlank) {
  if (action == ActionType::Move) return {StatType::BallControl, StatType::StandingTackle};
  const auto& [shortPass, crossing] = base::Get(VodaRarezedaSettings::I().statsByPositionForPass, attackerPosition);
  // A cross that is drawn for a short ball on the same flank becomes a short pass.
  const bool crosses = DrawIndex(std::array{shortPass, crossing}) == 1;
  return crosses && isLongOrToAnotherFlank ? ClashStats{StatType::Crossing, StatType::AerialCombat}
                                           : ClashStats{StatType::ShortPass, StatType::Intercept};
}

bool ShouldGoToBattle(const ClashSequenceSimulationData& data) {
  // The opening clash is never fought, even where it is also the last. A later one is fought if it
  // is the last, if two before it went without a battle, or else one time in five.
  if (data.currentClashIndex == 0) return false;
  return data.IsLastClash() || data.numberOfNonBattlesInRow > 1 || RandomUtil::GetRandomFloat() < 0.2f;
}

int32_t BattleWinnerDecider::GetPlayersCountInBeltDiff(const VodaRarezeda::Players& home,
                                                       const VodaRarezeda::Players& away, BeltType belt,
                                                       TacticMentality attacking, TacticMentality defending) {
  return int32_t(GetPlayersInBelt(home, belt).size()) - int32_t(GetPlayersInBelt(away, belt).size()) +
         MentalityBonus(attacking) - MentalityBonus(defending);
}

float BattleWinnerDecider::WinnerDeciderCalculation(const ClashSequenceSimulationData& data, int32_t homeStatDiff,
                                                    int32_t playersInBeltDiff) {
  const auto& settings = VodaRarezedaSettings::I();
  const float history = std::clamp(settings.historyPower * float(data.clashesDiff), -0.2f, 0.2f);
  const float formation = settings.formationBonus * float(playersInBeltDiff);
  // The last clash settles who attacks in the highlight, so the rigging pulls only there.
  const float rigging =
      data.IsLastClash() ? (data.isRiggingSetToHomeAttacking ? settings.rigging : -settings.rigging) : 0;
  // The 0.01 keeps a luck of 0 from dividing by zero. With luck 0.49 and 4 points more for home, 4
  // * 0.05 / 0.5 + 0.5 = 0.9; 5 points reach 1, and further ones add nothing.
  const float stats = std::clamp(float(homeStatDiff) * 0.05f / (settings.luck + 0.01f) + 0.5f, 0.f, 1.f);
  return history + formation + rigging + stats;
}

}  // namespace match
