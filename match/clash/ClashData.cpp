/*
 * Maps zones and positions to belts and flanks, picks players by them, and works out ratings and
 * stats. A team is first narrowed by GetPlayersInBelt, then GetClosestPlayerToFlank draws one of
 * those left. Players are handed on as shared pointers, so new stats show in every list that holds
 * the player.
 */
#include "match/clash/ClashData.h"

#include "base/Checked.h"
#include "base/Describe.h"
#include "core/helpers/RandomUtil.h"

namespace match {

using core::RandomUtil;

namespace {

// Held within 40 to 100: 42 with -5 gives 40, not 37.
int32_t About(int32_t value) { return std::clamp(value + RandomUtil::GetRandomInt(-5, 5), 40, 100); }

template <class Enum>
void Check(Enum value, const char* parameter) {
  // The inner brackets make a string first; without them two character pointers would be added,
  // which doesn't compile.
  if (!base::IsDefined(value)) throw base::ArgumentOutOfRangeException(parameter + (": " + base::ToText(value)));
}

}  // namespace

ZoneType ZoneTypeUtil::MapMyZoneToOpponentsZone(ZoneType zone) {
  Check(zone, "zoneType");
  // FriendlyClose, 1, becomes OpponentClose, 5, and a second call turns it back; Middle, 3, stays
  // itself.
  return ZoneType(6 - int32_t(zone));
}

ZoneType ZoneTypeUtil::GetZoneTypeForHighlightDifficulty(HighlightDifficulty difficulty, ZoneType currentZone) {
  switch (difficulty) {
    case HighlightDifficulty::SuperEasy:
      return RandomUtil::GetRandomFloat() < 0.5f ? ZoneType::OpponentBox : ZoneType::OpponentClose;
    case HighlightDifficulty::Easy: return ZoneType::OpponentClose;
    case HighlightDifficulty::Medium:
      // Whoever is already at OpponentClose isn't taken back a zone for a medium highlight.
      return currentZone == ZoneType::OpponentClose ? ZoneType::OpponentClose : ZoneType::OpponentLong;
    case HighlightDifficulty::Hard: return ZoneType::OpponentLong;
  }
  throw base::ArgumentOutOfRangeException("highlightDifficulty: " + base::ToText(difficulty));
}

BeltType BeltTypeUtil::GetBeltTypeByPositionOnPitch(PositionOnPitch position) {
  // Needed ahead of the switch, whose default would take an undefined value for midfield.
  Check(position, "position");
  switch (position) {
    case PositionOnPitch::GK: return BeltType::GoalKeeper;
    case PositionOnPitch::DL:
    case PositionOnPitch::DC:
    case PositionOnPitch::DR: return BeltType::Defense;
    case PositionOnPitch::ST: return BeltType::Striker;
    default: return BeltType::Midfield;
  }
}

BeltType BeltTypeUtil::GetBeltTypeByZoneType(ZoneType zone) {
  Check(zone, "zoneType");
  // Zones 0 and 1 give Defense, 2 to 4 Midfield, 5 and 6 Striker; GoalKeeper never comes out.
  if (zone <= ZoneType::FriendlyClose) return BeltType::Defense;
  return zone <= ZoneType::OpponentLong ? BeltType::Midfield : BeltType::Striker;
}

FlankType FlankTypeUtil::GetPlayerFlankType(const VodaRarezeda::PlayerData& player) {
  switch (player.position) {
    case PositionOnPitch::DL:
    case PositionOnPitch::DML:
    case PositionOnPitch::ML:
    case PositionOnPitch::AML: return FlankType::Left;
    case PositionOnPitch::DR:
    case PositionOnPitch::DMR:
    case PositionOnPitch::MR:
    case PositionOnPitch::AMR: return FlankType::Right;
    default: return FlankType::Center;
  }
}

std::shared_ptr<VodaRarezeda::PlayerData> FlankTypeUtil::GetClosestPlayerToFlank(const VodaRarezeda::Players& players,
                                                                                 FlankType flank) {
  using enum FlankType;
  // Only Center looks at this, as its two neighbours are equally near.
  const bool rightFirst = RandomUtil::GetRandomInt(0, 11) <= 5;
  const std::array<FlankType, 3> choice = flank == Left    ? std::array{Left, Center, Right}
                                          : flank == Right ? std::array{Right, Center, Left}
                                          : rightFirst     ? std::array{Center, Right, Left}
                                                           : std::array{Center, Left, Right};
  for (const FlankType wanted : choice) {
    const auto stands = [&](const auto& player) { return GetPlayerFlankType(*player) == wanted; };
    const auto count = int32_t(std::count_if(players.begin(), players.end(), stands));
    if (count == 0) continue;
    // Relies on an exclusive upper bound: skipping count players would leave none to find, and the
    // end would be dereferenced.
    int32_t skipped = RandomUtil::GetRandomInt(0, count);
    // Thanks to the order of the &&, skipped goes down only for players of the wanted flank. With
    // 1 drawn, the first of them takes it to 0 and the second is returned.
    return *std::find_if(players.begin(), players.end(), [&](const auto& p) { return stands(p) && skipped-- == 0; });
  }
  return nullptr;
}

// Keeps the team's order; empty where nobody plays in that belt, which callers have to expect.
VodaRarezeda::Players GetPlayersInBelt(const VodaRarezeda::Players& players, BeltType belt) {
  VodaRarezeda::Players found;
  for (const auto& player : players)
    if (BeltTypeUtil::GetBeltTypeByPositionOnPitch(player->position) == belt) found.push_back(player);
  return found;
}

// The attacker's side has the ball if he won, else the other: an away attacker who lost gives
// false == false, so home attacks. Needs at least one clash.
bool ClashSequence::HomeAttacksNext() const {
  const ClashData& last = base::At(clashes, int64_t(clashes.size()) - 1);
  return last.attacker->IsHome() == last.attackerWonBattle;
}

void Describe(base::Description<PlayerStat>& type) {
  type.Name("PlayerStat").Field<&PlayerStat::statType>("StatType").Field<&PlayerStat::value>("Value");
}

void Describe(base::Description<TacticsData>& type) {
  type.Name("TacticsData");
  type.Field<&TacticsData::attackingSide>("AttackingSide");
  type.Field<&TacticsData::mentality>("Mentality");
  type.Field<&TacticsData::actionPreference>("ActionPreference");
}

namespace VodaRarezeda {

int32_t PlayerData::Ovr() const {
  int32_t sum = 0;
  for (const auto& stat : stats) sum += stat.value;
  return stats.empty() ? 0 : sum / int32_t(stats.size());
}

int32_t PlayerData::GetStatValue(StatType type) const {
  for (const auto& stat : stats)
    if (stat.statType == type) return stat.value;
  return 0;
}

void PlayerData::SetStatValueForAllStats(int32_t value) {
  for (auto& stat : stats) stat.value = About(value);
}

std::vector<PlayerStat> PlayerData::CreateAllStats(int32_t ovr) {
  std::vector<PlayerStat> stats;
  int32_t left = ovr * int32_t(EnumNames(StatType()).size());
  for (const auto& type : EnumNames(StatType())) {
    stats.push_back({type.value, About(ovr)});
    left -= stats.back().value;
  }
  // What the drawn values miss goes to the last stat, which may thereby leave the range of About.
  // For 60 and six stats 360 are due; if 352 were drawn, the last gets 8 more.
  stats.back().value += left;
  return stats;
}

// Cut twice, for each player and then for the team: means of 60.8 and 61 count as 60 and 61, which
// gives 60.
int32_t TeamData::Ovr() const {
  int32_t sum = 0;
  for (const auto& player : players) sum += player->Ovr();
  return players.empty() ? 0 : sum / int32_t(players.size());
}

void TeamData::SetStatValueForAllStatsForAllPlayers(int32_t value) {
  for (const auto& player : players) player->SetStatValueForAllStats(value);
}

void Describe(base::Description<PlayerData>& type) {
  type.Name("PlayerData");
  type.Field<&PlayerData::id>("Id");
  type.Field<&PlayerData::index>("Index");
  type.Field<&PlayerData::stats>("Stats");
  type.Field<&PlayerData::position>("Position");
  type.Field<&PlayerData::name>("Name");
}

void Describe(base::Description<TeamData>& type) {
  type.Name("TeamData").Field<&TeamData::players>("Players").Field<&TeamData::tacticsData>("TacticsData");
}

}  // namespace VodaRarezeda
}  // namespace match
