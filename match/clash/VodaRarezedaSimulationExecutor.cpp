#include "match/clash/VodaRarezedaSimulationExecutor.h"

#include "base/Checked.h"
#include "core/helpers/ListExtensions.h"
#include "core/helpers/RandomUtil.h"
#include "match/clash/ClashDeciders.h"
#include "match/clash/VodaRarezedaSettings.h"

namespace match {

using core::RandomUtil;
using VodaRarezeda::TeamData;

namespace {

bool IsToAnotherFlank(const ClashPlayer& attacker, const ClashPlayer& receiver) {
  return FlankTypeUtil::GetPlayerFlankType(*attacker) != FlankTypeUtil::GetPlayerFlankType(*receiver);
}

bool PushesTwoZones(ZoneType from, ZoneType to) { return int32_t(to) == int32_t(from) + 2; }

FlankType GetFlankTypeByFlankTactic(TacticAttackingSide side) {
  switch (side) {
    case TacticAttackingSide::LeftFlank: return FlankType::Left;
    case TacticAttackingSide::Center: return FlankType::Center;
    case TacticAttackingSide::RightFlank: return FlankType::Right;
    case TacticAttackingSide::Wide:
    case TacticAttackingSide::Neutral: return RandomUtil::GetRandomBool() ? FlankType::Left : FlankType::Right;
  }
  throw base::ArgumentOutOfRangeException("tacticAttackingSide: " + base::ToText(side));
}

// What leads to one highlight, clash by clash. `carrier` has the ball in `zone`, as his team sees it.
class SequenceGenerator {
 public:
  SequenceGenerator(const TeamData& home, const TeamData& away, HighlightDifficultyDecider& difficulties)
      : home(home), away(away), difficulties(difficulties) {}

  ClashSequence Generate(bool endsInWhistle, bool isRiggingSetToHomeAttacking) {
    sequence.isClashSequenceEndingInWhistleBlow = endsInWhistle;
    sequence.homeHasBallAtStart = isHomeAttacking = RandomUtil::GetRandomBool();
    data = {.isRiggingSetToHomeAttacking = isRiggingSetToHomeAttacking, .clashesCount = RandomUtil::GetRandomInt(2, 5)};
    zone = Draw(base::Get(VodaRarezedaSettings::I().startingZoneByMentality, Attackers().tacticsData.mentality));
    carrier = PickAttackingActor(zone, Attackers());

    for (; data.currentClashIndex < data.clashesCount; ++data.currentClashIndex) Clash();
    if (!endsInWhistle) ComeToTheHighlight();
    return std::move(sequence);
  }

 private:
  const TeamData& Attackers() const { return isHomeAttacking ? home : away; }
  const TeamData& Defenders() const { return isHomeAttacking ? away : home; }

  void Clash() {
    const TacticsData& tactics = Attackers().tacticsData;
    ClashData clash = {.attackerStartingZone = zone, .attacker = carrier};
    clash.newZone = PickNewZone(tactics.mentality, zone);
    clash.attackerActionType = PickActionType(data, carrier, tactics.actionPreference, clash.newZone < zone);
    const bool isPass = clash.attackerActionType == ActionType::Pass;
    data.hasDribbleHappenedInLastClash = !isPass;

    const auto defender = PickDefendingActor(Defenders(), clash.newZone, FlankTypeUtil::GetPlayerFlankType(*carrier));
    const auto receiver = isPass ? PickPassReceiver(Attackers(), carrier, clash.newZone) : nullptr;
    clash.defender = defender;
    const auto stats =
        PickStats(clash.attackerActionType, carrier->position,
                  isPass && (PushesTwoZones(zone, clash.newZone) || IsToAnotherFlank(carrier, receiver)));
    clash.attackerClashingStat = stats.attacker;
    clash.defenderClashingStat = stats.defender;

    clash.battleHappened = ShouldGoToBattle(data);
    clash.attackerWonBattle = !clash.battleHappened || AttackerWins(clash);
    data.numberOfNonBattlesInRow = clash.battleHappened ? 0 : data.numberOfNonBattlesInRow + 1;
    if (clash.attackerWonBattle) {
      clash.passReceiver = receiver;
      if (receiver) carrier = receiver;
      zone = clash.newZone;
    } else {  // the others go on from where the attack began
      carrier = defender;
      zone = ZoneTypeUtil::MapMyZoneToOpponentsZone(zone);
      isHomeAttacking = !isHomeAttacking;
    }
    sequence.clashes.push_back(std::move(clash));
  }

  bool AttackerWins(const ClashData& clash) {
    const int32_t attacker = clash.attacker->GetStatValue(clash.attackerClashingStat);
    const int32_t defender = clash.defender->GetStatValue(clash.defenderClashingStat);
    const int32_t inBelt = BattleWinnerDecider::GetPlayersCountInBeltDiff(
        home.players, away.players, BeltTypeUtil::GetBeltTypeByZoneType(clash.newZone),
        Attackers().tacticsData.mentality, Defenders().tacticsData.mentality);
    const float chance = BattleWinnerDecider::WinnerDeciderCalculation(
        data, isHomeAttacking ? attacker - defender : defender - attacker, inBelt);
    const bool homeWins = chance > RandomUtil::GetRandomFloat();
    data.clashesDiff += homeWins ? 1 : -1;
    return homeWins == isHomeAttacking;
  }

  // Passes and a last dribble that nobody stops.
  void ComeToTheHighlight() {
    sequence.highlightDifficulty = difficulties.Execute(isHomeAttacking);
    const ZoneType target = ZoneTypeUtil::GetZoneTypeForHighlightDifficulty(sequence.highlightDifficulty, zone);
    while (zone != target) {
      const int32_t way = int32_t(target) - int32_t(zone);
      const auto step = ZoneType(int32_t(zone) + std::clamp(way, -2, 2));

      const auto receiver =
          PickReceiver(Attackers(), carrier, {BeltTypeUtil::GetBeltTypeByZoneType(step), BeltType::Midfield},
                       GetFlankTypeByFlankTactic(Attackers().tacticsData.attackingSide));
      ClashData clash = {.attackerStartingZone = zone, .attacker = carrier, .passReceiver = receiver, .newZone = step};
      clash.defender = PickDefendingActor(Defenders(), step, FlankTypeUtil::GetPlayerFlankType(*carrier));
      clash.attackerActionType = step == target ? ActionType::Move : ActionType::Pass;
      const auto stats = PickStats(clash.attackerActionType, carrier->position,
                                   PushesTwoZones(zone, step) || IsToAnotherFlank(carrier, receiver));
      clash.attackerClashingStat = stats.attacker;
      clash.defenderClashingStat = stats.defender;
      const int32_t defenderIsBetterBy =
          clash.defender->GetStatValue(stats.defender) - clash.attacker->GetStatValue(stats.attacker);
      clash.battleHappened = VodaRarezedaSettings::I().luck * 10 > float(defenderIsBetterBy) &&
                             RandomUtil::GetRandomFloat() < 0.2f * 0.8f;  // only shown as one
      clash.attackerWonBattle = true;
      sequence.clashes.push_back(std::move(clash));

      carrier = receiver;
      zone = step;
    }
  }

  const TeamData& home;
  const TeamData& away;
  HighlightDifficultyDecider& difficulties;
  ClashSequence sequence;
  ClashSequenceSimulationData data;
  bool isHomeAttacking = false;
  ClashPlayer carrier;
  ZoneType zone = ZoneType::Middle;
};

}  // namespace

VodaRarezedaSimulationExecutor::VodaRarezedaSimulationExecutor(int32_t homeOvr, int32_t awayOvr)
    : highlights(2 * HighlightsOfEachSide), difficulties(homeOvr, awayOvr) {
  for (int32_t i = 0; i < HighlightsOfEachSide; ++i) highlights[size_t(i)].isRiggingSetToHomeAttacking = true;
  core::Shuffle(highlights, true);
}

const VodaRarezeda::Highlight& VodaRarezedaSimulationExecutor::GenerateNextClashSequenceHighlight(
    const TeamData& home, const TeamData& away) {
  VodaRarezeda::Highlight& highlight = base::At(highlights, currentHighlightIndex++);
  const bool isLast = currentHighlightIndex == int32_t(highlights.size());
  highlight.clashSequence =
      SequenceGenerator(home, away, difficulties).Generate(isLast, highlight.isRiggingSetToHomeAttacking);
  return highlight;
}

std::vector<VodaRarezeda::Highlight> VodaRarezedaSimulationExecutor::GenerateHighlights(const TeamData& home,
                                                                                        const TeamData& away) {
  VodaRarezedaSimulationExecutor executor(home.Ovr(), away.Ovr());
  while (executor.currentHighlightIndex < int32_t(executor.highlights.size()))
    executor.GenerateNextClashSequenceHighlight(home, away);
  return std::move(executor.highlights);
}

}  // namespace match
