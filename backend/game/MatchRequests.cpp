/*
 * Starts and finishes friendlies, lessons and the matches of league, cup and Champions League. A
 * start finds the rival and the expected result, and Begin notes the match in the season's
 * playedMatch. Finish pays only for the match noted there and clears the note, while the gain is
 * kept under the match's id to answer a repeated request. Friendlies and competitions wrap these
 * shared steps in their own: the former count down the matches that still bring a pack, the latter
 * enter the result into their competition. The kinds differ in message types but share field
 * names, hence the templates.
 */
#include "wire/messages/MatchRequests.h"
#include "backend/game/Clubs.h"
#include "backend/game/Competitions.h"
#include "backend/game/HighlightScenarios.h"
#include "backend/game/Quests.h"
#include "backend/game/Rewards.h"
#include "backend/game/Rounds.h"
#include "backend/game/Squad.h"
#include "base/Checked.h"
#include "communication/handlers/Matches.h"
#include "platform/device/Guid.h"
#include "wire/messages/Divisions.h"
#include "wire/messages/Payments.h"
#include "wire/messages/Rewards.h"
#include "wire/messages/Settings.h"
#include "wire/messages/Shop.h"
#include "wire/messages/Stadium.h"
#include "wire/messages/Training.h"
#include "wire/messages/TrophyRoad.h"
#include "world/Calendar.h"
#include "world/Clubs.h"
#include "world/Packs.h"
#include "world/Prizes.h"
#include "world/Rewards.h"
#include "world/sample/World.h"

namespace backend {

using namespace Communication;
namespace Handlers = communication::Handlers;

namespace {

constexpr int32_t UsualDifficulty = 5;  // of 10

MatchOutcome OutcomeOf(const MatchResult& result) {
  if (result.goalsHome == result.goalsAway) return MatchOutcome::HomeAwayDraw;
  return result.goalsHome > result.goalsAway ? MatchOutcome::HomeWin : MatchOutcome::AwayWin;
}

// From now on the match can be finished. The expected result names the user's goals first, wherever he plays.
template <class Response>
void Begin(Turn& turn, Response& response, const std::string& matchId, std::shared_ptr<MatchResult> expectedResult,
           bool isUserHome, int32_t lead) {
  // Only one match is noted at a time. Starting another replaces it, and the earlier one then
  // brings nothing when it is finished.
  turn.account.season.playedMatch = matchId;
  turn.account.season.playedFor = 0;
  turn.account.season.goalMinutes.clear();
  // Has to come before the swap, as the outcome is told by home and away. For a user who plays
  // away and wins 1:3, it is AwayWin, while the expected result then reads 3:1.
  response.expectedOutcome = OutcomeOf(*expectedResult);
  if (!isUserHome) std::swap(expectedResult->goalsHome, expectedResult->goalsAway);
  response.expectedResult = std::move(expectedResult);
  response.scenarios = ScenariosForMatch(turn, isUserHome, lead);
  response.averageAIDifficulty = UsualDifficulty;
  response.trackingMatchId = platform::NewGuid();
}

// The user is at home in matches without a competition. In the first ones he is the better one, and should win.
template <class Response>
Response StartFriendly(Turn& turn, const MatchesStats& played) {
  const Team user = OwnClub(turn.account);
  Team rival = Rivals(turn.account, 1, user.ovr, -turn.now).front();
  // With a limit of 3, the matches begun after 0, 1 and 2 played ones are rigged. Stadium matches
  // and lessons pass their own counts, so each kind has its own first matches.
  const bool isRigged = played.matchesPlayed < turn.State().basicSettings->matchSettings->riggedStadiumMatchesCount;
  // Only lowers the rival: one who is already weaker by more than the edge keeps his rating.
  if (isRigged) rival.ovr = std::min(rival.ovr, user.ovr - world::EdgeOverFirstRivals);
  auto result = world::Play(user, rival, played.matchesPlayed);
  // The rival's goals stay, and the user gets one more if he isn't ahead: 0:2 becomes 3:2, while
  // 2:0 remains.
  if (isRigged) result->goalsHome = std::max(result->goalsHome, result->goalsAway + 1);
  Response response;
  response.matchId = platform::NewGuid();
  response.opponent = SquadOfRival(turn.account, rival.user->userId, turn.now, rival.ovr);
  // The rival has up to 200 fans more or fewer than the user, but not below zero: 50 fans and a
  // roll of -200 give 0.
  response.botUserFans = std::max<int64_t>(turn.State().trophyRoadProgress->fans + turn.Roll(-200, 200), 0);
  response.nextMatchIndex = played.matchesPlayed;
  Begin(turn, response, response.matchId, std::move(result), true, user.ovr - rival.ovr);
  return response;
}

// A match that can't be played now has an answer without content, which is none for the client.
template <class Response>
Response StartCompetitive(Turn& turn, const std::string& matchId) {
  Response response;
  const auto match = FindMatch(turn, matchId);
  if (!match) return response;
  const bool isHome = match->home->userInfo->userId == UserOf(turn.account);
  const MatchParticipant &user = *(isHome ? match->home : match->away), &rival = *(isHome ? match->away : match->home);
  response.opponentSquadInfo = SquadOfRival(turn.account, rival.userInfo->userId, turn.now, rival.ovr);
  // The clubs meet as home and away, whichever is the user's, and Begin turns the result to his
  // side. The lead is always his rating minus the rival's, so it is negative against a stronger
  // one.
  Begin(turn, response, matchId, Meet(*match->home, *match->away, matchId)->result, isHome, user.ovr - rival.ovr);
  // Not every response has this field. The check at compile time lets one template serve those
  // without it too.
  if constexpr (requires { response.isHome; }) response.isHome = isHome;
  return response;
}

StartChampionsLeagueMatchResponse StartChampionsLeague(Turn& turn, const StartChampionsLeagueMatchRequest& request) {
  const auto match = FindMatch(turn, request.matchId);
  // The distance counts both ways, so a start can be too late as well as too early.
  const bool isTime = match && std::abs(turn.now - match->scheduledTime) <= world::StartWindow + world::ClockTolerance;
  // A forced start skips the hour only. A match that isn't found still ends in an empty answer,
  // from StartCompetitive.
  if (!isTime && !request.forceStart) return {};
  return StartCompetitive<StartChampionsLeagueMatchResponse>(turn, request.matchId);
}

void Count(MatchesStats& stats, Ending ending) {
  ++stats.matchesPlayed;
  // The choice yields the counter itself, not a copy, so the increment reaches the stats.
  ++(ending == Ending::Won ? stats.matchesWon : ending == Ending::Drawn ? stats.matchesDraw : stats.matchesLost);
}

std::vector<std::shared_ptr<RewardContent>> PrizesFor(Ending ending, const MatchResult& result,
                                                      const world::PacksOfMatch& packs, int32_t level) {
  const int32_t fans = ending == Ending::Won     ? world::FansForVictory
                       : ending == Ending::Drawn ? world::FansForDraw
                                                 : world::FansForDefeat;
  // The money grows with the fans won. If a match were worth 100, a fan 2 and a victory 50 fans,
  // winning would bring 200.
  std::vector prizes = {world::SoftCurrency(world::MoneyForMatch + world::MoneyForFan * fans),
                        New<RewardContent>({.type = RewardContent::RewardType::Fans, .fans = fans})};
  // A level of 0 means no pack, whatever the result. FinishFriendly relies on this when the
  // matches with packs are used up.
  if (ending != Ending::Lost && level > 0) {
    const bool isClear = std::abs(result.goalsHome - result.goalsAway) >= world::GoalsForBestPack;
    // The packs are ordered as draw, narrow victory, clear victory. If a clear one took 3 goals,
    // 4:1 would bring the pack at 2, and 2:1 the one at 1.
    prizes.push_back(world::PackAsPrize(packs[ending == Ending::Drawn ? 0 : isClear ? 2 : 1], level));
  }
  return prizes;
}

// What a match brings, the first time that it is finished. Whoever finishes it again learns the same; one that never
// began brings nothing. Lessons count neither for quests, which don't hear of their goals either, nor as one of the
// day's friendlies, and tire nobody.
template <class Response, class Request>
Response Finish(Turn& turn, const Request& request, const MatchResult& result, bool isHome, MatchesStats& stats,
                const world::PacksOfMatch& packs, int32_t packLevel) {
  auto& played = turn.account.season.playedMatch;
  // An empty id must be refused first: after a finished match the note is empty too, and the two
  // would be equal.
  if (!request.matchId.empty() && played == request.matchId) {
    played.clear();
    const Ending ending = EndingOf(result, isHome);
    Count(stats, ending);
    if (!turn.isLesson) TireOut(turn, request.playersWhoPlayedIds);
    Gain& gain = FirstGain(turn, request.matchId);
    turn.account.lastMatch = request.matchId;
    gain.reward = Give(turn, PrizesFor(ending, result, packs, packLevel));
    // Comes after the prizes, as their fans may be what reaches a milestone.
    gain.milestones = ClaimWhatClaimsItself(turn);
    AdvanceQuests(turn, "Quest_PlayMatches");
    if (ending == Ending::Won) AdvanceQuests(turn, "Quest_WinMatches");
  }
  // Looked up again outside the branch, so that a repeated request gets the gain of the first one.
  const Gain& gain = FirstGain(turn, request.matchId);
  Response response;
  response.matchId = request.matchId;
  response.matchesStats = New<MatchesStats>(stats);
  response.gainedRewards = gain.reward;
  response.autoClaimedMilestones = gain.milestones;
  response.trophyRoadProgress = turn.State().trophyRoadProgress;
  response.wallet = turn.State().wallet;
  response.squadData = turn.State().squadData;
  response.trainingData = turn.State().trainingData->modelData;
  return response;
}

int32_t StadiumLevel(const Turn& turn) {
  const TrophyRoadProgress& progress = *turn.State().trophyRoadProgress;
  int32_t level = 1;
  // A claimed milestone is known by its number of fans. The highest stadium among the claimed ones
  // counts, and level 1 if there is none.
  for (const auto& milestone : turn.State().trophyRoadSettings->milestones)
    if (milestone->stadium && std::ranges::count(progress.claimedMilestones, milestone->fans))
      level = std::max(level, milestone->stadium->level);
  return level;
}

template <class Response, class Request>
Response FinishFriendly(Turn& turn, const Request& request, MatchesStats& stats) {
  int32_t& packs = turn.State().stadiumData->numberOfMatchesWithPackRemaining;
  const int32_t stadium = packs > 0 ? StadiumLevel(turn) : 0;
  // Finish doesn't say whether it counted the match, but the number of played ones grows only
  // then. So a repeated request doesn't use up another match with a pack, while a lost match does
  // use one.
  const int32_t before = stats.matchesPlayed;
  const MatchResult result = request.matchResult ? *request.matchResult : MatchResult();
  auto response = Finish<Response>(turn, request, result, true, stats, world::FriendlyPacks, stadium);
  if (stats.matchesPlayed > before && !turn.isLesson) packs = std::max(packs - 1, 0);
  response.numberOfMatchesWithPackRemaining = packs;
  return response;
}

// The user is told once what he has missed: when he looks at the competition.
template <class Competition>
std::shared_ptr<Competition> WithoutRecap(const Competition& competition) {
  // The recap is dropped from a copy. The account's own competition keeps it until the user looks
  // there.
  const auto copy = New(competition);
  copy->recap = nullptr;
  return copy;
}

// Without a result the match is called off: nobody has played it, and the user may begin it anew. One that isn't his
// next any more came too late, whoever ended its round.
template <class Response, class Request, class Competition>
Response FinishCompetitive(Turn& turn, const Request& request, MatchesStats& stats, const world::PacksOfMatch& packs,
                           std::shared_ptr<Competition> Response::*told, const std::shared_ptr<Competition>& now) {
  std::string& played = turn.account.season.playedMatch;
  const auto match = FindMatch(turn, request.matchId);
  // With the note cleared, Finish below pays nothing for a match that is no longer the next one,
  // yet still answers. The note of any other match is left as it is.
  if ((!match || !request.result) && played == request.matchId) played.clear();
  Response response;
  response.matchId = request.matchId;
  if (!request.result) return response;

  const bool isHome = match && match->home->userInfo->userId == UserOf(turn.account);
  // Must be read before Finish, which clears the note. Read afterwards, it would be false for a
  // match just played, and the result would not be entered.
  const bool isPlayed = played == request.matchId;
  // The league's division sets the level of the packs in the cup and the Champions League too.
  const int32_t division = turn.account.league->divisionInfo->division;
  response = Finish<Response>(turn, request, *request.result, isHome, stats, packs, division);
  if (isPlayed) EnterResult(turn, request.matchId, *request.result);
  // Taken after the result was entered, so the client sees the competition with this match in it.
  response.*told = WithoutRecap(*now);
  return response;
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
  requests.On(Handlers::StartChampionsLeagueMatch, &StartChampionsLeague);

  requests.On(Handlers::FinishMatch, [](Turn& turn, const FinishStadiumMatchRequest& request) {
    return FinishFriendly<FinishStadiumMatchResponse>(turn, request, *turn.State().allMatchesStats->stadiumMatches);
  });
  requests.On(Handlers::FinishTutorialMatch, [](Turn& turn, const FinishTutorialMatchRequest& request) {
    // Must be set before the call, as Finish and FinishFriendly ask for it: otherwise the lesson
    // would tire players and use up a match with a pack.
    turn.isLesson = true;
    auto response =
        FinishFriendly<FinishTutorialMatchResponse>(turn, request, *turn.State().allMatchesStats->tutorialMatches);
    response.matchesStats = turn.State().allMatchesStats->stadiumMatches;  // the client has one count for both
    return response;
  });
  requests.On(Handlers::FinishLeagueMatch, [](Turn& turn, const FinishLeagueMatchRequest& request) {
    // The type of the response isn't named here: it follows from the member pointer, which also
    // says where the competition goes.
    return FinishCompetitive(turn, request, *turn.State().allMatchesStats->leagueMatches, world::LeaguePacks,
                             &FinishLeagueMatchResponse::league, turn.account.league);
  });
  requests.On(Handlers::FinishCupMatch, [](Turn& turn, const FinishCupMatchRequest& request) {
    return FinishCompetitive(turn, request, *turn.State().allMatchesStats->cupMatches, world::CupPacks,
                             &FinishCupMatchResponse::cup, turn.account.cup);
  });
  requests.On(Handlers::FinishChampionsLeagueMatch, [](Turn& turn, const FinishChampionsLeagueMatchRequest& request) {
    return FinishCompetitive(turn, request, *turn.State().allMatchesStats->championLeagueMatches,
                             world::ChampionsLeaguePacks, &FinishChampionsLeagueMatchResponse::championsLeague,
                             turn.account.championsLeague);
  });
}

}  // namespace backend
