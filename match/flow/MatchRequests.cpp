/*
 * Asks the server for a match and turns its answer into one that can be played. StartMatch creates
 * fresh MatchData and picks the request for the type, and SendStart sends it and waits for the
 * answer. TakePlan then brings the different kinds of response into one MatchPlan, from which
 * InitializeWithResponse sets up the match. Listeners hear either OnMatchDataReady or
 * OnMatchStartFailed, unless the match was called off or replaced in the meantime. Two helpers for
 * developers follow at the end.
 */
#include "wire/messages/MatchRequests.h"

#include "communication/handlers/Matches.h"
#include "core/QvLog.h"
#include "match/flow/KeptMatch.h"
#include "match/flow/MatchModel.h"
#include "match/flow/MatchResults.h"
#include "model/competitions/ChampionsLeagueModel.h"
#include "model/competitions/CupModel.h"
#include "model/competitions/LeagueModel.h"
#include "model/squad/SquadModel.h"
#include "model/user/UserModel.h"
#include "platform/device/Guid.h"
#include "services/device/PlatformInfo.h"

// How the match asks the server for its plan.
namespace match {

using namespace Communication;
using model::ChampionsLeagueModel;
using model::CupModel;
using model::LeagueModel;

namespace {

namespace Server = communication::Handlers;

int64_t Played(const std::shared_ptr<MatchesStats>& stats) { return stats ? stats->matchesPlayed : 0; }

}  // namespace

template <class Definition>
void MatchModel::SendStart(const Definition& definition, const typename Definition::RequestType& request,
                           MatchPlan plan) {
  // Has to come before the request, because the handler drops answers to a match that isn't at
  // Requested.
  KeptMatch::MoveTo(*data, MatchStage::Requested);
  core::QvLog::Logger()->Info("Looking for opponent with unknown ovr", "Models");
  // The plan arrives with what the device knows, such as round and stage, and the lambda is
  // mutable so that TakePlan can fill in the rest. Holding the asked match lets a late answer be
  // told from one for the current match.
  definition.Send(request, [this, asked = data, plan](const auto& response) mutable {
    if (asked != data || !IsLookingForMatch()) return;
    if (!response) return FailStart();
    try {
      TakePlan(*response, plan);
      InitializeWithResponse(plan);
    } catch (const std::exception&) {
      core::QvLog::Error("The match can't be played", base::Exception::Current(), "MatchModel");
      return FailStart();
    }
    // Comes before the listeners are told, so that one who starts a highlight at once finds the
    // match at Ready, from where Begin can move it on.
    KeptMatch::MoveTo(*data, MatchStage::Ready);
    if (data->type == MatchType::League)
      core::QvLog::Logger()->Info("Expected outcome for league match: " + base::ToText(plan.expectedOutcome), "Models");
    OnMatchDataReady.Dispatch(data);
  });
}

void MatchModel::FailStart() {
  // The match is called off first, so listeners who hear of the failure no longer find it waiting.
  CancelStart();
  OnMatchStartFailed.Dispatch();
}

template <class Response>
void MatchModel::TakePlan(const Response& response, MatchPlan& plan) {
  data->trackingId = response.trackingMatchId;
  plan.expectedOutcome = response.expectedOutcome;
  plan.expectedResult = response.expectedResult;
  plan.scenarios = response.scenarios;
  plan.averageAiDifficulty = response.averageAIDifficulty;
  if constexpr (requires { response.riggedMatchData; }) plan.riggedMatchData = response.riggedMatchData;
  // Responses with opponentSquadInfo leave the id and match index as StartMatch set them, and the
  // bot's fans at 0. The others bring their own id, index and fans.
  if constexpr (requires { response.opponentSquadInfo; }) {
    plan.opponent = response.opponentSquadInfo;
  } else {
    data->id = response.matchId;
    plan.opponent = response.opponent;
    plan.botUserFans = response.botUserFans;
    plan.matchIndex = response.nextMatchIndex;
  }
}

void MatchModel::StartMatch(const MatchRequest& request) {
  const bool isFriendly = request.matchType == MatchType::Tutorial || request.matchType == MatchType::Stadium;
  const bool isCompetitive = request.matchType == MatchType::League || request.matchType == MatchType::Cup ||
                             request.matchType == MatchType::ChampionsLeague;
  if (!isFriendly && !isCompetitive) return;
  MatchResults::Instance().MakeWay();
  model::SquadModel::Instance().OnTick();  // the server plans the match for the lineup

  // Each start makes a new object instead of resetting the old one. The handlers in SendStart and
  // EndMatch compare pointers to recognise their match.
  data = std::make_shared<MatchData>();
  data->type = request.matchType;
  data->matchLevel = request.matchLevel;
  // Tutorial and stadium matches are played at home, whatever the request says.
  data->isUserHome = isFriendly || request.isUserHome;
  data->id = request.matchId;
  data->trackingId = platform::NewGuid();  // until the server gives it one
  // Kept for IsTooLate, which compares it with the league's round later on.
  data->leagueRound = LeagueModel::Instance().CurrentRoundIndex();
  data->SetLocalUser(model::UserModel::Instance().Data());
  // Must be set before the cup request below, which takes its leg from it.
  if (isCompetitive) data->matchInfo = {request.previousMatch, request.isFinalRound, request.isKnockoutMatch};

  const std::string build = services::BuildVersion();
  const std::string& id = request.matchId;
  if (request.matchType == MatchType::Tutorial) SendStart(Server::StartTutorialMatch, {.buildVersion = build});
  if (request.matchType == MatchType::Stadium) SendStart(Server::StartStadiumMatch, {.buildVersion = build});
  if (request.matchType == MatchType::League) {
    const auto& league = LeagueModel::Instance();
    data->positionBefore = league.MyPosition();
    SendStart(Server::StartLeagueMatch, {.matchId = id, .buildVersion = build},
              {.roundIndex = league.CurrentRoundIndex(), .matchIndex = Played(league.AllMatchesStats())});
  }
  if (request.matchType == MatchType::Cup) {
    const auto& cup = CupModel::Instance();
    SendStart(Server::StartCupMatch, {.matchId = id, .leg = data->matchInfo.MatchLeg(), .buildVersion = build},
              {.roundIndex = cup.CupData() ? cup.CupData()->roundIndex : 0,
               .stage = "knockout",
               .matchIndex = Played(cup.AllMatchesStats())});
  }
  if (request.matchType == MatchType::ChampionsLeague) {
    const auto& season = ChampionsLeagueModel::Instance();
    // May be null. The round is then sent as 0, the stage as knockout, and no position is noted.
    const auto now = season.CLData();
    if (now) data->positionBefore = now->myPositionInGroup;
    SendStart(Server::StartChampionsLeagueMatch,
              {.matchId = id, .buildVersion = build, .forceStart = request.forceStart},
              {.roundIndex = now ? now->roundIndex : 0,
               .stage = now && now->IsGroupPhase() ? "group" : "knockout",
               .matchIndex = Played(season.AllMatchesStats())});
  }
}

// Takes the request by value, as a coroutine may outlive its caller's argument. It waits a frame
// at a time for the answer, gives up if the start failed, and otherwise ends the match and waits
// until its results are through.
base::Routine MatchModel::StartAndFinishMatch(MatchRequest request) {
  MatchModel& match = Instance();
  match.StartMatch(request);
  while (match.IsLookingForMatch()) co_await base::NextFrame();
  if (!match.IsMatchInProgress()) co_return;
  match.EndMatch();
  while (match.IsMatchInProgress()) co_await base::NextFrame();
}

void MatchModel::SendDebugGoalAction(ActionTag tag, int32_t count) {
  constexpr int32_t Most = 100;  // each is a request
  const auto& squad = model::SquadModel::Instance();
  const auto players = squad.PlayersOnPitchIds();
  // The last player on the list scores and the one before him assists, so two are needed.
  if (players.size() < 2) return;
  const GoalAction goal = {.scorerPlayerId = players.back(),
                           .assistantPlayerId = players[players.size() - 2],
                           .tags = {tag},
                           .formation = squad.Formation(),
                           .playersWhoPlayIds = players,
                           .matchType = MatchType::Stadium};
  // A count of 250 sends 100 requests; zero or less sends none.
  for (int32_t i = 0; i < std::min(count, Most); ++i) Server::GoalAction.Send(goal);
}

}  // namespace match
