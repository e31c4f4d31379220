#include "match/data/HighlightScenario.h"

#include <numeric>

#include "base/Checked.h"
#include "base/Describe.h"
#include "football/ai/Hungarian.h"
#include "match/data/RoleMapper.h"
#include "model/squad/SquadFormationUtil.h"

namespace match {
namespace {

template <class Value>
void SwapAt(std::vector<Value>& list, int32_t first, int32_t second) {
  if (size_t(std::max(first, second)) < list.size()) std::swap(list[size_t(first)], list[size_t(second)]);
}

// For each slot of the formation the player who takes it.
std::vector<int32_t> TakePlaces(TeamHighlightData& team, SquadFormation formation, float direction) {
  std::vector<Vector3> slots;
  for (const auto& slot : FormationDataMapper::MapPositions(formation).positions)
    slots.push_back({slot.position.x * direction, slot.position.y, slot.position.z * direction});

  const auto players = football::FormationRemapUtil::Remap(slots, team.positions);
  const TeamHighlightData old = team;
  for (size_t slot = 0; slot < players.size(); ++slot) {
    team.positions[slot] = base::At(old.positions, players[slot]);
    team.orientations[slot] = base::At(old.orientations, players[slot]);
  }
  return players;
}

}  // namespace

bool TeamHighlightData::HasGK() const {
  return HasAllPlayers() ||
         std::find(positionsOnPitch.begin(), positionsOnPitch.end(), PositionOnPitch::GK) != positionsOnPitch.end();
}

std::vector<int32_t> TeamHighlightData::Numbers() const {
  std::vector<int32_t> free(football::PlayersInTeam), numbers;
  std::iota(free.begin(), free.end(), 0);
  if (HasAllPlayers()) return free;
  for (const PositionOnPitch position : positionsOnPitch) {
    const auto first = free.begin() + (position != PositionOnPitch::GK && free.front() == 0);
    auto number = std::find_if(first, free.end(), [&](int32_t each) {
      return model::SquadFormationUtil::GetPositionAt(formation, each) == position;
    });
    if (number == free.end()) number = first;
    numbers.push_back(*number);
    free.erase(number);
  }
  return numbers;
}

void TeamHighlightData::Flip() {
  for (auto& position : positions) position = {-position.x, position.y, -position.z};
  for (float& orientation : orientations) orientation = std::fmod(orientation + 180, 360.f);
}

void TeamHighlightData::Mirror() {
  for (auto& position : positions) position.z = -position.z;
  for (float& orientation : orientations) orientation = std::fmod(180 - orientation, 360.f);
}

void TeamHighlightData::SwapPlayersInTeam(int32_t first, int32_t second) {
  if (first < 0 || second < 0) throw base::ArgumentOutOfRangeException(first < 0 ? "first" : "second");
  SwapAt(orientations, first, second);
  SwapAt(positions, first, second);
  SwapAt(controllerTypes, first, second);
  SwapAt(positionsOnPitch, first, second);

  // Each need goes with its player; only the first one of a player counts.
  const auto find = [&](int32_t player) {
    return std::find_if(specialTraitsNeeded.begin(), specialTraitsNeeded.end(),
                        [&](const auto& trait) { return trait.scenarioPlayerIndex == player; });
  };
  const auto ofFirst = find(first), ofSecond = find(second);
  if (ofFirst != specialTraitsNeeded.end()) ofFirst->scenarioPlayerIndex = second;
  if (ofSecond != specialTraitsNeeded.end()) ofSecond->scenarioPlayerIndex = first;
}

void HighlightScenario::Flip() {
  ballPosition = {-ballPosition.x, ballPosition.y, -ballPosition.z};
  attackingTeamData.Flip();
  defendingTeamData.Flip();
  isAttackingOnRightGoal = !isAttackingOnRightGoal;
}

void HighlightScenario::Mirror() {
  ballPosition.z = -ballPosition.z;
  attackingTeamData.Mirror();
  defendingTeamData.Mirror();
}

void HighlightScenario::RemapWithFormations() {
  if (attackingTeamData.HasAllPlayers()) RemapHome(attackingTeamData.formation);
  if (defendingTeamData.HasAllPlayers()) RemapAway(defendingTeamData.formation);
}

void HighlightScenario::RemapHome(SquadFormation formation) {
  const auto players = TakePlaces(attackingTeamData, formation, 1);
  const auto slot = std::find(players.begin(), players.end(), playerWithBallIndex);
  playerWithBallIndex = slot == players.end() ? -1 : int32_t(slot - players.begin());
}

void HighlightScenario::RemapAway(SquadFormation formation) { TakePlaces(defendingTeamData, formation, -1); }

void Describe(base::Description<TeamHighlightData>& type) {
  using Self = TeamHighlightData;
  type.Name("TeamHighlightData").Field<&Self::positions>("Positions").Field<&Self::orientations>("Orientations");
  type.Field<&Self::positionsOnPitch>("PositionsOnPitch").Field<&Self::controllerTypes>("ControllerTypes");
  type.Field<&Self::formation>("Formation").Field<&Self::specialTraitsNeeded>("SpecialTraitsNeeded");
}

void Describe(base::Description<HighlightScenario>& type) {
  using Self = HighlightScenario;
  type.Name("HighlightScenario").Field<&Self::difficulty>("Difficulty");
  type.Field<&Self::playerWithBallIndex>("PlayerWithBallIndex").Field<&Self::ballPosition>("BallPosition");
  type.Field<&Self::isAttackingOnRightGoal>("IsAttackingOnRightGoal");
  type.Field<&Self::attackingTeamData>("AttackingTeamData").Field<&Self::defendingTeamData>("DefendingTeamData");
  type.Field<&Self::props>("Props").Field<&Self::mechanicOptions>("MechanicOptions");
  type.Field<&Self::aiControls>("AiControls").Field<&Self::aiDifficultyControls>("AiDifficultyControls");
  type.Field<&Self::successCriteria>("SuccessCriteria").Field<&Self::endingCriteria>("EndingCriteria");
  type.Field<&Self::isSetPiece>("IsSetPiece");
}

}  // namespace match
