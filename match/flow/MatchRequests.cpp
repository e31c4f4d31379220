#include "wire/messages/MatchRequests.h"

#include <algorithm>

#include "base/Checked.h"
#include "communication/handlers/Matches.h"
#include "communication/login/LoginModel.h"
#include "core/QvLog.h"
#include "core/helpers/RandomUtil.h"
#include "match/flow/BegunMatch.h"
#include "match/flow/KeptMatch.h"
#include "match/flow/MatchModel.h"
#include "match/flow/UnplayedMatch.h"
#include "model/competitions/ChampionsLeagueModel.h"
#include "model/competitions/CupModel.h"
#include "model/competitions/LeagueModel.h"
#include "model/packs/PackModel.h"
#include "model/packs/PackOpeningData.h"
#include "model/popups/PopupFor.h"
#include "model/rewards/RewardWrappers.h"
#include "model/squad/SquadDataWrapper.h"
#include "model/squad/SquadModel.h"
#include "model/training/TrainingModel.h"
#include "model/trophyroad/MilestoneTracking.h"
#include "model/trophyroad/TrophyRoadModel.h"
#include "model/trophyroad/TrophyRoadUtils.h"
#include "model/tutorials/TutorialModel.h"
#include "model/user/UserModel.h"
#include "model/wallet/WalletModel.h"
#include "services/device/PlatformInfo.h"

// What the match asks of the server: its plan at the start, and its rewards at the end.
namespace match {

using namespace Communication;
using model::ChampionsLeagueModel;
using model::CupModel;
using model::LeagueModel;
using model::TrophyRoadModel;
using model::UserModel;

namespace {

namespace Server = communication::Handlers;

int64_t Played(const std::shared_ptr<MatchesStats>& stats) { return stats ? stats->matchesPlayed : 0; }

// A game that ended too early may have kept one of the lessons before this match from the server.
void FinishLessons(int64_t matchIndex) {
  using enum model::TutorialType;
  int64_t index = 0;
  for (const model::TutorialType lesson : {FirstTutorialMatch, SecondTutorialMatch, FullMatch})
    if (index++ <= matchIndex) model::TutorialModel::Instance().Finish(lesson);
}

// A match that ended before somebody could win it.
MatchScore WithWinner(const MatchData& match) {
  constexpr int32_t MostOfLoser = 4;
  MatchScore score = match.matchScore;
  if (!match.NeedsPenalties() || !match.IsPenaltiesDraw()) return score;
  score.penaltiesHomeScore = score.penaltiesAwayScore = std::max(score.penaltiesHomeScore, MostOfLoser);
  ++(core::RandomUtil::GetRandomFloat() < 0.5f ? score.penaltiesHomeScore : score.penaltiesAwayScore);
  return score;
}

template <class Response>
void UpdateFriendly(const Response& response, const MatchData&) {
  UserModel::Instance().SetAllStadiumMatchesStats(response.matchesStats);
}

// The result may come when another season has begun.
template <class Rounds>
bool Holds(const Rounds& rounds, const std::string& matchId) {
  return std::ranges::any_of(
      rounds, [&](const auto& round) { return std::ranges::count(round->match, matchId, &Match::matchId) > 0; });
}

void UpdateLeague(const FinishLeagueMatchResponse& response, const MatchData& match) {
  auto& league = LeagueModel::Instance();
  league.UpdateAllTimeMatchesStats(response.matchesStats);
  league.UpdateLeagueData(response.league);
  const bool isOfSeason = response.league && Holds(response.league->rounds, match.id);
  league.SetUserOldPosition(isOfSeason ? match.positionBefore : 0);
}

void UpdateCup(const FinishCupMatchResponse& response, const MatchData&) {
  auto& cup = CupModel::Instance();
  const auto before = cup.CupData();
  cup.UpdateAllTimeMatchesStats(response.matchesStats);
  cup.UpdateCupData(std::make_shared<model::CupDataWrapper>(response.cup, before ? before->cupRecap : nullptr));
}

void UpdateChampionsLeague(const FinishChampionsLeagueMatchResponse& response, const MatchData& match) {
  auto& season = ChampionsLeagueModel::Instance();
  const auto before = season.CLData();
  season.UpdateAllTimeMatchesStats(response.matchesStats);
  const auto now =
      std::make_shared<model::ChampionsLeagueDataWrapper>(response.championsLeague, before ? before->recap : nullptr);
  const auto isIn = [&](const auto& group) { return Holds(group->rounds, match.id); };
  if (response.championsLeague && std::ranges::any_of(response.championsLeague->groups, isIn))
    now->userOldPosition = match.positionBefore;
  season.UpdateCLData(now);
}

void UpdateTrophyRoad(const std::shared_ptr<TrophyRoadProgress>& progress, const std::string& matchId) {
  auto& road = TrophyRoadModel::Instance();
  const auto before = road.CurrentMilestone();
  const int64_t mostFans = road.MaxFans();
  road.UpdateTrophyRoadProgress(progress);
  const auto now = road.CurrentMilestone();
  if (before && now && before->Fans() != now->Fans() && mostFans < now->Fans()) model::TrackMilestone(*now, matchId);
}

}  // namespace

template <class Definition>
void MatchModel::SendStart(const Definition& definition, const typename Definition::RequestType& request,
                           MatchPlan plan) {
  isLookingForMatch = true;
  core::QvLog::Logger()->Info("Looking for opponent with unknown ovr", "Models");
  definition.Send(request, [this, number = startNumber, plan](const auto& response) mutable {
    if (!isLookingForMatch || number != startNumber) return;
    isLookingForMatch = false;
    mayHaveUnplayed = true;  // unless it can be played
    if (!response) return OnMatchStartFailed.Dispatch();
    try {
      TakePlan(*response, plan);
      InitializeWithResponse(plan);
    } catch (const std::exception&) {
      core::QvLog::Error("The match can't be played", base::Exception::Current(), "MatchModel");
      return OnMatchStartFailed.Dispatch();
    }
    isMatchInProgress = true;
    mayHaveUnplayed = false;
    if (data->type == MatchType::League)
      core::QvLog::Logger()->Info("Expected outcome for league match: " + base::ToText(plan.expectedOutcome), "Models");
    OnMatchDataReady.Dispatch(data);
  });
}

template <class Response>
void MatchModel::TakePlan(const Response& response, MatchPlan& plan) {
  data->trackingId = response.trackingMatchId;
  plan.expectedOutcome = response.expectedOutcome;
  plan.expectedResult = response.expectedResult;
  plan.scenarios = response.scenarios;
  plan.averageAiDifficulty = response.averageAIDifficulty;
  if constexpr (requires { response.riggedMatchData; }) plan.riggedMatchData = response.riggedMatchData;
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
  OnTick();  // a result that still waits goes first: with the next match the server gives the last one up
  model::SquadModel::Instance().OnTick();  // so does the lineup: the server plans the match for it
  if (reported) KeptMatch::Forget(*reported);
  ++startNumber;
  isUnplayed = true;
  if (isCompetitive) UnplayedMatch::Remember(request.matchId, request.matchType);

  data = std::make_shared<MatchData>();
  data->type = request.matchType;
  data->matchLevel = request.matchLevel;
  data->isUserHome = isFriendly || request.isUserHome;
  data->id = request.matchId;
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
    const auto now = season.CLData();
    if (now) data->positionBefore = now->myPositionInGroup;
    SendStart(Server::StartChampionsLeagueMatch,
              {.matchId = id, .buildVersion = build, .forceStart = request.forceStart},
              {.roundIndex = now ? now->roundIndex : 0,
               .stage = now && now->IsGroupPhase() ? "group" : "knockout",
               .matchIndex = Played(season.AllMatchesStats())});
  }
}

void MatchModel::CancelStart() {
  isLookingForMatch = isMatchInProgress = false;
  mayHaveUnplayed = true;
}

void MatchModel::BeginToPlay() {
  if (!std::exchange(isUnplayed, false)) return;
  const auto begun = UnplayedMatch::Read();
  if (!begun || begun->id != data->id) return;
  BegunMatch::Remember(begun->id);
  UnplayedMatch::Forget();
}

void MatchModel::CallOffUnplayed() {
  const auto match = UnplayedMatch::Read();
  if (!match) return;
  const auto send = [&](const auto& definition) {
    definition.Send({.matchId = match->id}, [this, number = startNumber](const auto& response) {
      if (response && number == startNumber) UnplayedMatch::Forget();  // else again after the next login
    });
  };
  if (match->type == MatchType::League) send(Server::FinishLeagueMatch);
  if (match->type == MatchType::Cup) send(Server::FinishCupMatch);
  if (match->type == MatchType::ChampionsLeague) send(Server::FinishChampionsLeagueMatch);
}

void MatchModel::EndMatch(base::Callback<void()> callback) {
  switch (data->type) {
    case MatchType::Practice:
    case MatchType::Penalties:
    case MatchType::PlaySession: return;  // nobody else knows of them
    case MatchType::Tutorial:
    case MatchType::Stadium:
    case MatchType::Cup:
    case MatchType::League:
    case MatchType::ChampionsLeague: break;
    default: throw base::ArgumentOutOfRangeException("Type: " + base::ToText(data->type));
  }
  if (data == reported) {
    if (callback) callback();
    return;
  }
  Report* report = FindReport(data);
  if (!report) {
    BeginToPlay();
    data->matchScore = WithWinner(*data);
    if (opponent) KeptMatch::Keep(*data, *opponent);
    report = &reports.emplace_back(Report{data});
  }
  if (callback) report->whenTaken.push_back(std::move(callback));
  const bool canSend = communication::LoginModel::Instance().IsLoggedIn();  // otherwise after the next login
  if (!report->isSent && canSend) Send(*report);
}

void MatchModel::KeepScore() {
  const bool isOpen = isMatchInProgress && opponent && !FindReport(data) && data != reported;
  if (!isOpen || data->type == MatchType::Tutorial) return;
  MatchData now = *data;
  now.matchScore = WithWinner(now);
  KeptMatch::Keep(now, *opponent);
}

void MatchModel::ForgetScore() {
  if (!FindReport(data) && data != reported) KeptMatch::Forget(*data);
}

MatchModel::Report* MatchModel::FindReport(const std::shared_ptr<MatchData>& match) {
  const auto found = std::ranges::find(reports, match, &Report::match);
  return found == reports.end() ? nullptr : &*found;
}

MatchModel::Report* MatchModel::FindReportOfUser() {
  const int64_t me = UserModel::Instance().Data()->userId;
  const auto mine = std::ranges::find(reports, me, [](const Report& each) { return each.match->LocalUser()->userId; });
  return mine == reports.end() ? nullptr : &*mine;
}

void MatchModel::Send(Report& report) {
  report.isSent = true;
  if (report.wasInterrupted)
    for (const GoalAction& goal : report.match->goalsForQuests) Server::GoalAction.Send(goal);  // each counts once
  const auto match = report.match;
  switch (match->type) {
    case MatchType::Tutorial:
      return SendFinish(Server::FinishTutorialMatch, match, &UpdateFriendly<FinishTutorialMatchResponse>);
    case MatchType::Stadium: return SendFinish(Server::FinishMatch, match, &UpdateFriendly<FinishStadiumMatchResponse>);
    case MatchType::League: return SendFinish(Server::FinishLeagueMatch, match, &UpdateLeague);
    case MatchType::Cup: return SendFinish(Server::FinishCupMatch, match, &UpdateCup);
    default: return SendFinish(Server::FinishChampionsLeagueMatch, match, &UpdateChampionsLeague);
  }
}

template <class Definition>
void MatchModel::SendFinish(const Definition& definition, const std::shared_ptr<MatchData>& match,
                            void (*updateCompetition)(const typename Definition::ResponseType&, const MatchData&)) {
  const MatchScore& score = match->matchScore;
  const auto result = New<MatchResult>({.goalsHome = score.homeScore,
                                        .goalsAway = score.awayScore,
                                        .penaltiesHome = score.penaltiesHomeScore,
                                        .penaltiesAway = score.penaltiesAwayScore});
  typename Definition::RequestType request;
  request.matchId = match->id;
  request.playersWhoPlayedIds = match->playersWhoPlayed;
  request.squadFormation = match->formation;
  request.buildVersion = services::BuildVersion();
  request.difficultyLevels = match->highlightData.AllOpponentAiLevels();
  if constexpr (requires { request.leg; }) request.leg = match->matchInfo.MatchLeg();
  if constexpr (requires { request.matchResult; }) {
    request.matchResult = result;
    request.matchType = match->type;
    request.stadiumLevel = match->matchLevel;
  } else {
    request.result = result;
  }

  definition.Send(request, [this, updateCompetition, match](const auto& response) {
    Report* const report = FindReport(match);
    if (!report) return;
    report->isSent = false;
    if (!response) {  // the connection ended before the answer came
      report->hasFailed = true;
      return;
    }
    const auto& gained = response->gainedRewards;
    if (!gained || gained->contents.empty()) KeptMatch::Forget(*match);  // else once the user has seen them
    updateCompetition(*response, *match);
    if (response->matchId == match->id) HandleRewards(*response, *match);
    if constexpr (requires { response->numberOfMatchesWithPackRemaining; })
      model::PackModel::Instance().SetNumberOfMatchesWithPackRemaining(response->numberOfMatchesWithPackRemaining);
    if (match->type == MatchType::Tutorial) FinishLessons(match->matchIndex);
    reported = match;
    if (auto& squad = model::SquadModel::Instance(); match == data && squad.IsSquadNotReadyMode())
      squad.ClearSquadNotReadyMode();
    const auto whenTaken = std::move(FindReport(match)->whenTaken);
    std::erase_if(reports, [&](const Report& each) { return each.match == match; });
    for (const auto& callback : whenTaken) callback();
    if (match != data) return;
    isMatchInProgress = false;
    SetSquadNotReadyTrackingId("");
  });
}

template <class Response>
void MatchModel::HandleRewards(const Response& response, MatchData& match) {
  if (response.trophyRoadProgress) UpdateTrophyRoad(response.trophyRoadProgress, match.id);
  match.matchReward = std::make_shared<model::GainedRewardInfoWrapper>(response.gainedRewards);
  for (const auto& claimed : response.autoClaimedMilestones) {
    const model::TrophyRoadClaimedMilestoneWrapper milestone(*claimed);
    if (!milestone.reward) continue;
    if (milestone.milestone.IsStadium())
      match.unlockedArenaMilestonePacks.push_back(
          model::TrophyRoadUtils::CreatePackOpeningData(milestone.reward, milestone.milestone.Stadium()));
    for (const auto& content : milestone.reward->contents)
      if (content->type == GainedRewardContent::RewardType::NewFeature)
        match.featuresUnlockedFromLastMatch.push_back(content->newFeature);
  }
  if (response.wallet) model::WalletModel::Instance().UpdateWallet(response.wallet);
  if (response.squadData) model::SquadModel::Instance().UpdateData(*response.squadData, true);
  if (response.trainingData) model::TrainingModel::Instance().UpdateData(*response.trainingData);
}

// After each login, in the run of the game in which the match ended or in a later one. What the server has rewarded is
// asked for again: with it comes how the competition stands, which the login tells only in short.
void MatchModel::TakeKept() {
  const auto kept = KeptMatch::Read(UserModel::Instance().Data(), GameSettings().training);
  if (!kept) return;
  const auto known = std::ranges::find(reports, kept->trackingId, [](const Report& r) { return r.match->trackingId; });
  kept->NonLocalUser()->clubData.primaryColorId = AwayKitIndex;
  Report& report = known == reports.end() ? reports.emplace_back(Report{kept}) : *known;
  report.hasFailed = false;
  if (std::exchange(report.wasInterrupted, true)) return;
  report.whenTaken.push_back([match = report.match] {
    const auto& reward = match->matchReward;
    if (reward && !reward->rewards.empty()) model::OpenPopupFor(LateReward{match});  // none: it was lost elsewhere
  });
}

bool MatchModel::AwaitResults(base::Callback<void()> callback) {
  OnTick();
  Report* const mine = FindReportOfUser();
  if (mine) mine->whenTaken.push_back(std::move(callback));
  return mine;
}

bool MatchModel::IsResultOnItsWay() const {
  const int64_t me = UserModel::Instance().Data()->userId;
  return mayHaveKept || std::ranges::any_of(reports, [&](const Report& report) {
           return !report.hasFailed && report.match->LocalUser()->userId == me;
         });
}

bool MatchModel::ShowUnclaimed() {
  OnTick();
  const auto show = [](const std::shared_ptr<MatchData>& match) { model::OpenPopupFor(LateReward{match, true}); };
  if (IsResultOnItsWay()) {
    const auto match = FindReportOfUser()->match;
    return AwaitResults([=] { show(match); });
  }
  if (!reported || !KeptMatch::Holds(*reported)) return false;
  show(reported);
  return true;
}

void MatchModel::OnTick() {
  if (std::exchange(mayHaveKept, false)) TakeKept();
  if (!isLookingForMatch && !isMatchInProgress && std::exchange(mayHaveUnplayed, false)) CallOffUnplayed();
  const int64_t me = UserModel::Instance().Data()->userId;
  for (Report& report : reports)
    if (!report.isSent && report.match->LocalUser()->userId == me) Send(report);
}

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
  if (players.size() < 2) return;
  const GoalAction goal = {.scorerPlayerId = players.back(),
                           .assistantPlayerId = players[players.size() - 2],
                           .tags = {tag},
                           .formation = squad.Formation(),
                           .playersWhoPlayIds = players,
                           .matchType = MatchType::Stadium};
  for (int32_t i = 0; i < std::min(count, Most); ++i) Server::GoalAction.Send(goal);
}

}  // namespace match
