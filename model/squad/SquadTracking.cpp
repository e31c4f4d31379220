/*
 * Builds analytics events about the user's squad and hands each to QvAnalytics::Track. A Track
 * function starts from one of the codes below or, for a pressed play button, from the caller's
 * code, then adds named attributes, with TellmarAnalyticUtil adding those of a player. What isn't
 * passed in is read from SquadModel during the call, so the moment of the call decides which state
 * of the squad is described.
 */
#include "model/squad/SquadTracking.h"

#include "model/analytics/TellmarAnalyticUtil.h"
#include "model/settings/AnalyticsSettings.h"
#include "model/squad/SquadFormationUtil.h"
#include "model/squad/SquadModel.h"
#include "platform/device/Guid.h"

namespace model {

using services::AnalyticsEvent;
using services::QvAnalytics;

namespace {

constexpr int32_t SquadSnapshot = 6008;
constexpr int32_t PlayersSwapped = 7000;
constexpr int32_t PlayerRested = 7002;
constexpr int32_t LineupRested = 7004;
constexpr int32_t FormationChanged = 7007;
constexpr int32_t TrainingExpChanged = 7010;

// A missing player leaves the attribute out instead of sending false, so he can't be mistaken for
// one who isn't the best.
AnalyticsEvent& AddBestForRole(AnalyticsEvent& event, const std::string& name, const SquadModel::Player& player) {
  return player ? event.Add(name, SquadModel::Instance().IsPlayerBestOnHisPosition(*player)) : event;
}

}  // namespace

void TrackSwap(const std::string& outPlayerId, const std::string& inPlayerId) {
  const auto in = SquadModel::Instance().GetPlayer(inPlayerId);
  const auto out = SquadModel::Instance().GetPlayer(outPlayerId);
  AnalyticsEvent event(PlayersSwapped);
  TellmarAnalyticUtil::Add(event, "in_player", in.get());
  TellmarAnalyticUtil::Add(event, "out_player", out.get());
  event.Add("is_during_match", false);
  // Asked while both players still hold their old places; after the swap the answers could be
  // about the new ones.
  AddBestForRole(event, "in_player_is_best_for_role", in);
  AddBestForRole(event, "out_player_is_best_for_role", out);
  QvAnalytics::Track(event);
}

void TrackFormationsChange(Communication::SquadFormation oldFormation, Communication::SquadFormation newFormation) {
  // Sends the names from the formation table, not the enum's numbers, so a new name there also
  // changes what analytics receives.
  QvAnalytics::Track(AnalyticsEvent(FormationChanged)
                         .Add("old_formation", std::string(SquadFormationUtil::GetInfo(oldFormation).name))
                         .Add("new_formation", std::string(SquadFormationUtil::GetInfo(newFormation).name))
                         .Add("is_during_match", false));
}

void TrackRest(const PlayerDataWrapper* player, int32_t hardCurrencyUsed, int32_t boostersUsed,
               int32_t previousStamina) {
  AnalyticsEvent event(PlayerRested);
  TellmarAnalyticUtil::Add(event, "player", player);
  event.Add("rest_cost_in_boosters", boostersUsed).Add("rest_cost_in_tokens", hardCurrencyUsed);
  QvAnalytics::Track(event.Add("previous_stamina", previousStamina));
}

// One event stands for the whole lineup, so it names no player, and the stamina goes out as the
// team's condition.
void TrackRestAllPlayers(int32_t hardCurrencyUsed, int32_t boostersUsed, int32_t previousStamina) {
  QvAnalytics::Track(AnalyticsEvent(LineupRested)
                         .Add("rest_cost_in_boosters", boostersUsed)
                         .Add("rest_cost_in_tokens", hardCurrencyUsed)
                         .Add("team_condition_before", previousStamina));
}

void TrackPlayPressed(int32_t eventId, const std::string& competition) {
  const auto& squad = SquadModel::Instance();
  // The question comes as a pointer to a member function, so one piece of code counts both tired
  // and misplaced players. Null entries are skipped: a tired player, a null and a fresh player
  // give 1.
  const auto count = [](const PlayerList& players, bool (PlayerDataWrapper::*is)() const) {
    return int32_t(std::ranges::count_if(players, [is](const auto& player) { return player && (*player.*is)(); }));
  };
  AnalyticsEvent event(eventId);
  event
      .Add("better_players_on_bench ", squad.GetNumOfBetterPlayersOnBench())  // the space belongs to its name
      .Add("num_tired_first_squad_players", count(squad.PlayersOnPitch(), &PlayerDataWrapper::IsTired))
      .Add("num_tired_reserve_players", count(squad.SubstitutePlayers(), &PlayerDataWrapper::IsTired))
      .Add("num_total_players", int32_t(squad.AllPlayers().size()))
      .Add("num_of_players_on_bad_position", count(squad.PlayersOnPitch(), &PlayerDataWrapper::OnWrongPosition))
      .Add("event_group_id", platform::NewGuid());
  // Without a competition the attribute is left out, not sent as an empty text.
  if (!competition.empty()) event.Add("competition_type", competition);
  QvAnalytics::Track(event);
}

void TrackPlayerTrainingExpChange(const PlayerDataWrapper* player, int32_t trainXp, const std::string& reason,
                                  const std::string& groupEventId) {
  AnalyticsEvent event(TrainingExpChanged);
  event.Add("action_type", reason).Add("amount", trainXp);
  TellmarAnalyticUtil::Add(event, "player", player);
  QvAnalytics::Track(event.Add("event_group_id", groupEventId));
}

void SquadModel::TrackSquadSnapshot(const std::string& onEvent) const {
  // The setting silences the snapshot for whatever onEvent says, not just for a login.
  if (AnalyticsSettings::Instance().disableTrackingSquadSnapshotOnLogin) return;
  // Counts along AllPlayers from 0, so three players give three events with the orders 0, 1 and 2.
  int32_t order = 0;
  for (const auto& player : AllPlayers()) {
    AnalyticsEvent event(SquadSnapshot);
    TellmarAnalyticUtil::Add(event, "player", player.get());
    event.Add("player_squad_order", order++).Add("on_event", onEvent);
    QvAnalytics::Track(event.Add("is_on_the_pitch", IsPlayerOnPitch(player->playerId)));
  }
}

}  // namespace model
