#include "model/competitions/LeagueModel.h"
#include "model/squad/SquadModel.h"
#include "model/training/TrainingModel.h"
#include "model/trophyroad/TrophyRoadModel.h"
#include "model/user/UserModel.h"
#include "model/wallet/WalletModel.h"
#include "services/analytics/QvAnalytics.h"

namespace model {
namespace {

constexpr int32_t SnapshotEvent = 6007;

void AddCards(services::AnalyticsEvent& event, const std::string& name, Communication::TrainingXp_TrainingXpType type) {
  int32_t count = 0;
  int32_t experience = 0;
  for (const auto& card : TrainingModel::Instance().TrainingXpCards()) {
    if (card->type != type) continue;
    ++count;
    experience += int32_t(card->amount);
  }
  event.Add("number_of_" + name + "_txp_items", count).Add(name + "_txp_amount", experience);
}

}  // namespace

void UserModel::TrackUserSnapshot(const std::string& onEvent) {
  using Type = Communication::TrainingXp_TrainingXpType;
  const TrophyRoadModel& road = TrophyRoadModel::Instance();
  SquadModel& squad = SquadModel::Instance();
  WalletModel& wallet = WalletModel::Instance();
  const PlayerList players = squad.AllPlayers();

  services::AnalyticsEvent event(SnapshotEvent);
  event.Add("stadium_level", road.CurrentStadiumLevel())
      .Add("team_ovr", squad.OverallQualityOnPitchFloored())
      .Add("cash", wallet.SoftCurrency().Amount())
      .Add("tokens", wallet.HardCurrency().Amount());
  AddCards(event, "wildcard", Type::General);
  AddCards(event, "gk", Type::Goalkeeper);
  AddCards(event, "def", Type::Defending);
  AddCards(event, "mid", Type::Midfielder);
  AddCards(event, "att", Type::Attacking);
  event.Add("fans", road.Fans())
      .Add("num_players", int32_t(players.size()))
      .Add("num_tired_players", squad.NumberOfTiredPlayers())
      .Add("num_players_wrong_position", squad.NumberOfPlayersOnWrongPosition())
      .Add("num_better_players_on_bench", squad.NumberOfBetterPlayersOnBench())
      .Add("num_upgradable_players", squad.NumberOfLevelUpPlayers())
      .Add("num_players_possible_training", squad.NumberOfPlayersWithPossibleTrainingCards())
      .Add("num_featured_players",
           int32_t(std::ranges::count_if(players, [](const auto& player) { return player->IsFeatured(); })))
      .Add("on_event", onEvent);
  if (Instance().IsFeatureUnlocked(Communication::NewFeatureType::LeagueFeature)) {
    const LeagueModel& league = LeagueModel::Instance();
    event.Add("league_position", league.MyPosition()).Add("league_points", league.MyScore());
  }
  services::QvAnalytics::Track(event);
}

}  // namespace model
