#include "screens/teams/CompetitionMatch.h"

#include <algorithm>

#include "base/Text.h"
#include "model/analytics/TellmarAnalyticUtil.h"
#include "model/popups/PopupFor.h"
#include "model/squad/SquadModel.h"
#include "model/tutorials/TutorialModel.h"
#include "platform/device/Guid.h"
#include "screens/profile/TeamInfoPopup.h"
#include "services/analytics/QvAnalytics.h"

namespace screens {
namespace {

constexpr int32_t PlayButtonPressed = 8;

void TrackPlayButtonPressed(match::MatchType type) {
  const auto& squad = model::SquadModel::Instance();
  const auto pitch = squad.PlayersOnPitch(), bench = squad.SubstitutePlayers();
  const auto isTired = [](const auto& player) { return player && player->IsTired(); };
  const auto isMisplaced = [](const auto& player) { return player && player->OnWrongPosition(); };
  services::QvAnalytics::Track(
      services::AnalyticsEvent(PlayButtonPressed)
          .Add("better_players_on_bench ", squad.GetNumOfBetterPlayersOnBench())  // sic
          .Add("num_tired_first_squad_players", int32_t(std::ranges::count_if(pitch, isTired)))
          .Add("num_tired_reserve_players", int32_t(std::ranges::count_if(bench, isTired)))
          .Add("num_total_players", int32_t(squad.AllPlayers().size()))
          .Add("num_of_players_on_bad_position", int32_t(std::ranges::count_if(pitch, isMisplaced)))
          .Add("event_group_id", platform::NewGuid())
          .Add("competition_type", base::ToText(type)));
}

}  // namespace

void PlayWithBestSquad(base::Callback<void()> startMatch) {
  const auto& squad = model::SquadModel::Instance();
  const bool isStrongest = squad.BestAvailableTeamOVRFloored() <= squad.OverallQualityOnPitchFloored();
  if (isStrongest || !model::TutorialModel::Instance().IsEverythingFinished()) return startMatch();
  model::OpenPopupFor(BetterSquadAvailable{std::move(startMatch)});
}

void PlayCompetitionMatch(const match::MatchModel::MatchRequest& request, int32_t roundIndex, std::string stage) {
  if (!model::SquadModel::Instance().IsSquadReady()) {
    const std::string round = model::TellmarAnalyticUtil::GetCompetitionRound(request.matchType, roundIndex);
    return model::OpenPopupFor(TeamNotReady{request.matchType, round, stage, [request, roundIndex, stage] {
                                              PlayCompetitionMatch(request, roundIndex, stage);
                                            }});
  }
  TrackPlayButtonPressed(request.matchType);
  PlayWithBestSquad([request] { TeamInfoPopup::NameFirst([request] { match::MatchStarter::StartMatch(request); }); });
}

}  // namespace screens
