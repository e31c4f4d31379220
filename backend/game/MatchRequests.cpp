#include "wire/messages/MatchRequests.h"
#include "backend/game/Competitions.h"
#include "backend/game/Quests.h"
#include "backend/game/Rewards.h"
#include "backend/game/Squad.h"
#include "base/Checked.h"
#include "platform/device/Guid.h"
#include "wire/messages/Payments.h"
#include "wire/sample/Teams.h"
#include "wire/sample/World.h"

namespace backend {

using namespace Communication;
using communication::Handlers;

namespace {

constexpr int32_t UsualDifficulty = 50;

MatchOutcome OutcomeOf(const MatchResult& result) {
  if (result.goalsHome == result.goalsAway) return MatchOutcome::HomeAwayDraw;
  return result.goalsHome > result.goalsAway ? MatchOutcome::HomeWin : MatchOutcome::AwayWin;
}

// The user is at home in matches without a competition.
template <class Response>
Response StartFriendly(Turn& turn, const MatchesStats& played) {
  const auto teams = sample::Teams();
  const sample::Team& rival = teams.at(size_t(turn.Roll(1, int32_t(teams.size()) - 1)));
  const auto result = sample::Play(teams[0], rival, played.matchesPlayed);
  Response response;
  response.matchId = platform::NewGuid();
  response.opponent = SampleUser(rival.user->userId, turn.now);
  response.botUserFans = turn.State().trophyRoadProgress->fans + turn.Roll(-200, 200);
  response.nextMatchIndex = played.matchesPlayed + 1;
  response.expectedOutcome = OutcomeOf(*result);
  response.expectedResult = result;
  response.averageAIDifficulty = UsualDifficulty;
  response.trackingMatchId = platform::NewGuid();
  return response;
}

template <class Response>
Response StartCompetitive(Turn& turn, const std::string& matchId) {
  Response response;
  response.trackingMatchId = platform::NewGuid();
  response.averageAIDifficulty = UsualDifficulty;
  const auto match = FindMatch(turn.account, matchId);
  if (!match) return response;
  const int64_t me = turn.State().userInfo->userId;
  const bool isHome = match->home->userInfo->userId == me;
  response.opponentSquadInfo = SampleUser((isHome ? match->away : match->home)->userInfo->userId, turn.now);
  const auto team = [](const MatchParticipant& side) {
    return sample::Team{.user = side.userInfo, .club = side.clubInfo, .ovr = side.ovr};
  };
  response.expectedResult = sample::Play(team(*match->home), team(*match->away));
  response.expectedOutcome = OutcomeOf(*response.expectedResult);
  if constexpr (requires { response.isHome; }) response.isHome = isHome;
  return response;
}

// Of the user's side.
enum class Ending { Lost, Drawn, Won };

Ending EndingOf(int32_t goals, int32_t against) {
  if (goals == against) return Ending::Drawn;
  return goals > against ? Ending::Won : Ending::Lost;
}

Ending EndingOf(const Turn& turn, const std::string& matchId, const MatchResult& result) {
  const auto match = FindMatch(turn.account, matchId);
  const bool isAway = match && match->away->userInfo->userId == turn.State().userInfo->userId;
  return isAway ? EndingOf(result.goalsAway, result.goalsHome) : EndingOf(result.goalsHome, result.goalsAway);
}

void Count(MatchesStats& stats, Ending ending) {
  ++stats.matchesPlayed;
  ++(ending == Ending::Won ? stats.matchesWon : ending == Ending::Drawn ? stats.matchesDraw : stats.matchesLost);
}

// What all kinds of matches bring, with the user's state after them.
template <class Response, class Request>
Response Finish(Turn& turn, const Request& request, MatchesStats& stats, Ending ending) {
  Count(stats, ending);
  TireOut(turn, request.playersWhoPlayedIds);
  AdvanceQuests(turn, "Quest_PlayMatches");
  if (ending == Ending::Won) AdvanceQuests(turn, "Quest_WinMatches");

  const int32_t fans = ending == Ending::Won ? 40 : ending == Ending::Drawn ? 15 : 5;
  const auto money = New<RewardContent>(
      {.type = RewardContent::RewardType::Currency, .wallet = New<Wallet>({.softCurrency = 300 + 30 * fans})});
  Response response;
  response.matchId = request.matchId;
  response.matchesStats = New<MatchesStats>(stats);
  response.gainedRewards = Give(turn, {money});
  response.gainedRewards->contents.push_back(
      New<GainedRewardContent>({.type = GainedRewardContent::RewardType::Fans, .fans = fans}));
  response.autoClaimedMilestones = AddFans(turn, fans);
  response.trophyRoadProgress = turn.State().trophyRoadProgress;
  response.wallet = turn.State().wallet;
  response.squadData = turn.State().squadData;
  response.trainingData = turn.State().trainingData->modelData;
  return response;
}

template <class Response, class Request>
Response FinishFriendly(Turn& turn, const Request& request, MatchesStats& stats) {
  const MatchResult result = request.matchResult ? *request.matchResult : MatchResult();
  auto response = Finish<Response>(turn, request, stats, EndingOf(result.goalsHome, result.goalsAway));
  int32_t& packs = turn.State().stadiumData->numberOfMatchesWithPackRemaining;
  packs = std::max(packs - 1, 0);
  response.numberOfMatchesWithPackRemaining = packs;
  return response;
}

template <class Response, auto Play, class Request>
Response FinishCompetitive(Turn& turn, const Request& request, MatchesStats& stats) {
  const MatchResult& result = base::Deref(request.result);
  const Ending ending = EndingOf(turn, request.matchId, result);
  Play(turn.account, request.matchId, result);
  return Finish<Response>(turn, request, stats, ending);
}

// The rewards of the season before, once.
template <class Result>
ClaimPreviousCompetitionRewardResponse Claim(Turn& turn, std::shared_ptr<Result>& previous) {
  ClaimPreviousCompetitionRewardResponse response = {.wallet = turn.State().wallet,
                                                     .trophyRoadProgress = turn.State().trophyRoadProgress,
                                                     .trainingData = turn.State().trainingData->modelData,
                                                     .squadData = turn.State().squadData};
  if (previous && previous->reward) response.reward = Give(turn, previous->reward->contents);
  previous = nullptr;
  return response;
}

ClaimPreviousCompetitionRewardResponse ClaimLeague(Turn& turn, const EmptyMessage&) {
  turn.State().leagueInformation->previousLeagueResult = nullptr;
  return Claim(turn, turn.account.league->previousLeagueResult);
}
ClaimPreviousCompetitionRewardResponse ClaimCup(Turn& turn, const EmptyMessage&) {
  turn.State().cupInformation->previousCupResult = nullptr;
  return Claim(turn, turn.account.cup->previousCupResult);
}
ClaimPreviousCompetitionRewardResponse ClaimChampionsLeague(Turn& turn, const EmptyMessage&) {
  turn.State().championsLeagueInformation->previousSeasonResult = nullptr;
  return Claim(turn, turn.account.championsLeague->previousSeasonResult);
}
ClaimPreviousCompetitionRewardResponse ClaimCrowns(Turn& turn, const EmptyMessage&) {
  return Claim(turn, turn.State().multipleCrowns);
}

EmptyMessage GiveCrowns(Turn& turn, bool isTriple) {
  turn.State().multipleCrowns = SampleCrowns();
  turn.State().multipleCrowns->championsLeagueWon = isTriple;
  turn.Push(Handlers::MultipleCrownBroadcast, *turn.State().multipleCrowns);
  return {};
}

}  // namespace

void AddMatchRequests(Requests& requests) {
  requests.On(Handlers::StartStadiumMatch, [](Turn& turn, const StartStadiumMatchRequest&) {
    return StartFriendly<StartStadiumMatchResponse>(turn, *turn.State().allMatchesStats->stadiumMatches);
  });
  requests.On(Handlers::StartTutorialMatch, [](Turn& turn, const StartTutorialMatchRequest&) {
    return StartFriendly<StartTutorialMatchResponse>(turn, *turn.State().allMatchesStats->tutorialMatches);
  });
  requests.On(Handlers::StartLeagueMatch, [](Turn& turn, const StartLeagueMatchRequest& request) {
    return StartCompetitive<StartLeagueMatchResponse>(turn, request.matchId);
  });
  requests.On(Handlers::StartCupMatch, [](Turn& turn, const StartCupMatchRequest& request) {
    return StartCompetitive<StartCupMatchResponse>(turn, request.matchId);
  });
  requests.On(Handlers::StartChampionsLeagueMatch, [](Turn& turn, const StartChampionsLeagueMatchRequest& request) {
    return StartCompetitive<StartChampionsLeagueMatchResponse>(turn, request.matchId);
  });

  requests.On(Handlers::FinishMatch, [](Turn& turn, const FinishStadiumMatchRequest& request) {
    return FinishFriendly<FinishStadiumMatchResponse>(turn, request, *turn.State().allMatchesStats->stadiumMatches);
  });
  requests.On(Handlers::FinishTutorialMatch, [](Turn& turn, const FinishTutorialMatchRequest& request) {
    return FinishFriendly<FinishTutorialMatchResponse>(turn, request, *turn.State().allMatchesStats->tutorialMatches);
  });
  requests.On(Handlers::FinishLeagueMatch, [](Turn& turn, const FinishLeagueMatchRequest& request) {
    auto response = FinishCompetitive<FinishLeagueMatchResponse, &PlayLeagueMatch>(
        turn, request, *turn.State().allMatchesStats->leagueMatches);
    response.league = turn.account.league;
    return response;
  });
  requests.On(Handlers::FinishCupMatch, [](Turn& turn, const FinishCupMatchRequest& request) {
    auto response = FinishCompetitive<FinishCupMatchResponse, &PlayCupMatch>(turn, request,
                                                                             *turn.State().allMatchesStats->cupMatches);
    response.cup = turn.account.cup;
    return response;
  });
  requests.On(Handlers::FinishChampionsLeagueMatch, [](Turn& turn, const FinishChampionsLeagueMatchRequest& request) {
    auto response = FinishCompetitive<FinishChampionsLeagueMatchResponse, &PlayChampionsLeagueMatch>(
        turn, request, *turn.State().allMatchesStats->championLeagueMatches);
    response.championsLeague = turn.account.championsLeague;
    return response;
  });

  requests.On(Handlers::ClaimPreviousLeagueReward, &ClaimLeague);
  requests.On(Handlers::ClaimPreviousCupReward, &ClaimCup);
  requests.On(Handlers::ClaimPreviousChampionsLeagueReward, &ClaimChampionsLeague);
  requests.On(Handlers::ClaimTripleCrownReward, &ClaimCrowns);
  requests.On(Handlers::GiveTripleCrownReward,
              [](Turn& turn, const GiveTripleCrownRewardRequest&) { return GiveCrowns(turn, true); });
  requests.On(Handlers::GiveDoubleCrownReward,
              [](Turn& turn, const GiveDoubleCrownRewardRequest&) { return GiveCrowns(turn, false); });
}

}  // namespace backend
