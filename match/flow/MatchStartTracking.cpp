#include "match/flow/MatchStartTracking.h"

#include "match/data/MatchData.h"
#include "model/analytics/TellmarAnalyticUtil.h"
#include "model/squad/SquadFormationUtil.h"
#include "model/squad/SquadModel.h"
#include "platform/device/Guid.h"

namespace match {

using model::SquadModel;
using model::TellmarAnalyticUtil;
using services::AnalyticsEvent;
using services::QvAnalytics;

namespace {

constexpr int32_t SquadMechanicsContext = 8013, SquadMechanicsSingleIssue = 8014;

void TrackIssue(const MatchData& match, const std::string& contextId, const model::PlayerDataWrapper& player,
                bool isYouth) {
  const auto& squad = SquadModel::Instance();
  AnalyticsEvent event(SquadMechanicsSingleIssue);
  event.Add("match_id", match.id).Add("context_id", contextId);
  TellmarAnalyticUtil::Add(event, "player", &player)
      .Add("pitch_role", base::ToText(player.position))
      .Add("in_bad_position", player.OnWrongPosition())
      .Add("is_youth_player", isYouth);
  TellmarAnalyticUtil::Add(event, "best_for_role_player", squad.FindBestPlayerOnPosition(player.position).get())
      .Add("better_players_on_bench", squad.GetNumOfBetterPlayersOnBench())
      .Add("better_available_players_on_bench", squad.GetNumOfBetterAvailablePlayersOnBench());
  QvAnalytics::Track(event);
}

}  // namespace

void TrackMatchStart(const MatchData& match, int32_t roundIndex, const std::string& stage) {
  const auto& squad = SquadModel::Instance();
  const std::string contextId = platform::NewGuid();
  QvAnalytics::Track(AnalyticsEvent(SquadMechanicsContext)
                         .Add("match_id", match.id)
                         .Add("context_id", contextId)
                         .Add("team_ovr", squad.OverallQualityOnPitchFloored())
                         .Add("best_11_team_ovr", squad.BestAvailableTeamOVRFloored())
                         .Add("formation", std::string(model::SquadFormationUtil::GetInfo(squad.Formation()).name))
                         .Add("team_condition", squad.GetPlayersOnThePitchAvgStamina())
                         .Add("competition_type", base::ToText(match.type))
                         .Add("competition_id", int32_t(match.type))
                         .Add("competition_round", TellmarAnalyticUtil::GetCompetitionRound(match.type, roundIndex))
                         .Add("competition_stage", stage));
  for (const auto& player : squad.PlayersOnPitch()) {
    if (!player) continue;
    const bool isYouth = squad.IsYouthPlayer(*player);
    if (isYouth || player->OnWrongPosition() || !squad.IsPlayerBestOnHisPosition(*player))
      TrackIssue(match, contextId, *player, isYouth);
  }
}

}  // namespace match
