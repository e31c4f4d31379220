/*
 * Answers questions about the squad; the only state written here is the remembered count of better
 * substitutes. Lists and ratings come from data, with an empty list, 0 or null while there is
 * none, and the counts run a predicate over such a list. Formation, OnlySeniorPlayerIds and
 * IsYouthPlayer also look at the state of the youth mode, which the model keeps beside data.
 */
#include <algorithm>

#include "base/Rounding.h"
#include "core/QvLog.h"
#include "core/helpers/ListExtensions.h"
#include "model/market/TransferPlayerInfoWrapper.h"
#include "model/shop/OfferInfo.h"
#include "model/squad/SquadModel.h"

namespace model {
namespace {

using Player = SquadModel::Player;

// Null entries, the empty slots of a lineup, are never counted. The predicate goes through
// std::invoke, so a pointer to a member such as CanPlay or isNew serves as well as a lambda.
template <class Predicate>
int32_t Count(const PlayerList& players, Predicate predicate) {
  return int32_t(
      std::ranges::count_if(players, [&](const Player& each) { return each && std::invoke(predicate, *each); }));
}

// The first of the best who match. Nobody who is worth nothing.
template <class Predicate>
Player Best(const PlayerList& players, Predicate predicate) {
  // The rating to beat starts at 0 and rises with each find, and only a higher one replaces it: of
  // 70, 82 and 82 the second is returned. Entries are used without a null check, so the list must
  // not have empty slots.
  Player best;
  for (const Player& each : players)
    if (each->Ovr() > (best ? best->Ovr() : 0) && predicate(*each)) best = each;
  return best;
}

}  // namespace

std::shared_ptr<LineupDataWrapper> SquadModel::CurrentLineup() const { return data ? data->CurrentLineup() : nullptr; }

SquadModel::SquadFormation SquadModel::Formation() const {
  // The separate lineup of the youth mode goes first, as its formation may differ from the
  // squad's. With neither, 4-3-3 is the answer, so callers get a defined formation even before the
  // login.
  if (squadNotReadyLineup) return squadNotReadyLineup->Formation();
  return data ? data->Formation() : SquadFormation::F433;
}

std::vector<std::string> SquadModel::PlayersOnPitchIds() const {
  return data ? data->PlayersOnPitchIds() : std::vector<std::string>();
}

std::vector<std::string> SquadModel::OnlySeniorPlayerIds() const {
  // Outside the youth mode there is nobody to filter out, so the ids go back as they are.
  if (!squadNotReadyLineup || squadNotReadyLineup->PlayersOnPitchIds().empty()) return PlayersOnPitchIds();
  std::vector<std::string> ids = squadNotReadyLineup->PlayersOnPitchIds();
  // A youth player is recognized by being among the fillers. While none are loaded, nobody is
  // removed.
  std::erase_if(ids, [this](const std::string& id) {
    return fillerPlayers &&
           std::ranges::any_of(*fillerPlayers, [&](const Player& each) { return each->playerId == id; });
  });
  return ids;
}

PlayerList SquadModel::PlayersOnPitch() const { return data ? data->PlayersOnPitch() : PlayerList(); }
PlayerList SquadModel::AllPlayers() const { return data ? data->AllPlayers() : PlayerList(); }
PlayerList SquadModel::SubstitutePlayers() const { return data ? data->SubstitutePlayers() : PlayerList(); }

bool SquadModel::IsYouthPlayer(const PlayerDataWrapper& player) const {
  return fillerPlayers && Count(*fillerPlayers, [&](const PlayerDataWrapper& each) { return each == player; }) > 0;
}

Player SquadModel::GetPlayer(const std::string& playerId) const { return data ? data->GetPlayer(playerId) : nullptr; }

Player SquadModel::GetPlayerWithError(const std::string& playerId) const {
  auto player = GetPlayer(playerId);
  if (!player) core::QvLog::Error("Player with id '" + playerId + "' not found.", "Squad");
  return player;
}

Player SquadModel::GetRandomPlayer() const { return core::GetRandom(AllPlayers()); }

Player SquadModel::FindBestPlayerOnPosition(PositionOnPitch position) const {
  const PlayerList players = AllPlayers();
  // Null means that nobody rated above 0 can play there. That is logged and the search runs again
  // over everybody, so the result is null only if the whole squad has nobody rated above 0.
  if (auto best = Best(players, [=](const PlayerDataWrapper& each) { return each.CanPlayInPosition(position); }))
    return best;
  core::QvLog::Error("No best player for position " + base::ToText(position) + "!", "Squad");
  return Best(players, [](const PlayerDataWrapper&) { return true; });
}

bool SquadModel::IsPlayerOnPitch(const std::string& playerId) const {
  return !data || data->CurrentLineup()->Contains(playerId);
}

bool SquadModel::IsPlayerBestOnHisPosition(const PlayerDataWrapper& player) const {
  // Looks for somebody rated strictly higher who can play in his positions. He can't count against
  // himself, and two equals at 80 are both the best.
  return Count(AllPlayers(), [&](const PlayerDataWrapper& each) {
           return each.Ovr() > player.Ovr() && each.CanPlayPositions(player.canPlayPositionsOnPitch);
         }) == 0;
}

std::optional<SquadModel::PositionOnPitch> SquadModel::GetPositionThatPlayerCurrentlyOccupy(
    const std::string& playerId) const {
  return data ? data->GetPositionThatPlayerCurrentlyOccupy(playerId) : std::nullopt;
}

bool SquadModel::IsSquadReady() const {
  const PlayerList players = PlayersOnPitch();
  // A null slot adds to the size but not to the count, so ten fit players and one empty slot give
  // 10 against 11 and the squad isn't ready. An empty list isn't ready either.
  return !players.empty() && Count(players, &PlayerDataWrapper::CanPlay) == int32_t(players.size());
}

bool SquadModel::IsSquadFullyRested() const {
  // Empty slots are skipped here, unlike in IsSquadReady, and with nobody on the pitch the answer
  // is true.
  return Count(PlayersOnPitch(), [](const PlayerDataWrapper& each) { return !each.IsFullyRested(); }) == 0;
}

int32_t SquadModel::NumberOfReadyPlayers() const { return Count(PlayersOnPitch(), &PlayerDataWrapper::CanPlay); }
int32_t SquadModel::NumberOfTiredPlayers() const { return Count(PlayersOnPitch(), &PlayerDataWrapper::IsTired); }

int32_t SquadModel::NumberOfPlayersOnWrongPosition() const {
  return Count(PlayersOnPitch(), &PlayerDataWrapper::OnWrongPosition);
}

int32_t SquadModel::NumberOfPitchPlayersOnSale() const {
  return Count(PlayersOnPitch(), &PlayerDataWrapper::isBeingSold);
}

int32_t SquadModel::NumberOfPlayerWithoutContract() const {
  return Count(PlayersOnPitch(), &PlayerDataWrapper::NoContract);
}

int32_t SquadModel::NumberOfContractExpiringPlayer() const {
  return Count(PlayersOnPitch(), &PlayerDataWrapper::ContractExpiring);
}

int32_t SquadModel::NumberOfPlayersWithPossibleTrainingCards() const {
  return Count(PlayersOnPitch(), &PlayerDataWrapper::canBeLevelledUpWithCards);
}

float SquadModel::OverallQualityOnPitch() const { return data ? data->OverallQualityOnPitch() : 0; }
// A team at 79.9 gives 79, so a rating isn't shown before it is fully reached.
int32_t SquadModel::OverallQualityOnPitchFloored() const { return base::RoundDown(OverallQualityOnPitch()); }

float SquadModel::OverallQualityOnPitchWithoutStaminaImpact() const {
  return data ? data->OverallQualityOnPitchWithoutStaminaImpact() : 0;
}

int32_t SquadModel::OverallQualityOnPitchWithoutStaminaImpactFloored() const {
  return base::RoundDown(OverallQualityOnPitchWithoutStaminaImpact());
}

int32_t SquadModel::MinimalNumberOfPlayers() const { return data ? data->MinimalNumberOfPlayers() : 0; }

bool SquadModel::HasMinimumPlayersInSquad() const {
  // Equality, not a lower bound: with 20 players, 2 of them on sale, and a minimum of 18 this
  // holds, while with 21 one could still be sold.
  return int32_t(AllPlayers().size()) - NumberOfPlayersOnSale() == MinimalNumberOfPlayers();
}

int32_t SquadModel::NumberOfNewPlayers() const { return Count(AllPlayers(), &PlayerDataWrapper::isNew); }
int32_t SquadModel::NumberOfPlayersOnSale() const { return Count(AllPlayers(), &PlayerDataWrapper::isBeingSold); }
int32_t SquadModel::NumberOfLevelUpPlayers() const { return Count(AllPlayers(), &PlayerDataWrapper::canBeLevelledUp); }

// Not const, because the first call fills the cache. OnModelUpdated(true) empties it, so the count
// is as fresh as the last such update.
int32_t SquadModel::NumberOfBetterPlayersOnBench() {
  if (!numberOfBetterPlayersOnBenchCached) numberOfBetterPlayersOnBenchCached = GetNumOfBetterPlayersOnBench();
  return *numberOfBetterPlayersOnBenchCached;
}

int32_t SquadModel::GetNumOfBetterPlayersOnBench() const {
  return Count(SubstitutePlayers(), &PlayerDataWrapper::IsBetterPlayer);
}

int32_t SquadModel::GetNumOfBetterAvailablePlayersOnBench() const {
  // Leaves out those who can't play at the moment, and counts anew on each call.
  return Count(SubstitutePlayers(),
               [](const PlayerDataWrapper& each) { return each.CanPlay() && each.IsBetterPlayer(); });
}

float SquadModel::BestAvailableTeamOVR() const { return data ? data->BestAvailableTeamOVR() : 0; }
int32_t SquadModel::BestAvailableTeamOVRFloored() const { return base::RoundDown(BestAvailableTeamOVR()); }

bool SquadModel::CanMakeNotTiredTeam() const {
  if (!data) return false;
  // Builds the best team for the formation in force and looks for a tired player in it. Ids
  // without a player are passed over, so they don't make the team tired.
  return std::ranges::none_of(data->GetBestAvailableTeam(Formation()), [this](const std::string& id) {
    const auto player = GetPlayer(id);
    return player && player->IsTired();
  });
}

bool SquadModel::IsGreatTransfer(const TransferPlayerInfoWrapper& transferPlayer) const {
  // One player on the pitch is enough: he must be able to play the newcomer's positions and be
  // rated strictly lower, so 75 against 75 is no great transfer.
  return Count(PlayersOnPitch(), [&](const PlayerDataWrapper& each) {
           return each.CanPlayPositions(transferPlayer.canPlay) &&
                  each.OvrWithoutPositionModifier() < transferPlayer.OVR();  // to line him up right costs nothing
         }) > 0;
}

bool SquadModel::ShouldShowTeamUpgradeOffer(const StandardOfferInfo& offer) const {
  // The first reward with a team rating decides and later ones aren't looked at. If it promises
  // 85, a team at 84.6 sees the offer and one at 85 doesn't; an offer without such a reward is
  // shown to everybody.
  for (const RewardItem& reward : offer.clientConfig.rewards)
    if (reward.teamOvr) return OverallQualityOnPitch() < float(reward.teamOvr->value);
  return true;
}

}  // namespace model
