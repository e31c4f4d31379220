/*
 * Builds the whole data of a match in memory, with the user at home. CreateDummyMatchData makes
 * one set of attributes and passes it to MakeUser for both sides; MakeUser turns eleven players
 * into a squad with a lineup and wraps it up with a club. The players come from a given
 * TeamSetting or, without one, from the clash settings, with names and looks filled in from the
 * constants Home and Away.
 */
#include "base/Checked.h"
#include "match/clash/VodaRarezedaSettings.h"
#include "match/flow/EngineStats.h"
#include "match/scenarios/MatchDataHelper.h"
#include "match/settings/UserTestSettings.h"
#include "model/squad/SquadDataWrapper.h"
#include "model/user/UserDataWrapper.h"

// Matches that need no server: squads are made up from the players of the card clash.
namespace match {

using namespace Communication;

namespace {

// Stands for each single attribute, so the players of a dummy match differ in their overall rating
// but not in their abilities.
constexpr int32_t UsualAttribute = 50;

// What the clash players lack for a full squad. Ids and heads count up from the first one: home
// has ids 120 to 130 and heads 1 to 11, away 320 to 330 and 12 to 22. Keep the ranges apart when
// changing them, or players of both sides share an id.
struct Side {
  const char* userName;
  int32_t emblemId, tripleCrowns;
  int32_t firstPlayerId, firstHead;
  int32_t nationalityId;
  std::array<const char*, football::PlayersInTeam> surnames;
};

constexpr Side Home = {
    "You",
    3,
    0,
    120,
    1,
    7,
    {"Radovik", "Marelo", "Tostan", "Brenik", "Kalvic", "Dorman", "Selvin", "Petrac", "Lunder", "Vasko", "Zorin"}};
constexpr Side Away = {"Opponent",
                       5,
                       2,
                       320,
                       12,
                       2,
                       {"Hallmer", "Reichow", "Bolke", "Trautner", "Egbers", "Winsel", "Korten", "Falkmar", "Ostrich",
                        "Menzel", "Jannek"}};

std::shared_ptr<PlayerAttributes> MakeDummyPlayerAttributes() {
  constexpr int32_t all = UsualAttribute;
  return New<PlayerAttributes>({.acceleration = all,
                                .runningSpeed = all,
                                .sprintingSpeed = all,
                                .shootingAccuracy = all,
                                .shootingPower = all,
                                .passingAccuracy = all,
                                .receivingCapability = all,
                                .ballGuarding = all,
                                .tackling = all,
                                .interceptions = all,
                                .marking = all,
                                .positioning = all,
                                .reflexes = all,
                                .divingSpeed = all,
                                .closingSpeed = all,
                                .prediction = all});
}

// The attributes are shared, not copied: the players of both teams point to the same object, so a
// change through one of them shows in them all.
std::shared_ptr<model::UserDataWrapper> MakeUser(const Side& side, const TeamSetting* team,
                                                 const VodaRarezeda::Players& clashPlayers,
                                                 const std::shared_ptr<PlayerAttributes>& attributes) {
  const auto& players = team ? team->players : clashPlayers;
  SquadData squad;
  // Both sides line up in the home formation, the away team too.
  squad.currentLineup = New<LineupData>({.formation = MatchDataHelper::HomeFormation});
  for (int32_t i = 0; i < football::PlayersInTeam; ++i) {
    const auto& player = *base::At(players, i);
    const std::string id = std::to_string(side.firstPlayerId + i);
    // The lineup refers to players by id, so the same text has to go into the player's data below.
    squad.currentLineup->playersOnPitch.push_back(id);
    // The overall rating is the player's own, whatever the attributes say. Without a team setting,
    // the away player at index 4 gets id 324, head 12 + 4 = 16 and the name Egbers; with one,
    // head, name and nationality come from the setting.
    squad.allPlayers.push_back(
        New<PlayerData>({.currentStamina = 100,
                         .stats = New<PlayerStats>({.currentOVR = player.Ovr(), .attributes = attributes}),
                         .playerId = id,
                         .contractMatchesRemaining = 100,
                         .nationality = team ? team->nationalityId : side.nationalityId,
                         .head = std::to_string(team ? player.id : side.firstHead + i),
                         .position = player.position,
                         .lastName = team ? player.name : side.surnames[size_t(i)]}));
  }
  const auto user = std::make_shared<model::UserDataWrapper>();
  user->userName = side.userName;
  user->clubData.name = side.userName;
  user->clubData.emblemId = side.emblemId;
  user->clubData.tripleCrown = side.tripleCrowns;
  // Wrapped only after the loop, when the squad has its players.
  user->squad = std::make_shared<model::SquadDataWrapper>(squad, nullptr, false);
  return user;
}

}  // namespace

// Either team may be null, independently of the other; that side then gets the clash players.
// Without a desired score a default MatchScore is stored.
std::shared_ptr<MatchData> MatchDataHelper::CreateDummyMatchData(
    MatchType matchType, std::optional<MatchScore> desiredUserBotScore, int32_t averageAiDifficulty,
    bool shouldRandomizeScenarios, const TeamSetting* homeTeam, const TeamSetting* awayTeam) {
  const auto& clash = VodaRarezedaSettings::I();
  const auto attributes = MakeDummyPlayerAttributes();
  const auto data = std::make_shared<MatchData>();
  // Both ids get the same fixed value, so two dummy matches can't be told apart by them.
  data->id = data->trackingId = MatchData::LocalId;
  data->type = matchType;
  data->shouldRandomizeScenarios = shouldRandomizeScenarios;
  data->isUserHome = true;
  data->homeUser = MakeUser(Home, homeTeam, clash.homeTeam.players, attributes);
  data->awayUser = MakeUser(Away, awayTeam, clash.awayTeam.players, attributes);
  data->desiredMatchScore = desiredUserBotScore.value_or(MatchScore());
  data->averageAiDifficulty = averageAiDifficulty;
  data->homePlayerStats = data->awayPlayerStats = MapStats(data->homeUser->squad->PlayersOnPitch(), UsualAttribute);
  return data;
}

}  // namespace match
