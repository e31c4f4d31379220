/*
 * Turns a squad record into shared player objects and a lineup of ids, and works out places,
 * ratings and the best team from them. Methods that need the lineup ask CurrentLineup, which may
 * hand out the squad model's lineup instead of the squad's own. Ids become players through
 * GetPlayer. Rating modifiers are stored in the players themselves, so they go stale when a lineup
 * changes, until they are recalculated; the best-team methods do that first.
 */
#include "model/squad/SquadDataWrapper.h"

#include <algorithm>

#include "base/Rounding.h"
#include "core/TimeUtils.h"
#include "core/helpers/ListExtensions.h"
#include "model/squad/BestTeam.h"
#include "model/squad/SquadFormationUtil.h"
#include "model/squad/SquadModel.h"
#include "model/squad/WrapPlayer.h"
#include "model/training/TrainingModel.h"
#include "wire/messages/Packs.h"

namespace model {
namespace {

using Player = std::shared_ptr<PlayerDataWrapper>;

Player Find(const PlayerList& players, const std::string& playerId) {
  // The projection returns a reference to avoid copying each id. It dereferences each entry it
  // visits, so the list must not contain null.
  const auto found = std::ranges::find(
      players, playerId, [](const Player& each) -> auto& { return each->playerId; });
  return found == players.end() ? nullptr : *found;
}

float Mean(const PlayerList& players, int32_t (PlayerDataWrapper::*quality)() const) {
  float sum = 0;
  int32_t count = 0;
  for (const auto& player : players) {
    // Empty slots don't count in the divisor either: 60, null and 80 give 70.
    if (!player) continue;
    sum += float((*player.*quality)());
    ++count;
  }
  return count > 0 ? sum / float(count) : 0;
}

// Takes its own copy of the list, because it filters it. The player's own position decides, not
// his slot: a defender placed in midfield still counts as Defense.
Player RandomOnLine(PlayerList players, LineOnPitch line) {
  std::erase_if(players, [line](const Player& player) {
    return !player || PositionOnPitchUtil::ToLine(player->position) != line;
  });
  return core::GetRandom(players);
}

}  // namespace

base::DateTime StaminaInfoWrapper::AutomaticRestCompletesAt() const {
  return core::TimeUtils::EpochToUtc(info->nextStaminaIncrementTimestamp);
}

// Without squad rules the minimum is 0, and without a stamina record StaminaInfo() stays empty.
SquadDataWrapper::SquadDataWrapper(const Communication::SquadData& squadData, const TrainingSettings* trainingSettings,
                                   bool useNotReadySquad)
    : lineup(std::make_shared<LineupDataWrapper>(squadData.currentLineup)),
      minimalNumberOfPlayers(squadData.squadRules ? squadData.squadRules->minimalNumberOfPlayersForMatch : 0),
      useNotReadySquad(useNotReadySquad) {
  allPlayers.reserve(squadData.allPlayers.size());
  for (const auto& player : squadData.allPlayers)
    allPlayers.push_back(std::make_shared<PlayerDataWrapper>(*player, trainingSettings));
  if (squadData.staminaInfo) staminaInfo.emplace(squadData.staminaInfo);
}

// The result is a reference to a pointer that can be replaced. Copy the pointer to keep hold of
// one lineup.
const std::shared_ptr<LineupDataWrapper>& SquadDataWrapper::CurrentLineup() const {
  if (!useNotReadySquad) return lineup;
  const auto& notReady = SquadModel::Instance().SquadNotReadyLineup();
  return notReady ? notReady : lineup;
}

const std::vector<std::string>& SquadDataWrapper::PlayersOnPitchIds() const {
  return CurrentLineup()->PlayersOnPitchIds();
}

PlayerList SquadDataWrapper::PlayersOnPitch() const {
  PlayerList players;
  players.reserve(PlayersOnPitchIds().size());
  for (const auto& id : PlayersOnPitchIds()) players.push_back(GetPlayer(id));
  return players;
}

PlayerList SquadDataWrapper::SubstitutePlayers() const {
  PlayerList players = allPlayers;
  // Starting from allPlayers leaves out the filler players, whom GetPlayer would find in the squad
  // model.
  std::erase_if(players, [&](const Player& player) { return CurrentLineup()->Contains(player->playerId); });
  return players;
}

PlayerList SquadDataWrapper::PlayersOnPitchSortedByPenaltyShooting() const {
  PlayerList players = PlayersOnPitch();
  // The first slot is the goalkeeper's. It must go before the nulls do: if that slot were empty,
  // erasing nulls first would move a field player to the front and drop him instead.
  if (!players.empty()) players.erase(players.begin());
  std::erase(players, nullptr);
  // Players with equal values keep their lineup order. Where skills are unknown, the plain rating
  // stands in for the shooting value.
  std::ranges::stable_sort(players, std::greater(), [](const Player& player) {
    const auto& skills = player->stats.attributes;
    return skills ? skills->GetValue(PlayerAttributeType::Shooting) : player->OvrWithoutModifiers();
  });
  return players;
}

Player SquadDataWrapper::GetPlayer(const std::string& playerId) const {
  // The squad's own players come first, so a filler is returned only if none of them has the id.
  if (auto player = Find(allPlayers, playerId)) return player;
  const auto& fillers = SquadModel::Instance().FillerPlayers();
  return fillers ? Find(*fillers, playerId) : nullptr;
}

Player SquadDataWrapper::GetRandomPlayerOnPosition(LineOnPitch lineOnPitch) const {
  return RandomOnLine(allPlayers, lineOnPitch);
}

Player SquadDataWrapper::GetRandomPlayerOnPositionOnPitch(LineOnPitch lineOnPitch) const {
  return RandomOnLine(PlayersOnPitch(), lineOnPitch);
}

int32_t SquadDataWrapper::GetIndexOnPitchOfPlayer(const PlayerDataWrapper& player) const {
  return CurrentLineup()->IndexOf(player.playerId);
}

std::optional<SquadDataWrapper::PositionOnPitch> SquadDataWrapper::GetPositionThatPlayerCurrentlyOccupy(
    const std::string& playerId) const {
  // The second lineup is searched even without the flag, so a player who stands only there still
  // has a place. It may be null, hence the check below.
  for (const auto& each : {CurrentLineup(), SquadModel::Instance().SquadNotReadyLineup()}) {
    const int32_t slot = each ? each->IndexOf(playerId) : -1;
    if (slot >= 0) return SquadFormationUtil::GetPositionAt(each->Formation(), slot);
  }
  return std::nullopt;
}

bool SquadDataWrapper::IsAtFirstPosition(const std::string& playerId) const {
  const auto player = GetPlayer(playerId);
  // An empty optional never equals a position, so a substitute gives false here.
  return player && GetPositionThatPlayerCurrentlyOccupy(playerId) == player->position;
}

bool SquadDataWrapper::IsAtSecondPosition(const std::string& playerId) const {
  const auto player = GetPlayer(playerId);
  const auto place = GetPositionThatPlayerCurrentlyOccupy(playerId);
  return player && place && player->CanPlayInPosition(*place);
}

bool SquadDataWrapper::IsAtAcceptablePosition(const std::string& playerId) const {
  const auto player = GetPlayer(playerId);
  const auto place = GetPositionThatPlayerCurrentlyOccupy(playerId);
  return player && place && player->IsAcceptablePosition(*place);
}

bool SquadDataWrapper::IsAtWrongPosition(const std::string& playerId) const {
  // An id that belongs to nobody ends up here too, as all three checks fail for it.
  return !IsAtFirstPosition(playerId) && !IsAtSecondPosition(playerId) && !IsAtAcceptablePosition(playerId);
}

float SquadDataWrapper::OverallQualityOnPitch() const { return Mean(PlayersOnPitch(), &PlayerDataWrapper::Ovr); }

float SquadDataWrapper::OverallQualityOnPitchWithoutStaminaImpact() const {
  return Mean(PlayersOnPitch(), &PlayerDataWrapper::OvrWithoutStaminaModifier);
}

int32_t SquadDataWrapper::OverallQualityOnPitchFloored() const { return base::RoundDown(OverallQualityOnPitch()); }

bool SquadDataWrapper::IsBuffed() const {
  return std::ranges::any_of(PlayersOnPitch(), [](const Player& player) { return player && player->IsBuffed(); });
}

std::vector<std::string> SquadDataWrapper::GetBestAvailableTeam(SquadFormation formation) {
  std::vector<std::string> ids;
  // Nobody becomes an empty id rather than being skipped, so that each index still matches its
  // slot in the formation.
  for (const auto& player : BestTeam(formation)) ids.push_back(player ? player->playerId : "");
  return ids;
}

PlayerList SquadDataWrapper::BestTeam(SquadFormation formation) {
  // This rewrites the modifiers in the shared player objects, so whoever holds them sees the
  // change. They follow the places in the current lineup, not those in the formation asked for.
  RecalculateOvrModifiers();
  return FindBestTeam(allPlayers, SquadFormationUtil::GetInfo(formation).positions);
}

void SquadDataWrapper::PutBestAvailableTeamOnPitch() {
  // The ids are changed in a new lineup object, which then replaces the squad's own. The modifiers
  // still belong to the former places, so call RecalculateOvrModifiers afterwards.
  auto best = std::make_shared<LineupDataWrapper>(*CurrentLineup());
  best->PlayersOnPitchIds() = GetBestAvailableTeam(best->Formation());
  lineup = std::move(best);
}

float SquadDataWrapper::BestAvailableTeamOVR() {
  const auto& positions = SquadFormationUtil::GetInfo(Formation()).positions;
  const PlayerList team = BestTeam(Formation());
  float sum = 0;
  // Each player is rated for the slot he is given, not for where he stands now. An empty slot adds
  // nothing but still counts in the divisor, unlike in Mean: ten players at 70 in eleven slots
  // give about 63.6.
  for (size_t i = 0; i < team.size(); ++i)
    if (team[i]) sum += float(team[i]->OvrOnPositionWithModifiers(positions[i]));
  return sum / float(positions.size());
}

int32_t SquadDataWrapper::BestAvailableTeamOVRFloored() { return base::RoundDown(BestAvailableTeamOVR()); }

void SquadDataWrapper::RecalculateOvrModifiers() {
  // Covers the squad's own players only. The overload with an id also reaches fillers, through
  // GetPlayer.
  for (const auto& player : allPlayers) RecalculateOvrModifiersFor(*player);
}

void SquadDataWrapper::RecalculateOvrModifiersFor(const std::string& playerId) {
  if (const auto player = GetPlayer(playerId)) RecalculateOvrModifiersFor(*player);
}

void SquadDataWrapper::RecalculateOvrModifiersFor(PlayerDataWrapper& player) const {
  // Starting from an empty list keeps repeated calls from adding the same modifiers twice.
  player.ovrModifierData.clear();
  if (const auto place = GetPositionThatPlayerCurrentlyOccupy(player.playerId)) {
    const auto [ovr, type] = player.OvrOnPositionAndModifier(*place);
    const int32_t difference = ovr - player.OvrWithoutModifiers();
    // Only a loss is recorded: 64 on his own position and 58 on this one store -6 with the type. A
    // substitute has no place and skips this, but still goes through the buff step below.
    if (difference < 0 && type != Communication::PlayerModifierType::NoModifier)
      player.ovrModifierData.push_back({type, difference});
  }
  AddBuffOfTheWeek(player);
}

void SquadDataWrapper::RefreshCanBeTrained() {
  // Uses the training model's settings of this moment, which may differ from those given to the
  // constructor.
  const auto* settings = TrainingModel::Instance().TrainingSettings();
  for (const auto& player : allPlayers) player->RefreshCanBeTrained(settings);
}

}  // namespace model
