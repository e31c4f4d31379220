/*
 * Keeps the user's squad: its lineup, stamina, contracts, ratings and the arrival and departure of
 * players. Request handlers check what the client asks for, change the squad inside the turn's
 * state and answer with it; the functions after them are shared with other parts of the backend.
 * Players are looked up by id through PlayerOf, made by NewPlayer and put into the squad by
 * AddPlayer. Ratings go through SetRating, which keeps rarity, skills and prices in step.
 * AddSquadRequests ties the handlers to their codes, including those that developers use to set
 * values directly.
 */
#include "backend/game/Squad.h"

#include <algorithm>
#include <set>

#include "backend/game/Clubs.h"
#include "backend/game/Market.h"
#include "backend/game/Rewards.h"
#include "base/Exception.h"
#include "communication/handlers/Quests.h"
#include "communication/handlers/Squad.h"
#include "wire/Formations.h"
#include "wire/messages/SeasonDeals.h"
#include "wire/messages/Settings.h"
#include "world/Players.h"
#include "world/Prices.h"
#include "world/Stamina.h"
#include "world/sample/World.h"

namespace backend {

using namespace Communication;
namespace Handlers = communication::Handlers;

namespace {

using world::FullStamina;
using world::Hour;

constexpr size_t Eleven = 11;

// The predicate holds a reference to the id, not a copy, so the string must outlive it.
auto HasId(const std::string& id) {
  return [&id](const std::shared_ptr<PlayerData>& player) { return player->playerId == id; };
}

// Developers may ask for anything, but no sum made of it may overflow.
int32_t Sane(int32_t wish) { return std::clamp(wish, 0, 1'000'000); }
// Ratings start at 1, so a wish of 0 or less becomes 1.
int32_t SaneRating(int32_t wish) { return std::clamp(wish, 1, world::HighestOvr); }

// For developers: one player, or all of them where none is named.
template <auto Set>
SquadData SetForPlayers(Turn& turn, const SetPlayerAttributeRequest& request) {
  // An id that nobody has changes nothing and raises no error. The value has passed Sane before
  // Set sees it; setters of ratings narrow it further with SaneRating.
  for (const auto& player : turn.Squad().allPlayers)
    if (request.playerId.empty() || player->playerId == request.playerId) Set(turn, *player, Sane(request.attribute));
  return turn.Squad();
}

GetUserSquadInfoResponse GetUserSquadInfo(Turn& turn, const GetUserSquadInfoRequest& request) {
  return {.userSquadInfo = SquadOfClub(turn.account, request.userId, turn.now)};
}

// Eleven different players of his.
bool CanLineUp(const SquadData& squad, const LineupData& lineup) {
  // The set drops duplicates, so both sizes are needed: eleven entries with one player named twice
  // leave ten ids and are refused.
  const std::set<std::string> ids(lineup.playersOnPitch.begin(), lineup.playersOnPitch.end());
  return lineup.playersOnPitch.size() == Eleven && ids.size() == Eleven &&
         std::ranges::all_of(ids, [&](const auto& id) { return std::ranges::any_of(squad.allPlayers, HasId(id)); });
}

// Another lineup than he wants tells the client that it can't be.
UpdateUserSquadLineupResponse UpdateLineup(Turn& turn, const UpdateUserSquadLineupRequest& request) {
  const auto& lineup = request.currentLineup;
  if (lineup && CanLineUp(turn.Squad(), *lineup)) {
    turn.Squad().currentLineup = lineup;
    turn.Squad().currentLineupName = lineup->name;
  }
  return {.squadData = turn.State().squadData};
}

// Youth players, who are weaker than the squad.
GetSquadFillersResponse GetFillers(Turn& turn, const GetSquadFillersRequest& request) {
  GetSquadFillersResponse response;
  // One filler for each slot of the formation, rated 44 to 50. They are only sent, not added to
  // the squad. A formation outside the table makes at() throw.
  for (const auto position : SlotsOfFormations.at(size_t(request.formation)))
    response.players.push_back(NewPlayer(turn, turn.Roll(44, 50), position));
  return response;
}

// Of all that are named, or of none. Whoever has rested by himself meanwhile costs nothing.
RestPlayersResponse RestPlayers(Turn& turn, const RestPlayersRequest& request) {
  const StaminaInfo& rules = *turn.Squad().staminaInfo;
  Wallet& wallet = turn.Wallet();
  bool hasHelped = false;
  for (const auto& rest : request.players) {
    PlayerData& player = PlayerOf(turn, rest->playerId);
    if (player.currentStamina >= FullStamina) continue;
    hasHelped = true;
    const int64_t boosters = rest->boostersUsed, tokens = rest->hardCurrencyUsed;
    // Negative amounts would add to the wallet when subtracted. Reserved tokens can't be spent: of
    // 100 with 30 reserved, 70 are free. The wallet shrinks with each player, so the next one is
    // checked against what is left.
    if (boosters < 0 || tokens < 0 || boosters > wallet.staminaBoosterCurrency ||
        tokens > wallet.hardCurrency - wallet.reservedHardCurrency)
      throw base::InvalidOperationException("He can't pay for the rest");
    wallet.staminaBoosterCurrency -= boosters;
    wallet.hardCurrency -= tokens;
    // Tokens are turned into boosters, fractions included. With a rate of 10 and 20 percent per
    // booster, 1 booster and 5 tokens give (1 + 0.5) * 20 = 30 stamina. The check of the rate
    // prevents a division by zero.
    const float bought =
        rules.boosterToTokenConversionRate > 0 ? float(tokens) / rules.boosterToTokenConversionRate : 0;
    const int32_t gain = int32_t((float(boosters) + bought) * float(rules.boosterRestingPercent));
    player.currentStamina = std::min(player.currentStamina + gain, FullStamina);
  }
  if (!hasHelped) throw base::InvalidOperationException("Nobody needs a rest");
  return {.wallet = turn.State().wallet, .squadData = turn.State().squadData};
}

SquadData RefreshSquad(Turn& turn, const EmptyMessage&) { return turn.Squad(); }

SquadData AddRandomPlayer(Turn& turn, const RiggedPlayer& wish) {
  AddPlayer(turn, NewPlayer(turn, wish.ovr > 0 ? SaneRating(wish.ovr) : turn.Roll(50, 70), wish.position));
  return turn.Squad();
}

SquadData AddFeaturedPlayer(Turn& turn, const AddFeaturedPlayerRequest& request) {
  const auto& featured = turn.State().seasonInformation->featuredPlayers->featuredPlayers;
  // A negative index becomes a huge size_t, so at() throws for it just as for one past the end.
  const RiggedPlayer& model = *featured.at(size_t(request.index));
  // NewPlayer makes a stranger of the same rating and position, who then takes over the star's
  // identity. Holds recognizes a star by first name, last name and featured type, so these three
  // must all be copied.
  PlayerData& player = AddPlayer(turn, NewPlayer(turn, model.ovr, model.position));
  player.firstName = model.firstName;
  player.lastName = player.jerseyName = model.lastName;
  player.featuredPlayerType = model.featuredPlayerType;
  return turn.Squad();
}

SquadData LowerStamina(Turn& turn, const EmptyMessage&) {
  for (const auto& player : turn.Squad().allPlayers) player->currentStamina = std::max(player->currentStamina - 20, 0);
  return turn.Squad();
}

SquadData LowerContract(Turn& turn, const EmptyMessage&) {
  const auto& players = turn.Squad().allPlayers;
  // Roll includes both ends, hence the - 1. For an empty squad it returns 0, and at() throws.
  players.at(size_t(turn.Roll(0, int32_t(players.size()) - 1)))->contractMatchesRemaining = 1;
  return turn.Squad();
}

SquadData LevelUpLineup(Turn& turn, const LevelUpLineupRequest& request) {
  for (const std::string& id : turn.Squad().currentLineup->playersOnPitch)
    SetRating(turn, PlayerOf(turn, id), SaneRating(request.ovr));
  return turn.Squad();
}

}  // namespace

// The reference is to the player himself, not to his place in the vector, so it stays valid when
// the vector grows.
PlayerData& PlayerOf(const Turn& turn, const std::string& playerId) {
  const auto& players = turn.Squad().allPlayers;
  const auto found = std::ranges::find_if(players, HasId(playerId));
  if (found == players.end()) throw base::ArgumentException("No such player: " + playerId);
  return **found;
}

// Somebody whose name nobody in the squad has, as long as there are such names.
std::shared_ptr<PlayerData> NewPlayer(const Turn& turn, int32_t ovr, PositionOnPitch position) {
  constexpr int Patience = 100;
  // The number determines the stranger and is also handed to his card, so it needs 64 bits: it
  // starts at a hundred billion.
  int64_t number = 100'000'000'000 + turn.Roll(0, INT32_MAX);
  const auto isTaken = [&turn](const std::string& name) {
    return std::ranges::find(turn.Squad().allPlayers, name, &PlayerData::lastName) != turn.Squad().allPlayers.end();
  };
  // Moves on to the next number while the last name is taken. After a hundred steps a repeated
  // name is accepted, so that the search ends even when the squad uses up the names.
  for (int i = 0; i < Patience && isTaken(world::Stranger(number, ovr, {position}).lastName); ++i) ++number;
  // The arguments must be the same as in the search above, or he could get another name than the
  // one that was checked.
  const auto player = world::Card(world::Stranger(number, ovr, {position}), number);
  world::GiveFace(*player, number, turn.Squad().allPlayers);
  player->currentStamina = FullStamina;
  player->matchesPlayed = 0;
  // Raises a short contract to the usual length and leaves a longer one as it is.
  player->contractMatchesRemaining = std::max(player->contractMatchesRemaining, world::UsualContract);
  player->isNew = true;
  return player;
}

// Returns the player that the squad now holds, so a caller can go on changing him, as
// AddFeaturedPlayer does.
PlayerData& AddPlayer(const Turn& turn, std::shared_ptr<PlayerData> player) {
  return *turn.Squad().allPlayers.emplace_back(std::move(player));
}

bool RemovePlayer(const Turn& turn, const std::string& playerId) {
  SquadData& squad = turn.Squad();
  // Checked before anything changes, so a refusal leaves the squad as it was. With a minimum of
  // 11, a squad of 11 refuses and one of 12 gives somebody away.
  if (int32_t(squad.allPlayers.size()) <= squad.squadRules->minimalNumberOfPlayersForMatch) return false;
  std::erase_if(squad.allPlayers, HasId(playerId));
  ForgetFailedSales(turn.account);
  // What is stored under his id elsewhere goes with him, or his price and negotiations would
  // outlast him.
  turn.account.economy.resaleValues.erase(playerId);
  turn.account.negotiations.erase(playerId);
  std::erase_if(turn.State().contractsNegotiationData->negotiationPlayerInfo,
                [&](const auto& each) { return each->playerId == playerId; });

  auto& onPitch = squad.currentLineup->playersOnPitch;
  const auto place = std::ranges::find(onPitch, playerId);
  if (place == onPitch.end()) return true;
  // The order of playersOnPitch is the order of the formation's slots: whoever stands at index 3
  // plays in slot 3. The successor therefore has to take exactly the same index.
  const auto position =
      SlotsOfFormations.at(size_t(squad.currentLineup->formation)).at(size_t(place - onPitch.begin()));
  std::shared_ptr<PlayerData> successor;  // who can play there, or else anybody
  // The first substitute is kept as a fallback and gives way to the first one who can play the
  // position, where the search ends. The removed player is already gone from allPlayers and can't
  // succeed himself.
  for (const auto& player : squad.allPlayers) {
    if (std::ranges::count(onPitch, player->playerId)) continue;
    const bool fits = std::ranges::count(player->canPlay, position) > 0;
    if (!successor || fits) successor = player;
    if (fits) break;
  }
  if (successor) *place = successor->playerId;
  return true;
}

// Shifts every skill by the same difference: from 60 to 65 each gains 5, up to the highest rating,
// and a lower rating takes points away. The maximum rises with the rating but doesn't fall with
// it.
void SetRating(PlayerStats& stats, int32_t ovr) {
  const int32_t change = ovr - std::exchange(stats.currentOVR, ovr);
  stats.maxOvr = std::max(stats.maxOvr, ovr);
  stats.playerRarity = world::RarityOf(ovr);

  for (int32_t* skill : world::SkillsOf(*stats.attributes)) *skill = std::min(*skill + change, world::HighestOvr);
}

// The rating must be set first, as the appraisal is made from the player as he then is.
void SetRating(const Turn& turn, PlayerData& player, int32_t ovr) {
  SetRating(*player.stats, ovr);
  Appraise(turn.account, player);
}

void Appraise(const Account& account, PlayerData& player) {
  const auto& bought = account.economy.resaleValues;
  const auto found = bought.find(player.playerId);
  // Whoever has no recorded resale value is appraised at 100.
  world::Appraise(player, found == bought.end() ? 100 : found->second);
}

void AdvanceStamina(SquadData& squad, int64_t now) {
  StaminaInfo& stamina = *squad.staminaInfo;
  if (stamina.nextStaminaIncrementTimestamp > now) return;
  // The 1 is the step that is already due, the division adds the full hours since. If it was due
  // at 10:00 and it is 12:30, that makes 3 steps and the next is due at 13:00, so the rhythm is
  // kept however late this is called.
  const int64_t steps = 1 + (now - stamina.nextStaminaIncrementTimestamp) / Hour;
  stamina.nextStaminaIncrementTimestamp += steps * Hour;
  // Limited while still 64 bits wide, so that a very long absence can't overflow the narrower
  // type.
  const int32_t gain = int32_t(std::min<int64_t>(steps * stamina.staminaIncrement, FullStamina));
  for (const auto& player : squad.allPlayers)
    player->currentStamina = std::min(player->currentStamina + gain, FullStamina);
}

// Ids that aren't in the squad are passed over. Stamina and remaining contract matches stop at 0.
void TireOut(const Turn& turn, const std::vector<std::string>& playerIds) {
  for (const auto& player : turn.Squad().allPlayers) {
    if (!std::ranges::count(playerIds, player->playerId)) continue;
    player->currentStamina = std::max(player->currentStamina - world::StaminaOfMatch, 0);
    player->contractMatchesRemaining = std::max(player->contractMatchesRemaining - 1, 0);
    ++player->matchesPlayed;
  }
}

void AddSquadRequests(Requests& requests) {
  requests.On(Handlers::GetUserSquadInfo, &GetUserSquadInfo);
  requests.On(Handlers::UpdateUserSquadLineup, &UpdateLineup);
  requests.On(Handlers::GetSquadFillers, &GetFillers);
  requests.On(Handlers::RestPlayers, &RestPlayers);
  requests.On(Handlers::RefreshSquadRequest, &RefreshSquad);
  requests.On(Handlers::AddRandomPlayerRequest, &AddRandomPlayer);
  requests.On(Handlers::AddFeaturedPlayer, &AddFeaturedPlayer);
  requests.On(Handlers::LowerStaminaForWholeSquad, &LowerStamina);
  requests.On(Handlers::LowerContractMatchesForRandomPlayer, &LowerContract);
  requests.On(Handlers::SetOvrForLineup, &LevelUpLineup);

  using Player = PlayerData;
  // The lambdas capture nothing and are template arguments, so each makes its own plain function
  // that On can take. Those for nationality, rating and maximum also appraise the player anew, so
  // that prices follow; the others just store the value.
  requests.On(Handlers::SetAgeForPlayers,
              &SetForPlayers<[](Turn&, Player& player, int32_t value) { player.age = value; }>);
  requests.On(Handlers::SetNationalityForPlayers, &SetForPlayers<[](Turn& turn, Player& player, int32_t value) {
                player.nationality = value;
                Appraise(turn.account, player);
              }>);
  requests.On(Handlers::SetCurrentXpForPlayers,
              &SetForPlayers<[](Turn&, Player& player, int32_t value) { player.currentTrainedXp = value; }>);
  requests.On(
      Handlers::SetOvrForPlayers,
      &SetForPlayers<[](Turn& turn, Player& player, int32_t value) { SetRating(turn, player, SaneRating(value)); }>);
  requests.On(Handlers::SetMaxOvrForPlayers, &SetForPlayers<[](Turn& turn, Player& player, int32_t value) {
                player.stats->maxOvr = SaneRating(value);
                Appraise(turn.account, player);
              }>);
  requests.On(Handlers::SetStaminaForPlayers,
              &SetForPlayers<[](Turn&, Player& player, int32_t value) { player.currentStamina = value; }>);
  requests.On(Handlers::SetContractMatchesForPlayers,
              &SetForPlayers<[](Turn&, Player& player, int32_t value) { player.contractMatchesRemaining = value; }>);
}

}  // namespace backend
