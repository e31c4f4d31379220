/*
 * Tests league, cup and champions league together with what hangs on them: rewards, quests, deals,
 * mails and leaderboards. The fixture is the user's client and the game's Sessions at once: it
 * hands requests straight to GameWorld::Answer and notes in heard what the game pushes. Time
 * stands under the tests' control, and the game notices it only in a Tick or while it answers.
 * Many tests therefore turn on whether hours pass in one leap or minute by minute. State() and
 * Me() look into the live account, so tests can also arrange a situation directly.
 */
#include "backend/game/Competitions.h"

#include <gmock/gmock.h>

#include <map>
#include <ranges>
#include <set>

#include "backend/game/GameWorld.h"
#include "backend/game/League.h"
#include "backend/game/Rounds.h"
#include "base/Checked.h"
#include "communication/handlers/Competitions.h"
#include "communication/handlers/Leaderboards.h"
#include "communication/handlers/Matches.h"
#include "communication/handlers/Quests.h"
#include "communication/handlers/Shop.h"
#include "communication/handlers/Squad.h"
#include "communication/session/HandlerCode.h"
#include "communication/session/Handlers.h"
#include "core/json/JsonMapper.h"
#include "core/json/MakeJson.h"
#include "core/tests/TestWorld.h"
#include "platform/frame/Clock.h"
#include "platform/storage/TemporaryFolder.h"
#include "wire/messages/Devices.h"
#include "wire/messages/General.h"
#include "wire/messages/Leaderboards.h"
#include "wire/messages/MatchRequests.h"
#include "wire/messages/Payments.h"
#include "wire/messages/Rewards.h"
#include "wire/messages/Scenarios.h"
#include "wire/messages/Squad.h"
#include "wire/messages/Stadium.h"
#include "wire/messages/Training.h"
#include "wire/messages/TrophyRoad.h"
#include "world/Divisions.h"
#include "world/Packs.h"
#include "world/Prizes.h"
#include "world/Rewards.h"
#include "world/sample/World.h"

namespace backend {
namespace {

using namespace Communication;
namespace Handlers = communication::Handlers;
using testing::ElementsAre;
using testing::IsEmpty;

// In milliseconds, as the timestamps are: 60 * 60 * 1000.
constexpr int64_t Hour = 3'600'000;

// A user and the game, without a connection between them that would notice how fast time goes.
struct CompetitionsTest : testing::Test, Sessions {
  // The handlers must be registered and the sessions set before the first login. The competitions
  // are unlocked only after it, so the season is begun once more; otherwise it would have started
  // with them closed.
  CompetitionsTest() {
    Handlers::Register();
    game.SetSessions(this);
    identity = LogIn({.loginInfo = New<SocialNetworkLoginInfo>({.snId = "me"}),
                      .gameworldLoginInfo = New<SocialNetworkLoginInfo>()})
                   ->loginInfoList.at(0);
    using enum NewFeatureType;
    for (const auto competition : {LeagueFeature, CupFeature, ChampionsLeagueFeature})
      State().userData->UnlockedFeatures.push_back(int32_t(competition));
    BeginFirstSeason(Me(), Now());
  }

  bool IsOnline(int64_t, const Caller&) override { return true; }
  void End(int64_t, const Caller&) override {}
  // Keeps only the codes, which is enough to ask whether the user was told. Tests clear the list
  // before the step that they look at.
  void Push(int64_t, int32_t handlerCode, Bytes) override { heard.push_back(handlerCode); }

  // Goes around Ask, since a login has its own fixed code. It also fills in me.loginId, by which
  // Me() finds the account.
  std::shared_ptr<GWLoginResponse> LogIn(const GWLoginRequest& login) {
    return Serializer().Deserialize<GWLoginResponse>(
        game.Answer(me, {.handlerCode = 1, .payload = Serializer().Serialize(login)}));
  }

  // The session's name tells whether the game was started anew. "first.2" continues "first" after
  // a lost connection, and a match goes on; "second" is another start, and a running match is
  // lost.
  void LogInBy(const std::string& trackingSession) {
    LogIn({.loginInfo = identity,
           .forceLogin = true,
           .trackingInfo = New<TrackingInfo>({.clientSessionId = trackingSession})});
  }

  // Null without an answer.
  template <class Request, class Response>
  std::shared_ptr<Response> Ask(const communication::HandlerDefinition<Request, Response>& definition,
                                const std::type_identity_t<Request>& request = {}) {
    const Bytes answer = game.Answer(me, {.handlerCode = definition.code, .payload = Serializer().Serialize(request)});
    return answer.empty() ? nullptr : Serializer().Deserialize<Response>(answer);
  }

  Account& Me() { return *game.Accounts().Find(me.loginId); }
  CleanLoginResponse& State() { return *Me().state; }
  static int64_t Now() { return platform::UtcNow().ToUnixMilliseconds(); }
  // One leap and one Tick, however long the time is. A day passed like this looks to the game like
  // a device that slept; a loop of minutes looks like a game that is running.
  void Pass(int64_t time) {
    world.host.Clock().Advance({time * base::TicksPerMillisecond});
    game.Tick(Now());
  }

  // The goals belong to the home side and the away side, whichever of them the user is on.
  std::shared_ptr<FinishLeagueMatchResponse> Finish(const std::string& matchId, int32_t goals, int32_t against) {
    return Ask(Handlers::FinishLeagueMatch,
               {.matchId = matchId, .result = New<MatchResult>({.goalsHome = goals, .goalsAway = against})});
  }

  // The order matters: the clock and the folder must exist before the game is made, and the game
  // must be gone before its folder is.
  core::TestWorld world;
  platform::TemporaryFolder folder;
  GameWorld game{folder.path};
  Caller me;
  std::vector<int32_t> heard;
  std::shared_ptr<SocialNetworkLoginInfo> identity;
};

TEST_F(CompetitionsTest, PlaySeasonAfterSeason) {
  std::vector<int32_t> divisions;
  for (int season = 0; season < 6; ++season) {
    divisions.push_back(State().leagueInformation->divisionInfo->division);
    // The champions league needs a season before it, so he is in it from the second one on.
    const bool isQualified = !State().championsLeagueInformation->championsLeagueId.empty();
    EXPECT_EQ(isQualified, season > 0);
    int32_t& bought = State().shopData->seasonDeal.at(0)->steps.at(0)->purchases;
    // Pretends three purchases in each season. The next one must find 0 again.
    EXPECT_EQ(std::exchange(bought, 3), 0) << "each season has its deals";
    for (int day = 0; day < 7; ++day) {
      const auto league = Ask(Handlers::GetLeague)->league;
      ASSERT_TRUE(league->nextMatch);
      ASSERT_TRUE(Ask(Handlers::StartLeagueMatch, {.matchId = league->nextMatch->matchId})->opponentSquadInfo);
      const auto finished = Finish(league->nextMatch->matchId, 9, 0);
      EXPECT_EQ(finished->league->table->participants.size(), 18u);
      const auto& winner = finished->league->previousMatch->home;
      // The position counts from zero, so it can serve as an index into the table, and the row
      // found there must be his own.
      EXPECT_EQ(finished->league->table->participants.at(size_t(winner->position))->userInfo->userId,
                winner->userInfo->userId)
          << "he is told the place that the match has brought him";
      // Wins what is left of the round in each competition, and then ends the day. Seven such days
      // are a season.
      Ask(Handlers::WinMatchesInLeagueRound);
      Ask(Handlers::WinMatchesInCupRound);
      Ask(Handlers::WinMatchesInChampionsLeagueRound);
      Ask(Handlers::ProcessSeasonDay);
    }
    const auto& result = State().leagueInformation->previousLeagueResult;
    ASSERT_TRUE(result);
    EXPECT_EQ(result->previousPosition, 0);
    // Eighteen clubs meet each other twice, which makes 2 * 17 matches for everyone.
    EXPECT_EQ(result->usersRecord->matchesPlayed, 34);
    for (const auto& row : result->topParticipants) EXPECT_EQ(row->matchesPlayed, 34);
    EXPECT_EQ(State().cupInformation->previousCupResult->roundIndex, 6);
    EXPECT_EQ(State().multipleCrowns->championsLeagueWon, isQualified);

    const int64_t tokens = State().wallet->hardCurrency;
    EXPECT_GT(Ask(Handlers::ClaimTripleCrownReward)->wallet->hardCurrency, tokens);
    for (const auto* claim : {&Handlers::ClaimPreviousLeagueReward, &Handlers::ClaimPreviousCupReward}) {
      const auto first = Ask(*claim);
      EXPECT_FALSE(first->reward->contents.empty());
      // A repeated claim has to show the same reward without paying it again.
      const auto second = Ask(*claim);  // the first answer was lost, say
      EXPECT_EQ(second->reward->contents.size(), first->reward->contents.size());
      EXPECT_EQ(second->wallet->softCurrency, first->wallet->softCurrency);
    }
  }
  // He wins every season and rises by one division each time, until the fifth, which is the
  // highest.
  EXPECT_THAT(divisions, ElementsAre(1, 2, 3, 4, 5, 5));
  // Six seasons bring five triple crowns, because the first had no champions league to win.
  EXPECT_EQ(Me().season.tripleCrowns, 5);
  const auto league = Ask(Handlers::GetLeague)->league;
  for (const auto& row : league->table->participants)
    EXPECT_EQ(row->clubInfo->tripleCrowns, row->userInfo->userId == State().userInfo->userId ? 5 : 0);
  const auto legends = Ask(Handlers::GetLegendsLeaderboard)->entries;
  EXPECT_EQ(legends.front()->userInfo->userId, State().userInfo->userId);
  EXPECT_THAT(world.log.Take(), IsEmpty());
}

// The champions league knows away goals. Who has lost on penalties has lost, whatever his last match ended like.
TEST_F(CompetitionsTest, DecideTiesWithDiceOnlyWhereNothingElseDoes) {
  // Returns two answers: whether penalties were needed, and whether the side that was at home
  // first goes through.
  const auto decide = []<class Tie>(const MatchResult& first, const MatchResult& second, Tie tie) {
    tie.firstMatch = New<Match>({.matchId = "1", .result = New<MatchResult>(first)});
    tie.secondMatch = New<Match>({.matchId = "2", .result = New<MatchResult>(second)});
    Decide(tie);
    return std::tuple(tie.secondMatch->result->penaltiesHome > 0, FirstSideWins(tie));
  };
  const MatchResult lost = {.goalsHome = 1, .goalsAway = 0}, drawn = {.goalsHome = 2, .goalsAway = 2};
  // The sides swap grounds for the second match. Here both have two goals in all, but only the
  // second side has scored away, so it wins. In the next line it is 3 to 3, with two away goals
  // against one for the first side.
  EXPECT_EQ(decide({.goalsHome = 2, .goalsAway = 1}, lost, ChampionsLeagueKnockoutTie()), std::tuple(false, false));
  EXPECT_EQ(decide({.goalsHome = 1, .goalsAway = 1}, drawn, ChampionsLeagueKnockoutTie()), std::tuple(false, true));
  // The same results as in the first case, but the cup doesn't count away goals, so penalties must
  // decide. The next tie is level in away goals too.
  EXPECT_TRUE(std::get<0>(decide({.goalsHome = 2, .goalsAway = 1}, lost, CupTie())));
  EXPECT_TRUE(std::get<0>(decide({.goalsHome = 2, .goalsAway = 2}, drawn, ChampionsLeagueKnockoutTie())));

  // The home side wins the match 2 to 1 and loses the penalties 3 to 4. The penalties count for
  // both points of view.
  const MatchResult wonButOut = {.goalsHome = 2, .goalsAway = 1, .penaltiesHome = 3, .penaltiesAway = 4};
  EXPECT_EQ(EndingOf(wonButOut, true), Ending::Lost);
  EXPECT_EQ(EndingOf(wonButOut, false), Ending::Won);
}

// Flames promise that one of the eleven is better this season, in tables and ties alike.
TEST_F(CompetitionsTest, SetNoClubOnFireWithoutAReason) {
  int32_t burning = 0, others = 0;
  const auto check = [&](const std::shared_ptr<UserInfo>& club, bool isBuffed) {
    if (club->userId == me.loginId) return;  // his game knows better
    const auto squad = Ask(Handlers::GetUserSquadInfo, {.userId = club->userId})->userSquadInfo->squadInfo;
    // Only the eleven on the pitch count. A better player on the bench is no reason for flames.
    const bool isTrue = std::ranges::any_of(squad->allPlayers, [&](const auto& player) {
      return std::ranges::count(squad->currentLineup->playersOnPitch, player->playerId) &&
             !player->modifierData.empty();
    });
    ASSERT_EQ(isBuffed, isTrue) << club->name;
    ++(isBuffed ? burning : others);
  };
  const auto checkTies = [&](const auto& round) {
    for (const auto& tie : round->ties)
      for (const auto& side : {tie->firstMatch->home, tie->firstMatch->away}) check(side->userInfo, side->buffed);
  };
  for (int season = 0; season < 2; ++season) {
    for (const auto& row : Me().league->table->participants) check(row->userInfo, row->hasBuffedPlayers);
    checkTies(Me().cup->rounds.front());
    for (int day = 0; day < 7; ++day) {
      // By the fourth day of the second season the groups are over and the knockout ties exist.
      // The first season has no champions league.
      if (season > 0 && day == 3) checkTies(Me().championsLeague->knockoutRounds.front());
      Ask(Handlers::WinMatchesInLeagueRound);
      Ask(Handlers::ProcessSeasonDay);
    }
  }
  // Both kinds must have turned up often enough, or a world without any flames would pass as well.
  EXPECT_GT(burning, 10);
  EXPECT_GT(others, 10);
}

TEST_F(CompetitionsTest, PayForAMatchThatBeganOnce) {
  const std::string matchId = Me().league->nextMatch->matchId;
  const int64_t money = State().wallet->softCurrency;
  // A result for a match that was never started is answered, but it pays nothing and leaves the
  // match to be played.
  EXPECT_THAT(Finish(matchId, 3, 0)->gainedRewards, testing::IsNull()) << "it never began";
  EXPECT_EQ(State().wallet->softCurrency, money);
  EXPECT_EQ(Me().league->nextMatch->matchId, matchId);

  Ask(Handlers::StartLeagueMatch, {.matchId = matchId});
  const auto first = Finish(matchId, 3, 0);
  EXPECT_GT(first->wallet->softCurrency, money);
  EXPECT_EQ(first->matchesStats->matchesWon, State().allMatchesStats->leagueMatches->matchesWon);
  for (int i = 0; i < 2; ++i) {
    // The repetition even claims a higher win. The first result stands, and the answer shows the
    // old reward and the same counts.
    const auto again = Finish(matchId, 9, 0);
    EXPECT_EQ(again->wallet->softCurrency, first->wallet->softCurrency);
    EXPECT_EQ(again->gainedRewards->contents.size(), first->gainedRewards->contents.size());
    EXPECT_EQ(again->matchesStats->matchesPlayed, first->matchesStats->matchesPlayed);
  }
  EXPECT_FALSE(Ask(Handlers::StartLeagueMatch, {.matchId = matchId})) << "it is over";
}

TEST_F(CompetitionsTest, TakeTheResultOfAGameThatWasWithoutConnection) {
  LogInBy("first");
  const std::string won = Me().league->nextMatch->matchId;
  Ask(Handlers::StartLeagueMatch, {.matchId = won});
  // Fourteen minutes in which the game runs, one less than it would wait for a match whose round
  // is over.
  for (int minute = 0; minute < 14; ++minute) Pass(60'000);
  // Moves the clock without a Tick, so the game learns of the 50 hours only at the next login.
  // That login belongs to the same session, so the match is still his.
  world.host.Clock().Advance({50 * Hour * base::TicksPerMillisecond});
  LogInBy("first.2");
  const auto finished = Finish(won, 1, 0);
  EXPECT_TRUE(finished->gainedRewards);
  EXPECT_FALSE(finished->league->recap) << "he is told when he looks at the league, and once";
  EXPECT_EQ(Me().league->previousMatch->result->goalsHome, 1);
  game.Tick(Now());
  // A little more than 50 hours have passed, which is more than two rounds of 24. They could end
  // only after the result had come.
  EXPECT_EQ(Me().league->currentRoundIndex, 2) << "then the season goes on";

  const std::string left = Me().league->nextMatch->matchId;
  Ask(Handlers::StartLeagueMatch, {.matchId = left});
  // The round is over by now, but a single Tick counts as one step and not as a day of waiting.
  // Fifteen Ticks of a minute each then use up the patience.
  Pass(24 * Hour);
  EXPECT_EQ(Me().league->currentRoundIndex, 2) << "while the device slept, so did the match";
  for (int minute = 0; minute < 15; ++minute) Pass(60'000);
  EXPECT_EQ(Me().league->currentRoundIndex, 3) << "nobody waits for ever";
  EXPECT_FALSE(Finish(left, 5, 0)->gainedRewards);
  const auto missed = Ask(Handlers::GetLeague)->league->recap->missedHomeMatches;
  const auto match = std::ranges::find(missed, left, &Match::matchId);
  ASSERT_NE(match, missed.end());
  // A home match that he didn't finish is lost 0 to 3.
  EXPECT_EQ((*match)->result->goalsAway, 3);
}

TEST_F(CompetitionsTest, WaitForAMatchFromTheEndOfItsRoundOn) {
  LogInBy("first");
  // Twenty minutes of the round are left when he starts, and thirty pass. Only the ten after the
  // end count as waiting. Counted from the kick-off, the match would already be lost.
  Pass(24 * Hour - 20 * 60'000);
  const std::string matchId = Me().league->nextMatch->matchId;
  Ask(Handlers::StartLeagueMatch, {.matchId = matchId});
  for (int minute = 0; minute < 30; ++minute) Pass(60'000);
  EXPECT_EQ(Me().league->currentRoundIndex, 0);
  EXPECT_TRUE(Finish(matchId, 1, 0)->gainedRewards);
}

// After a lost connection the game tells them again.
TEST_F(CompetitionsTest, CountEachGoalOnce) {
  // Returns by how much the goals currency grew. A goal is known by its minute within the match,
  // so 12 counts once and adds nothing when it is told again.
  const auto score = [this](int32_t minute) {
    const int64_t before = State().wallet->goalsCurrency;
    Ask(Handlers::GoalAction, {.minute = minute});
    return State().wallet->goalsCurrency - before;
  };
  const std::string first = Ask(Handlers::StartStadiumMatch)->matchId;
  EXPECT_EQ(score(12), 1);
  EXPECT_EQ(score(40), 1);
  EXPECT_EQ(score(12), 0);
  Ask(Handlers::FinishMatch, {.matchId = first});
  // The goals are still remembered after the final whistle. Only the start of the next match
  // forgets them, and then minute 12 counts again.
  EXPECT_EQ(score(40), 0);
  Ask(Handlers::StartStadiumMatch);
  EXPECT_EQ(score(12), 1);
  for (int i = 0; i < 2; ++i) EXPECT_EQ(score(0), 1) << "developers' goals belong to no match";
}

// Or whoever is losing could begin again.
TEST_F(CompetitionsTest, LoseAMatchThatEndsWithTheGame) {
  // He wouldn't have a champions league in his first season, and this test needs a match in all
  // three.
  Ask(Handlers::CreateChampionsLeague);
  LogInBy("first");

  // Each competition tells him in its own way.
  const std::string left = Me().league->nextMatch->matchId;
  Ask(Handlers::StartLeagueMatch, {.matchId = left});
  // A new session while the match is running: the game was started again, so the match counts as
  // lost and its result comes too late.
  LogInBy("second");
  EXPECT_FALSE(Finish(left, 5, 0)->gainedRewards);
  const auto league = Ask(Handlers::GetLeague)->league;
  EXPECT_NE(league->nextMatch->matchId, left);
  std::vector<std::shared_ptr<Match>> missed = {base::Deref(league->recap).missedHomeMatches.at(0)};

  Ask(Handlers::StartCupMatch, {.matchId = Me().cup->nextMatch->matchId});
  LogInBy("third");
  missed.push_back(Ask(Handlers::GetCup)->cup->recap->roundRecaps.at(0)->matches.at(0));

  Ask(Handlers::StartChampionsLeagueMatch, {.matchId = Me().championsLeague->nextMatch->matchId, .forceStart = true});
  LogInBy("fourth");
  missed.push_back(Ask(Handlers::GetChampionsLeague)->championsLeague->recap->roundRecaps.at(0)->matches.at(0));

  for (const auto& match : missed) {
    // He may be at home or away in cup and champions league, so 0 to 3 is read from his side.
    const bool isHome = match->home->userInfo->userId == State().userInfo->userId;
    EXPECT_EQ(std::pair(match->result->goalsHome, match->result->goalsAway),
              isHome ? std::pair(0, 3) : std::pair(3, 0));
  }
}

// The game ended, or its popup closed, before the user had anything of it.
TEST_F(CompetitionsTest, GiveBackAMatchThatIsCalledOff) {
  const std::string matchId = Me().league->nextMatch->matchId;
  Ask(Handlers::StartLeagueMatch, {.matchId = matchId});
  // A request without any result calls the match off. That differs from a result of 0 to 0, which
  // is a real match and is paid for at the end of this test.
  EXPECT_EQ(Ask(Handlers::FinishLeagueMatch, {.matchId = matchId})->matchId, matchId);
  // A new session would cost him a running match. This one is no longer running, so it is neither
  // lost nor counted.
  LogInBy("another");
  EXPECT_EQ(Me().league->nextMatch->matchId, matchId);
  EXPECT_EQ(State().allMatchesStats->leagueMatches->matchesPlayed, 0);
  Ask(Handlers::StartLeagueMatch, {.matchId = matchId});
  EXPECT_TRUE(Finish(matchId, 0, 0)->gainedRewards) << "without goals it is a match all the same";
}

// A device that was without a connection brings it. The season has waited for that, but not for whoever plays on and
// on.
TEST_F(CompetitionsTest, TakeTheResultOfAFinalAfterTheEndOfItsSeason) {
  for (const bool isInTime : {true, false}) {
    SCOPED_TRACE(isInTime);
    Ask(Handlers::CreateChampionsLeague);
    // Six days are won, so on the seventh only the final is left.
    for (int day = 0; day < 6; ++day) {
      Ask(Handlers::WinMatchesInChampionsLeagueRound);
      Ask(Handlers::ProcessSeasonDay);
    }
    LogInBy("first");
    // Held by a pointer of its own, because the season that owns the match is replaced further
    // down.
    const auto match = Me().championsLeague->nextMatch;
    const int32_t season = Me().season.number, titles = Me().season.championsLeagues;
    const bool isHome = match->home->userInfo->userId == me.loginId;
    const auto finish = [&] {
      return Ask(Handlers::FinishChampionsLeagueMatch,
                 {.matchId = match->matchId,
                  .result = New<MatchResult>(
                      {.goalsHome = 1, .goalsAway = 1, .penaltiesHome = 4 + isHome, .penaltiesAway = 5 - isHome})});
    };
    Ask(Handlers::StartChampionsLeagueMatch, {.matchId = match->matchId, .forceStart = true});
    // Longer than what is left of the season, but without a Tick. The login that follows continues
    // the session, so the final is still waiting.
    world.host.Clock().Advance({8 * 24 * Hour * base::TicksPerMillisecond});
    LogInBy("first.2");
    // Sixteen running minutes are more than the game waits. In this case the final is given to the
    // other club before the result arrives.
    for (int minute = 0; minute < 16 && !isInTime; ++minute) Pass(60'000);
    const auto first = finish();
    EXPECT_EQ(first->gainedRewards != nullptr, isInTime);
    game.Tick(Now());

    EXPECT_EQ(Me().season.number, season + 1);
    // A bool counts as 1 or 0 here: one more title if the result came in time, none otherwise.
    EXPECT_EQ(Me().season.championsLeagues, titles + isInTime);
    const auto& final = base::Deref(Me().championsLeague->previousSeasonResult->tie->firstMatch->result);
    EXPECT_EQ(std::pair(final.goalsHome, final.goalsAway), isInTime ? std::pair(1, 1)
                                                           : isHome ? std::pair(0, 3)
                                                                    : std::pair(3, 0));
    const int64_t money = State().wallet->softCurrency;
    // The season of this match has ended, yet the repeated request must get the same kind of
    // answer without being paid or counted again.
    const auto again = finish();  // the answer was lost
    EXPECT_EQ(again->gainedRewards != nullptr, isInTime);
    EXPECT_EQ(State().wallet->softCurrency, money);
    EXPECT_EQ(again->matchesStats->matchesPlayed, first->matchesStats->matchesPlayed);
  }
  EXPECT_THAT(world.log.Take(), IsEmpty());
}

// Otherwise it would win everything without being played.
TEST_F(CompetitionsTest, KeepUpWithAClubThatOutgrowsTheHighestDivision) {
  const struct {
    int32_t division, own, rivals;
  } cases[] = {{5, 95, 95}, {5, 60, 78}, {4, 95, 71}, {5, 100, 98}};  // nobody is better than 100
  for (const auto& [division, own, rivals] : cases) {
    Ask(Handlers::SetOvrForLineup, {.ovr = own});
    // A buff could raise the user's rating above the one just set, and the rivals' with it.
    State().seasonInformation->currentBuff = nullptr;
    BeginLeague(Me(), world::Divisions().at(size_t(division - 1)), Now());
    int32_t sum = 0;
    for (const auto& row : Me().league->table->participants) {
      if (row->userInfo->userId != me.loginId) sum += row->ovr;
      EXPECT_LE(row->ovr, 100);
    }
    // Seventeen rivals without the user. Their ratings scatter, so the average may be off by up to
    // 2.
    EXPECT_NEAR(sum / 17, rivals, 2) << "division " << division << " with " << own;
  }
}

TEST_F(CompetitionsTest, RateAClubAlikeWhereverItIsMet) {
  for (int day = 0; day < 7; ++day) {  // into a season with a champions league
    Ask(Handlers::WinMatchesInLeagueRound);
    Ask(Handlers::ProcessSeasonDay);
  }
  // Collects every rating that is shown for a club. As the sets keep equal numbers once, each must
  // end with one entry.
  std::map<int64_t, std::set<int32_t>> ratings;
  for (const auto& row : Me().league->table->participants) ratings[row->userInfo->userId].insert(row->ovr);
  for (const auto& tie : Me().cup->rounds.front()->ties)
    for (const auto& side : {tie->firstMatch->home, tie->firstMatch->away})
      ratings[side->userInfo->userId].insert(side->ovr);
  ASSERT_FALSE(Me().championsLeague->groups.empty());
  for (const auto& group : Me().championsLeague->groups)
    for (const auto& row : group->table->participants) ratings[row->userInfo->userId].insert(row->ovr);
  const auto leaderboards = Ask(Handlers::GetLeaderboards);
  for (const auto& club : leaderboards->global)
    if (ratings.contains(club->user->userId)) ratings[club->user->userId].insert(club->ovr);
  for (const auto& [club, all] : ratings) EXPECT_EQ(all.size(), 1u) << club;
}

TEST_F(CompetitionsTest, GiveWhatTheUserHasReachedInHisTasksAlthoughHeForgotToClaimIt) {
  Ask(Handlers::FillProgressForAllQuests);
  const auto& quests = *State().quests;
  const auto& cards = State().trainingData->modelData->trainingXpCards;
  const auto possessions = [&] { return std::tuple(State().wallet->hardCurrency, State().wallet->softCurrency); };
  const size_t cardsBefore = cards.size();
  const auto before = possessions();
  // Looks for a task that pays soft currency, so that its claim can be seen in the wallet and a
  // second payment would be noticed too.
  const auto paid = std::ranges::find_if(quests.daily->entries, [](const auto& entry) {
    const auto& wallet = entry->reward->reward->contents.at(0)->wallet;
    return wallet && wallet->softCurrency > 0;
  });
  ASSERT_NE(paid, quests.daily->entries.end());
  const std::string claimed = (*paid)->id;
  Ask(Handlers::ClaimQuest, {.id = claimed});
  const auto afterClaim = possessions();
  EXPECT_GT(afterClaim, before);
  // A copy, since the next day puts new milestones into the same quests.
  const auto milestones = quests.daily->milestones;
  Pass(24 * Hour);
  EXPECT_NE(quests.daily->entries.at(0)->id, claimed);
  EXPECT_EQ(cards.size(), cardsBefore + 1);
  int64_t tokens = 0;
  for (const auto& milestone : milestones) tokens += milestone->reward->contents.at(0)->wallet->hardCurrency;
  // All milestones were reached and none was claimed, so the day's end pays their tokens in full.
  EXPECT_EQ(State().wallet->hardCurrency, std::get<0>(afterClaim) + tokens);
  EXPECT_EQ(State().wallet->softCurrency, std::get<1>(afterClaim)) << "what he has claimed he has once";
}

TEST_F(CompetitionsTest, PlanTheHighlightsOfEachMatch) {
  const auto stadium = Ask(Handlers::StartStadiumMatch);
  const auto league = Ask(Handlers::StartLeagueMatch, {.matchId = Me().league->nextMatch->matchId});
  EXPECT_EQ(stadium->nextMatchIndex, State().allMatchesStats->stadiumMatches->matchesPlayed);
  for (const auto& plan : {stadium->scenarios, league->scenarios}) {
    const auto& highlights = base::Deref(plan).scenarios;
    ASSERT_EQ(highlights.size(), 8u);
    std::set<std::string> ids;
    for (size_t i = 0; i < highlights.size(); ++i) {
      ids.insert(highlights[i]->id);
      // The first highlight has none before it, so the comparison starts with the second. Equal
      // minutes aren't allowed.
      EXPECT_TRUE(i == 0 || highlights[i]->minute > highlights[i - 1]->minute);
      EXPECT_EQ(highlights[i]->data->attackingTeamData->positions.size(), 11u);
    }
    EXPECT_EQ(ids.size(), 8u);
    // The two sides are about equal here, so each attacks in four of the eight.
    EXPECT_EQ(std::ranges::count(highlights, true, [](const auto& h) { return h->isHomeAttacking; }), 4);
  }
}

TEST_F(CompetitionsTest, RateTheUserAsHeIsNow) {
  for (const auto& player : State().squadData->allPlayers) player->stats->currentOVR = 90;
  // The rating in the competitions is a copy of what the squad says. A Tick brings it up to date,
  // even in the last round.
  game.Tick(Now());
  const auto mine = [this](const Match& match) {
    return match.home->userInfo->userId == State().userInfo->userId ? match.home->ovr : match.away->ovr;
  };
  EXPECT_EQ(mine(*Me().league->nextMatch), 90);
  EXPECT_EQ(mine(*Me().cup->nextMatch), 90);
  EXPECT_EQ(mine(*Me().league->rounds.back()->match.back()), 90);
}

TEST_F(CompetitionsTest, GiveAMuchStrongerTeamMoreAttacks) {
  // The opponent is set to 50. A team of 10 gets two of the eight attacks, an equal one four, and
  // one of 90 gets six.
  for (const auto& [rating, attacks] : {std::pair(10, 2), {50, 4}, {90, 6}}) {
    for (const auto& player : State().squadData->allPlayers) player->stats->currentOVR = rating;
    game.Tick(Now());
    const auto match = Me().league->nextMatch;
    // Set after the Tick, so that nothing brings the opponent's own rating back before the match
    // starts. The same match is started three times, which is allowed while it isn't finished.
    match->away->ovr = 50;
    const auto plan = Ask(Handlers::StartLeagueMatch, {.matchId = match->matchId})->scenarios;
    EXPECT_EQ(std::ranges::count(plan->scenarios, true, [](const auto& each) { return each->isHomeAttacking; }),
              attacks);
  }
}

TEST_F(CompetitionsTest, SendWeakerClubsToTheFirstFriendlyMatches) {
  constexpr int32_t Mine = 60, Eleven = 11;
  // The number of friendlies played so far is what makes these the first ones.
  State().allMatchesStats->stadiumMatches->matchesPlayed = 0;
  for (const auto& player : State().squadData->allPlayers) player->stats->currentOVR = Mine;
  for (int match = 0; match < 20; ++match) {
    const auto opponent = Ask(Handlers::StartStadiumMatch)->opponent;
    int32_t sum = 0;
    for (const auto& player : opponent->squadInfo->allPlayers | std::views::take(Eleven))
      sum += player->stats->currentOVR;
    // Compares sums instead of averages, so no rounding hides a team that is only just weaker: the
    // eleven must stay below 660.
    EXPECT_LT(sum, Eleven * Mine);
    Pass(Hour);
  }
}

TEST_F(CompetitionsTest, GoOnWithoutTheUserAndTellHim) {
  const auto before = Ask(Handlers::GetLeague)->league;
  // The recap lists only home matches, so those of the first round are counted before it is gone.
  const auto atHome = std::ranges::count_if(before->rounds[0]->match, [&](const auto& match) {
    return match->home->userInfo->userId == State().userInfo->userId;
  });
  heard.clear();
  Pass(5 * Hour);
  EXPECT_THAT(heard, testing::Contains(Handlers::LeagueRoundFinished.code)) << "he isn't the first any more";
  EXPECT_EQ(Ask(Handlers::GetLeague)->league->table->participants.back()->matchesPlayed, 1) << "others play by now";
  heard.clear();
  // Together with the five hours before, this is 25, one more than the first round has.
  Pass(20 * Hour);
  const auto after = Ask(Handlers::GetLeague)->league;
  EXPECT_THAT(heard, testing::IsSupersetOf({Handlers::LeagueRoundFinished.code, Handlers::CupRoundFinished.code,
                                            Handlers::QuestBroadcast.code}));
  EXPECT_EQ(after->currentRoundIndex, 1);
  EXPECT_EQ(after->recap->totalMissedHomeMatches, atHome);
  EXPECT_FALSE(Ask(Handlers::GetLeague)->league->recap) << "he is told once";
  EXPECT_EQ(Ask(Handlers::GetCup)->cup->recap->roundRecaps.at(0)->matches.size(), 2u);

  // A match that he plays keeps its round from ending.
  Pass(23 * Hour - 300'000);
  Ask(Handlers::StartLeagueMatch, {.matchId = Me().league->nextMatch->matchId});
  Pass(600'000);
  EXPECT_EQ(Me().league->currentRoundIndex, 1);
  Finish(Me().league->nextMatch->matchId, 1, 0);
  game.Tick(Now());
  EXPECT_EQ(Me().league->currentRoundIndex, 2);

  // Long enough for more than five seasons, but the game doesn't run through them all. It begins
  // one new season that still lies ahead of the user.
  Pass(40 * 24 * Hour);
  EXPECT_EQ(Me().season.number, 2) << "he finds one new season, not five";
  EXPECT_GT(Me().league->rounds[0]->expiresAt, Now());
}

TEST_F(CompetitionsTest, GiveWhatNobodyClaimedWhenTheNextSeasonEnds) {
  Pass(7 * 24 * Hour);
  ASSERT_TRUE(Me().league->previousLeagueResult);
  // An amount that no ordinary reward would reach, so it can be found again in the wallet.
  Me().league->previousLeagueResult->reward = New<RewardInfo>(
      {.contents = {world::SoftCurrency(70'000'000), world::PackAsPrize(PackInfo::PackType::LeagueWinner, 2)}});
  Ask(Handlers::GiveDoubleCrownReward);
  const int64_t tokens = State().wallet->hardCurrency;
  // The first crowns were never claimed. Giving new ones must pay out the old ones first and not
  // overwrite them.
  Ask(Handlers::GiveDoubleCrownReward);
  EXPECT_EQ(State().wallet->hardCurrency, tokens + world::TokensForTwoCrowns) << "of the first ones";

  const size_t players = State().squadData->allPlayers.size();
  Pass(7 * 24 * Hour);
  EXPECT_GE(State().wallet->softCurrency, 70'000'000);
  // News is handed out once. What was told before is forgotten here, so that the letter about the
  // rewards can be read in any case.
  game.mails.ForgetWhatWasTold(Me().loginId);
  EXPECT_THAT(game.mails.TakeNews(Me().loginId).value_or(""), testing::HasSubstr("name=cash>")) << "he is told";
  EXPECT_GE(State().squadData->allPlayers.size(), players + 2) << "whom the pack holds";
  // The old reward has been paid at the season's end. Claiming now brings the new season's one and
  // not the 70 million again.
  EXPECT_LT(Ask(Handlers::ClaimPreviousLeagueReward)->wallet->softCurrency, 2 * 70'000'000);
}

TEST_F(CompetitionsTest, KeepALetterToTheUserUntilHeHasReadIt) {
  // Saves and lets a second world read the folder. The running one stays as it is, so this can be
  // asked twice.
  const auto afterRestart = [this] {
    game.Save();
    return GameWorld(folder.path).mails.TakeNews(Me().loginId).value_or("");
  };
  game.mails.SendTo(Me().loginId, core::JsonObject({{"title", "Late rewards"}}));
  game.Tick(Now());
  const std::string kept = afterRestart();
  EXPECT_THAT(kept, testing::HasSubstr("Late rewards"));

  // The id is given by the game and known only from the letter. Reading it is a message of its own
  // kind, so it goes to Answer directly.
  const int32_t id = core::JsonMapper::ToObject(kept)[0]["id"].GetInt();
  game.Answer(
      me, {.handlerCode = communication::MessageCode::MAIL_PERFORM_ACTION,
           .payload = Serializer().Serialize(PostmanForwardUserActionRequest({.messageId = id, .action = "read"}))});
  EXPECT_THAT(afterRestart(), testing::Not(testing::HasSubstr("Late rewards")));
}

TEST_F(CompetitionsTest, TellTheUserAtOnceOfTheStarsOfTheNextSeason) {
  // Uses a purchase to learn the star of the current deal, since the answer carries the deals.
  const auto star = [this] {
    return Ask(Handlers::BuySeasonDealStep)->seasonDeal.at(0)->featuredPlayers.at(0)->lastName;
  };
  const std::string before = star();
  Me().league->divisionInfo = world::Divisions().at(3);  // so high that he can't but stay above the first
  heard.clear();
  Pass(7 * 24 * Hour);
  const auto& quests = State().quests;
  EXPECT_THAT(heard, testing::IsSupersetOf({Handlers::SeasonInfoBroadcast.code, Handlers::QuestBroadcast.code}));
  // The weekly quests end together with the season, so both must have begun anew in the same Tick.
  EXPECT_EQ(quests->weekly->expiresAt, Me().league->expiresAt);
  EXPECT_FALSE(Me().league->recap || Me().cup->recap) << "what he missed last season isn't in this one's tables";
  const std::string next = star();
  EXPECT_NE(next, before);
  // The deal, the season and the quest each name a star. All three must have changed to the same
  // one.
  EXPECT_EQ(State().seasonInformation->featuredPlayers->featuredPlayers.at(0)->lastName, next);
  EXPECT_EQ(quests->weekly->featuredPlayerQuestEntry->players.at(0)->lastName, next);

  LogIn({.loginInfo = identity, .forceLogin = true});
  EXPECT_TRUE(State().firstLoginInSeason);
  EXPECT_EQ(star(), next);
  EXPECT_GT(State().packsData->FreePacks.at(0)->packInfo->level, 1) << "packs are as good as his division";

  // Index 4 is the fifth division. What is for sale follows at once and has level 5, while the
  // free packs that he already has stay at level 4.
  Me().league->divisionInfo = world::Divisions().at(4);  // he has risen, and sees it
  const auto claimed = Ask(Handlers::ClaimPreviousLeagueReward);
  EXPECT_EQ(claimed->packOffers.at(1)->content.at(0)->packReward->level, 5);
  EXPECT_EQ(claimed->packsData->FreePacks.at(0)->packInfo->level, 4);
}

TEST_F(CompetitionsTest, WaitForLeagueAndCupToOpen) {
  auto& features = State().userData->UnlockedFeatures;
  // Takes away what the fixture unlocked and begins again, as for a user who hasn't reached any
  // competition yet.
  features.clear();
  BeginFirstSeason(Me(), Now());
  Pass(100 * Hour);
  EXPECT_EQ(Me().league->table->participants.front()->matchesPlayed, 0);
  EXPECT_GT(Me().league->rounds[0]->expiresAt, Now());

  Pass(20 * Hour);
  heard.clear();
  features.push_back(int32_t(NewFeatureType::LeagueFeature));
  game.Tick(Now());
  // The 120 hours before don't count. The round is measured from the moment when the league
  // opened, and the weekly quests move along with it.
  EXPECT_EQ(Me().league->rounds[0]->expiresAt, Now() + 24 * Hour) << "he has the whole first round";
  EXPECT_EQ(State().quests->weekly->expiresAt, Me().league->expiresAt);
  EXPECT_THAT(heard, testing::Contains(Handlers::LeagueRoundFinished.code));
  Pass(25 * Hour);
  EXPECT_TRUE(Me().league->recap);

  EXPECT_FALSE(Me().cup->recap) << "the cup hasn't opened yet";
  EXPECT_EQ(State().cupInformation->cupId, "");
  heard.clear();
  // The cup opens while the league is already running. It starts from here too, so he has a match
  // in it.
  features.push_back(int32_t(NewFeatureType::CupFeature));
  game.Tick(Now());
  EXPECT_NE(State().cupInformation->cupId, "");
  EXPECT_THAT(heard, testing::Contains(Handlers::CupRoundFinished.code));
  EXPECT_TRUE(Me().cup->nextMatch) << "he hasn't been knocked out by matches that he couldn't play";
}

TEST_F(CompetitionsTest, OpenACupByMissedMatchesAndGiveItToNobodyWhoNeverPlayed) {
  // Only the league is open. The fans from a day of missed matches must be enough to open the cup
  // and a stadium, and the letter has to tell him of both.
  State().userData->UnlockedFeatures = {int32_t(NewFeatureType::LeagueFeature)};
  *State().trophyRoadProgress = {.fans = 1'499, .maxFans = 1'499, .claimedMilestones = {0, 150, 500}};
  Ask(Handlers::SetOvrForLineup, {.ovr = 99});  // wins whatever he misses
  BeginFirstSeason(Me(), Now());
  Pass(24 * Hour);
  EXPECT_NE(State().cupInformation->cupId, "");
  ASSERT_EQ(Me().season.unreadLetters.size(), 1u);
  EXPECT_THAT(Me().season.unreadLetters[0], testing::HasSubstr("Harbour Park, Cup, "));

  Pass(6 * 24 * Hour);
  const auto& cup = State().cupInformation->previousCupResult;
  ASSERT_TRUE(cup);
  EXPECT_EQ(cup->roundIndex, 6) << "he has come into the final";
  // With 99 he would win every missed match, the final as well. A cup in which he never played
  // must go to the other side even so.
  EXPECT_FALSE(HasWon(cup->tie, UserOf(Me())));
}

TEST_F(CompetitionsTest, TellEachMatchDayOfTheLeagueButNotDuringAMatch) {
  const auto told = [this] { return std::ranges::count(heard, Handlers::LeagueRoundFinished.code); };
  // A sixth of the round leads just past the next of its five match days.
  const auto passMatchDay = [this] { Pass(24 * Hour / 6); };  // five a round
  game.Tick(Now());
  heard.clear();
  passMatchDay();
  // A second Tick at the same time has nothing new to tell, so the count stays at one.
  game.Tick(Now());
  EXPECT_EQ(told(), 1);

  const std::string match = Ask(Handlers::GetLeague)->league->nextMatch->matchId;
  ASSERT_TRUE(Ask(Handlers::StartLeagueMatch, {.matchId = match})->opponentSquadInfo);
  heard.clear();
  passMatchDay();
  EXPECT_EQ(told(), 0);
  // The news was held back and not dropped: as soon as no match is running, the next Tick brings
  // it.
  Me().season.playedMatch.clear();  // he has left it
  game.Tick(Now());
  EXPECT_EQ(told(), 1);
}

TEST_F(CompetitionsTest, GiveTheFirstFriendliesOfEachDayAPack) {
  // A reference into the live state, so it follows each match without being asked for again.
  const int32_t& left = State().stadiumData->numberOfMatchesWithPackRemaining;
  const auto play = [this](const auto& start, const auto& finish) {
    Ask(finish, {.matchId = Ask(start)->matchId, .matchResult = New<MatchResult>({.goalsHome = 1})});
  };
  const int32_t aDay = left;
  heard.clear();
  play(Handlers::StartTutorialMatch, Handlers::FinishTutorialMatch);
  EXPECT_EQ(left, aDay) << "lessons don't count";
  EXPECT_THAT(heard, testing::Not(testing::Contains(Handlers::QuestBroadcast.code))) << "nor do they for quests";
  // One match more than there are packs. The last one must give none, and the counter must stop at
  // 0 instead of going below it.
  for (int32_t match = 0; match <= aDay; ++match) play(Handlers::StartStadiumMatch, Handlers::FinishMatch);
  EXPECT_EQ(left, 0);
  for (const auto& entry : State().quests->weekly->entries) {
    if (entry->quest->descriptionKey == "Quest_OpenPacks") {
      EXPECT_EQ(entry->quest->currentProgress, aDay);
    }
  }
  Pass(24 * Hour);
  // A new day brings the full number back, not one more.
  EXPECT_EQ(left, aDay);
}

TEST_F(CompetitionsTest, ArrangeChampionsLeagueMatchesWhenTheUserIsThere) {
  heard.clear();
  Ask(Handlers::CreateChampionsLeague);
  const auto& match = Me().championsLeague->nextMatch;
  const int64_t minutes = (match->scheduledTime - Now()) / 60'000;
  EXPECT_TRUE(minutes >= 10 && minutes <= 25) << minutes;
  EXPECT_THAT(heard, testing::Contains(Handlers::ScheduledMatchBroadcast.code));

  // Moves the match far away. A time that lies ahead is a promise, so an hour later it must still
  // be the same.
  const int64_t announced = match->scheduledTime = Now() + 5 * Hour;
  Pass(Hour);
  EXPECT_EQ(match->scheduledTime, announced) << "he has planned his day by it";
  // Later rounds get their times only when they come; until then they have 0.
  for (const auto& later : Me().championsLeague->groups[0]->rounds[1]->match) EXPECT_EQ(later->scheduledTime, 0);

  // Asks without forceStart, unlike the other tests, so the time of the match counts: too early
  // there is no answer.
  const auto start = [&] { return Ask(Handlers::StartChampionsLeagueMatch, {.matchId = match->matchId}) != nullptr; };
  EXPECT_FALSE(start());
  world.host.Clock().Advance({(match->scheduledTime - Now()) * base::TicksPerMillisecond});
  EXPECT_TRUE(start());
  // Pretends that he hasn't started it after all. Two minutes later it counts as missed and gets a
  // later time.
  Me().season.playedMatch.clear();

  const int64_t missed = match->scheduledTime;
  Pass(2 * 60'000);
  EXPECT_GT(match->scheduledTime, missed) << "he has another chance";
}

TEST_F(CompetitionsTest, ArrangeMissedMatchesUpToTheLastMinutesOfTheRound) {
  constexpr int64_t Minute = 60'000;
  Ask(Handlers::CreateChampionsLeague);
  const auto& match = Me().championsLeague->nextMatch;
  const int64_t end = State().championsLeagueInformation->roundExpiresAt;
  // Goes from many minutes to few, because the clock can't go back.
  for (const int64_t left : {26, 20, 11, 5, 2}) {
    // Places the match so that it has been missed by two minutes once only the given number is
    // left in the round.
    match->scheduledTime = end - (left + 2) * Minute;
    Pass(end - left * Minute - Now());
    // A new time must keep more than a minute from now and from the end. With 5 minutes left there
    // is room between the fourth and the last one; with 2 both limits meet, and nothing fits.
    const bool isArranged = match->scheduledTime - Minute > Now() && match->scheduledTime + Minute < end;
    EXPECT_EQ(isArranged, left > 2) << left;
  }
}

TEST_F(CompetitionsTest, GoOnAfterAMatchThatFollowsARestart) {
  // A reference to the pointer itself, so the league gets the copy. The match must then be found
  // by its id, since the round holds another object.
  auto& next = Me().league->nextMatch;
  next = New<Match>(*next);  // as it comes from the disk: no longer the one in its round
  const std::string played = next->matchId;
  Ask(Handlers::StartLeagueMatch, {.matchId = played});
  const auto league = Finish(played, 2, 1)->league;
  EXPECT_NE(league->nextMatch->matchId, played);
  EXPECT_EQ(State().leagueInformation->matchesPlayedInRound, 1);
}

TEST_F(CompetitionsTest, FillLeaderboardsWithTheUser) {
  // A number of fans by which his row can be found again in the list.
  State().trophyRoadProgress->fans = 700;
  const auto fans = Ask(Handlers::GetLeaderboards)->global;
  EXPECT_TRUE(std::ranges::is_sorted(fans, std::greater(), &LeaderboardUserInfo::score));
  // Hides the fixture's me for the rest of this test.
  const auto me = std::ranges::find(fans, 700, &LeaderboardUserInfo::score);
  ASSERT_NE(me, fans.end());
  EXPECT_EQ((*me)->user->userId, State().userInfo->userId);
  // He isn't the first, so there is a row before his. Its place must be exactly one less.
  EXPECT_EQ((*(me - 1))->position + 1, (*me)->position);
  EXPECT_GT(fans.front()->ovr, fans.at(45)->ovr) << "strong clubs have more fans";
  EXPECT_GT(fans.front()->ovr, 85) << "although those whom he meets are as weak as he is";
  // Looks at the top, the middle and further down, since squads are made to fit the rating in the
  // list. The bonus of each modifier belongs to that rating.
  for (size_t place : {0u, 20u, 40u}) {
    const auto profile = Ask(Handlers::GetUserSquadInfo, {.userId = fans.at(place)->user->userId});
    int32_t ratings = 0;
    const auto& players = profile->userSquadInfo->squadInfo->allPlayers;
    for (size_t i = 0; i < 11; ++i) {
      ratings += players.at(i)->stats->currentOVR;
      for (const auto& modifier : players[i]->modifierData) ratings += modifier->Value;
    }
    EXPECT_EQ(ratings / 11, fans[place]->ovr) << "his squad is as good as the list says";
  }

  // Makes his rivals very strong. The head of the world's list must not depend on whom he meets,
  // so the first ten stay the same after a day.
  for (const auto& club : Me().league->table->participants) club->ovr = 95;  // so far he has come
  Pass(24 * Hour);
  const auto later = Ask(Handlers::GetLeaderboards)->global;
  for (size_t place = 0; place < 10; ++place) EXPECT_EQ(later[place]->user->userId, fans[place]->user->userId);
}

}  // namespace
}  // namespace backend
