/*
 * Runs a user's league from its fixtures to the reward for his final place. BeginLeague makes the
 * table, the rounds and the user's matches; PlayMatchDays then plays the days whose hour has come,
 * and EnterLeagueResult takes the result of a single match. EndLeagueRound settles what is left of
 * a round before the next one begins, and LeagueResult reads the final table. They share the
 * account's league and its season's matchDay, and Refresh brings the places and the next match up
 * to date after a change.
 */
#include "backend/game/League.h"

#include <algorithm>

#include "backend/game/Clubs.h"
#include "backend/game/Rounds.h"
#include "wire/messages/Divisions.h"
#include "wire/messages/Quests.h"
#include "wire/messages/Rewards.h"
#include "world/Clubs.h"
#include "world/Competitions.h"
#include "world/Divisions.h"
#include "world/Fixtures.h"
#include "world/Prizes.h"
#include "world/Rewards.h"
#include "world/Tables.h"
#include "world/sample/World.h"

namespace backend {

using namespace Communication;
using world::DaysOfRound;
using world::LeagueSize;
using world::MatchDays;

namespace {

constexpr size_t TopClubs = 5;

// The user sorts as id 0, so he is first as long as the others' ids are positive. The order
// doesn't depend on places, which lets a fixture's index mean the same club all season.
std::vector<Team> InOrder(std::vector<Team> clubs, int64_t userId) {
  std::ranges::sort(clubs, {}, [&](const Team& club) { return club.user->userId == userId ? 0 : club.user->userId; });
  return clubs;
}

// As the fixtures number them: the user's own first, then by their ids.
std::vector<Team> ClubsOf(const Account& account) {
  // The table is sorted by results, so its rows can't be used as the fixtures' numbers directly.
  std::vector<Team> clubs;
  for (const auto& row : account.league->table->participants)
    clubs.push_back({.user = row->userInfo, .club = row->clubInfo, .ovr = row->ovr});
  return InOrder(std::move(clubs), UserOf(account));
}

// The first that the other clubs haven't played yet.
int32_t& NextMatchDay(Account& account) {
  // A negative day means that it isn't known yet; the highest number of matches played by any club
  // then gives it. The result is a reference, so callers that count it up change the account.
  int32_t& day = account.season.matchDay;
  if (day < 0)
    for (const auto& row : account.league->table->participants) day = std::max(day, row->matchesPlayed);
  return day;
}

int64_t HourOf(const LeagueData& league, int32_t day) {
  // Match days divide the round evenly and avoid its ends: with three days in a round they would
  // come after 1/4, 2/4 and 3/4 of its time.
  const int64_t end = league.rounds.at(size_t(day / DaysOfRound))->expiresAt;
  return end - world::RoundTime + (day % DaysOfRound + 1) * world::RoundTime / (DaysOfRound + 1);
}

void ShowPlaces(const LeagueData& league, const Match& match) {
  for (const auto& side : {match.home, match.away})
    side->position = world::PlaceOf(side->userInfo->userId, league.table->participants);
}

// Places, ratings and the next match, as they are after the last result.
void Refresh(Account& account) {
  // The table is sorted first, since the places shown at the matches are read from its order.
  LeagueData& league = *account.league;
  SortTable(league.table->participants);
  league.nextMatch = nullptr;
  if (league.previousMatch) ShowPlaces(league, *league.previousMatch);
  for (const auto& round : league.rounds)
    for (const auto& match : round->match) {
      if (match->result) continue;
      ShowPlaces(league, *match);
      // The first open match from the current round on, provided that the user is at home. His
      // away matches are passed over, as PlayMatchDay plays them without him.
      const bool isNext = !league.nextMatch && round->roundIndex >= league.currentRoundIndex;
      if (isNext && match->home->userInfo->userId == UserOf(account)) league.nextMatch = match;
    }
}

// The match must have its result by now, because the ending is taken from it. A draw raises the
// total but neither the wins nor the losses.
void Miss(Account& account, const std::shared_ptr<Match>& match) {
  auto& recap = account.league->recap;
  if (!recap) recap = New<LeagueRecap>();
  const bool isHome = match->home->userInfo->userId == UserOf(account);
  const Ending ending = EndingFor(UserOf(account), *match);
  (isHome ? recap->missedHomeMatches : recap->missedAwayMatches).push_back(match);
  ++(isHome ? recap->totalMissedHomeMatches : recap->totalMissedAwayMatches);
  ++recap->totalMissedMatches;
  recap->totalMissedWins += ending == Ending::Won;
  recap->totalMissedLosses += ending == Ending::Lost;
  recap->totalFansWon += CountMissedFans(account, ending);
}

void PlayWithoutUser(Account& account, const Match& match, bool isMissed) {
  EnterLeagueResult(account, match.matchId, *Meet(*match.home, *match.away, match.matchId)->result, isMissed);
}

void PlayMatchDay(Account& account, int32_t day, bool isAway) {
  LeagueData& league = *account.league;
  const auto clubs = ClubsOf(account);
  // Each round holds the user's matches in the order of their days, so the remainder is the index
  // within the round.
  const auto users = league.rounds.at(size_t(day / DaysOfRound))->match.at(size_t(day % DaysOfRound));
  // Club 0 is the user; his match is left out here because it is counted through
  // EnterLeagueResult. The other results go into the table alone and aren't kept as matches.
  for (const world::Meeting& meeting : world::Fixtures(LeagueSize))
    if (meeting.day == day && meeting.home != 0 && meeting.away != 0)
      CountResult(league.table->participants,
                  *Meet(*world::Side(clubs[meeting.home]), *world::Side(clubs[meeting.away]), users->matchId));
  // An away match is settled on its day, and goes into the recap if isAway says so. A home match
  // stays open for the user until the round ends.
  if (!users->result && users->home->userInfo->userId != UserOf(account)) PlayWithoutUser(account, *users, isAway);
  Refresh(account);
}

// Places count from 1 here, and a higher number is the better division. The result may lie outside
// the existing divisions; LeagueResult clamps it.
int32_t NextDivision(const DivisionInfo& division, int32_t place) {
  if (place <= division.maxPromotionPosition) return division.division + 1;
  return place >= division.minRelegationPosition ? division.division - 1 : division.division;
}

}  // namespace

void BeginLeague(Account& account, std::shared_ptr<DivisionInfo> division, int64_t start) {
  account.season.matchDay = 0;
  account.league = New<LeagueData>({.table = New<LeagueTable>(),
                                    .expiresAt = start + world::RoundsOfASeason * world::RoundTime,
                                    .divisionInfo = std::move(division)});
  LeagueData& league = *account.league;
  const int32_t season = account.season.number;
  const int32_t level = league.divisionInfo->division;
  league.leagueId = "league-" + std::to_string(level) + '-' + std::to_string(season);  // the game shows the season
  league.leagueRules = world::RulesOf(level);

  auto clubs = RivalsOfSeason(account, LeagueSize - 1, level, 10 * season + level);
  clubs.push_back(OwnClub(account));
  clubs = InOrder(std::move(clubs), UserOf(account));
  league.table->participants = world::Table<LeagueParticipant>(clubs, {});
  // Rounds have to exist before the matches, as HourOf reads their expiresAt.
  for (int32_t round = 0; round < world::RoundsOfASeason; ++round)
    league.rounds.push_back(
        New<LeagueRound>({.roundIndex = round, .expiresAt = start + (round + 1) * world::RoundTime}));
  for (const world::Meeting& meeting : world::Fixtures(LeagueSize))
    if (meeting.home == 0 || meeting.away == 0)  // others' matches are nobody's business
      league.rounds[size_t(meeting.day / DaysOfRound)]->match.push_back(
          New<Match>({.matchId = "league-" + std::to_string(season) + '-' + std::to_string(meeting.day + 1),
                      .home = world::Side(clubs[meeting.home]),
                      .away = world::Side(clubs[meeting.away]),
                      .scheduledTime = HourOf(league, meeting.day)}));
  Refresh(account);
}

void PlayMatchDays(Account& account, int64_t now, bool isAway) {
  // A reference into the account: each day played is counted there, so the next call goes on after
  // it. Several days that have passed since the last call are played one by one.
  int32_t& day = NextMatchDay(account);
  for (; day < MatchDays && HourOf(*account.league, day) <= now; ++day) PlayMatchDay(account, day, isAway);
}

// By its id: the next match of an account from the disk is a copy of the one in its round.
void EnterLeagueResult(Account& account, const std::string& matchId, const MatchResult& result, bool isMissed) {
  // An id that no round has changes no result. Nothing here looks for an earlier result, so the
  // caller must not enter a match twice, or the table would count it twice.
  for (const auto& round : account.league->rounds) {
    const auto match = std::ranges::find(round->match, matchId, &Match::matchId);
    if (match == round->match.end()) continue;
    (*match)->result = New<MatchResult>(result);
    // Counted after the result is set, since CountResult gets nothing but the match.
    CountResult(account.league->table->participants, **match);
    account.league->previousMatch = New<Match>(**match);
    if (isMissed) Miss(account, *match);
  }
  Refresh(account);
}

void EndLeagueRound(Account& account) {
  LeagueData& league = *account.league;
  // The first day of the next round, or the end of the season after the last round.
  const int32_t nextRound = std::min((league.currentRoundIndex + 1) * DaysOfRound, MatchDays);
  for (int32_t& day = NextMatchDay(account); day < nextRound; ++day) PlayMatchDay(account, day, true);
  // What is still open after the match days are the matches that waited for the user, such as
  // those at home; they are played without him and count as missed.
  for (const auto& match : league.rounds.at(size_t(league.currentRoundIndex))->match)
    if (!match->result) PlayWithoutUser(account, *match, true);
  // Before Refresh, which looks for the next match from this round on.
  ++league.currentRoundIndex;
  Refresh(account);
}

std::shared_ptr<PreviousLeagueResult> LeagueResult(const Account& account) {
  const LeagueData& league = *account.league;
  const auto& table = league.table->participants;
  // Counts from 0, while divisions and reward ranks count from 1, hence the position + 1 below.
  const int32_t position = world::PlaceOf(UserOf(account), table);
  const auto divisions = world::Divisions();
  // The clamp keeps the user in division 1 if he would be relegated from it, and in the highest if
  // he would be promoted from there.
  const int32_t next = std::clamp(NextDivision(*league.divisionInfo, position + 1), 1, int32_t(divisions.size()));
  const auto result = New<PreviousLeagueResult>({.currentDivision = divisions[size_t(next - 1)],
                                                 .previousDivision = league.divisionInfo,
                                                 .previousPosition = position,
                                                 .usersRecord = table.at(size_t(position)),
                                                 .topParticipants = {table.begin(), table.begin() + TopClubs},
                                                 .reward = New<RewardInfo>(),
                                                 .leagueRules = league.leagueRules});
  for (const auto& reward : league.leagueRules->leagueRankReward)
    if (reward->rank == position + 1) result->reward->contents.push_back(reward->reward);
  const float multiplier = league.divisionInfo->bonusMultiplier;
  // The winner gets LeagueSize shares of MoneyForPlace and the last club one, times the bonus of
  // the division just played, not of the next.
  const auto money = int64_t(float(world::MoneyForPlace * (LeagueSize - position)) * multiplier);
  result->reward->contents.push_back(world::SoftCurrency(money));
  return result;
}

}  // namespace backend
