/*
 * Runs the user's champions league from the drawing of the groups to the reward.
 * BeginChampionsLeague lays out a whole season, EnterChampionsLeagueResult takes single results,
 * and EndChampionsLeagueRound plays what is still open and moves currentRound on. They share the
 * record in account.championsLeague, whose nextMatch is worked out anew after each of these steps
 * for a user who takes part. Whoever doesn't has neither groups nor ties, just times and a counter
 * of rounds. ChampionsLeagueResult has to be asked before the next season replaces the record.
 */
#include "backend/game/ChampionsLeague.h"

#include "backend/game/Clubs.h"
#include "backend/game/Rounds.h"
#include "wire/messages/Divisions.h"
#include "world/Clubs.h"
#include "world/Competitions.h"
#include "world/Dice.h"
#include "world/Fixtures.h"
#include "world/Tables.h"
#include "world/Ties.h"
#include "world/sample/World.h"

namespace backend {

using namespace Communication;

namespace {

using world::ClubsOfGroup;
using world::GroupRounds;
using world::Groups;

bool IsTakingPart(const Account& account) { return !account.championsLeague->championsLeagueId.empty(); }

std::shared_ptr<ChampionsLeagueGroup> MakeGroup(const std::string& id, std::span<const Team> clubs, int64_t start) {
  const auto group = New<ChampionsLeagueGroup>(
      {.table = New<ChampionsLeagueGroupTable>({.participants = world::Table<ChampionsLeagueParticipant>(clubs, {})})});
  for (int32_t round = 0; round < GroupRounds; ++round)
    group->rounds.push_back(
        New<ChampionsLeagueGroupRound>({.roundIndex = round, .expiresAt = start + (round + 1) * world::RoundTime}));
  for (const world::Meeting& meeting : world::Fixtures(int32_t(clubs.size()))) {
    // Breaking off here relies on Fixtures giving the meetings in the order of their days.
    if (meeting.day >= GroupRounds) break;  // there are no return matches
    auto& round = *group->rounds[size_t(meeting.day)];
    round.match.push_back(New<Match>({
        .matchId = id + '-' + std::to_string(meeting.day + 1) + '-' + std::to_string(round.match.size() + 1),
        .home = world::Side(clubs[meeting.home]),
        .away = world::Side(clubs[meeting.away]),
    }));
  }
  return group;
}

// The first two of each group go on: the winner of one meets the second of its neighbour.
std::vector<std::shared_ptr<MatchParticipant>> Qualified(const ChampionsLeagueData& league) {
  // Neighbours in the list are opponents: winner of group 0, second of 1, winner of 1, second of
  // 0. group ^ 1 swaps 0 with 1 and 2 with 3, so the number of groups must be even. The tables
  // must be sorted and final by now.
  std::vector<std::shared_ptr<MatchParticipant>> qualified;
  const auto& groups = league.groups;
  for (size_t group = 0; group < groups.size(); ++group)
    for (const auto& row : {groups[group]->table->participants[0], groups[group ^ 1]->table->participants[1]})
      qualified.push_back(world::Side(
          {.user = row->userInfo, .club = row->clubInfo, .ovr = row->ovr, .isBuffed = row->hasBuffedPlayers}));
  return qualified;
}

void Miss(Account& account, const std::shared_ptr<Match>& match) {
  TellMissed(account, account.championsLeague->recap, account.championsLeague->currentRound, match);
}

void PlayGroupRound(Account& account) {
  const ChampionsLeagueData& league = *account.championsLeague;
  for (const auto& group : league.groups) {
    for (const auto& match : group->rounds.at(size_t(league.currentRound))->match) {
      // Its points were counted when the result was entered; going on would count them twice.
      if (match->result) continue;
      match->result = Meet(*match->home, *match->away, match->matchId)->result;
      CountResult(group->table->participants, *match);
      if (TakesPart(*match, UserOf(account))) Miss(account, match);
    }
    SortTable(group->table->participants);
  }
}

// Looks at the current round alone, so it is null once the user has played there, until the round
// ends. The user must take part: otherwise there are no knockout rounds, and at() would throw when
// the group rounds are over.
std::shared_ptr<Match> NextMatch(const Account& account) {
  const ChampionsLeagueData& league = *account.championsLeague;
  if (league.currentRound >= world::RoundsOfASeason) return nullptr;
  if (league.currentRound >= GroupRounds)
    return OpenMatch(league.knockoutRounds.at(size_t(league.currentRound - GroupRounds))->ties, UserOf(account));
  for (const auto& group : league.groups)
    for (const auto& match : group->rounds[size_t(league.currentRound)]->match)
      if (!match->result && TakesPart(*match, UserOf(account))) return match;
  return nullptr;
}

// 0 where it could only end with the round. In the round's last minutes there is no full quarter of an hour to wait
// for, so the last chance is as late as it can be.
int64_t NextKickOff(int64_t now, int64_t roundEnd) {
  using namespace world;
  // The first full step that is later than now + EarliestAppointment. With 10 minutes and steps of
  // 15, 12:00 gives 12:15, but 12:05 gives 12:30, as 12:15 itself isn't later.
  const int64_t usual = ((now + EarliestAppointment) / AppointmentStep + 1) * AppointmentStep;
  if (usual + StartWindow < roundEnd) return usual;
  // The last full minute whose StartWindow closes before the round does. With a window of one
  // minute and an end at 13:00 that is 12:58, and it is given as long as now is before 12:57, when
  // its window opens.
  const int64_t last = (roundEnd - StartWindow - 1) / Minute * Minute;
  return last - StartWindow > now ? last : 0;
}

}  // namespace

void BeginChampionsLeague(Account& account, std::shared_ptr<DivisionInfo> division, int64_t start, bool isQualified) {
  account.championsLeague = New<ChampionsLeagueData>(
      {.expiresAt = start + world::RoundsOfASeason * world::RoundTime, .divisionInfo = division});
  if (!isQualified) return;
  ChampionsLeagueData& league = *account.championsLeague;
  const int32_t season = account.season.number;
  league.championsLeagueId = "champions-league-" + std::to_string(season);

  // One place is left for the user's club. The groups are cut from this list by subspan, which
  // needs it full, and BestOfSeason returns fewer clubs if the world hasn't enough.
  auto clubs = BestOfSeason(account, Groups * ClubsOfGroup - 1, division->division, 1'000'000 + season);
  // The die has one side more than there are clubs, as the user's may also come last. Season and
  // user fix the throw, so the same season gives him the same place.
  clubs.insert(clubs.begin() + world::Dice(int32_t(clubs.size()) + 1, season, UserOf(account)), OwnClub(account));
  for (size_t group = 0; group < Groups; ++group)
    league.groups.push_back(MakeGroup(league.championsLeagueId + "-group-" + std::to_string(group + 1),
                                      std::span(clubs).subspan(group * ClubsOfGroup, ClubsOfGroup), start));
  for (int32_t round = GroupRounds; round < world::RoundsOfASeason; ++round) {
    // Two clubs of each group go on, so the first knockout round has as many ties as there were
    // groups, and each later one half as many: 8, 4, 2, 1 for eight groups.
    const size_t ties = Groups >> (round - GroupRounds);
    league.knockoutRounds.push_back(
        New<ChampionsLeagueKnockoutRound>({.ties = FutureTies<ChampionsLeagueKnockoutTie>(
                                               league.championsLeagueId + '-' + std::to_string(round + 1), ties),
                                           .roundIndex = round,
                                           .expiresAt = start + (round + 1) * world::RoundTime}));
  }
  league.nextMatch = NextMatch(account);
}

void EnterChampionsLeagueResult(Account& account, const std::string& matchId, const MatchResult& result,
                                bool isMissed) {
  ChampionsLeagueData& league = *account.championsLeague;
  // Taken before the result is entered, since afterwards NextMatch passes over this match and Miss
  // would tell of another or of none.
  const auto users = NextMatch(account);
  if (league.currentRound >= GroupRounds) {
    const auto round = size_t(league.currentRound - GroupRounds);
    const auto& ties = league.knockoutRounds.at(round)->ties;
    EnterResult(ties, matchId, result);
    if (round + 1 < league.knockoutRounds.size()) PlaceWinners(ties, league.knockoutRounds[round + 1]->ties);
  } else {
    for (const auto& group : league.groups)
      for (const auto& match : group->rounds.at(size_t(league.currentRound))->match) {
        if (match->matchId != matchId || match->result) continue;
        match->result = New<MatchResult>(result);
        CountResult(group->table->participants, *match);
        SortTable(group->table->participants);
      }
  }
  if (isMissed) Miss(account, users);
  league.nextMatch = NextMatch(account);
}

void EndChampionsLeagueRound(Account& account) {
  ChampionsLeagueData& league = *account.championsLeague;
  // Rounds are counted here too, because EndSeason waits until this counter has reached the end of
  // the season.
  if (!IsTakingPart(account)) return void(++league.currentRound);
  std::vector<std::shared_ptr<MatchParticipant>> winners;
  if (league.currentRound < GroupRounds) {
    PlayGroupRound(account);
    if (league.currentRound + 1 == GroupRounds) winners = Qualified(league);
  } else {
    const auto miss = [&](const std::shared_ptr<Match>& match) { Miss(account, match); };
    winners = PlayOut(league.knockoutRounds.at(size_t(league.currentRound - GroupRounds))->ties, UserOf(account), miss);
  }
  ++league.currentRound;
  // By now currentRound is the round to come. After the last group round its ties are filled from
  // the tables, later with the winners of the round before, and after the final there is nothing
  // to draw.
  if (league.currentRound >= GroupRounds && league.currentRound < world::RoundsOfASeason) {
    league.currentPhase = ChampionsLeaguePhase::CHAMPIONS_LEAGUE_KNOCKOUT_PHASE;
    Draw(league.knockoutRounds[size_t(league.currentRound - GroupRounds)]->ties, winners);
  }
  league.nextMatch = NextMatch(account);
}

bool ArrangeNextMatch(Account& account, int64_t now) {
  const auto& match = account.championsLeague->nextMatch;
  // A match that the user is just playing keeps its time.
  if (!match || account.season.playedMatch == match->matchId) return false;
  const int64_t roundEnd = ChampionsLeagueInShort(account)->roundExpiresAt;
  // A time of 0 and one whose window has passed both count as not arranged, so a first appointment
  // and a new one after a missed match go the same way. A time beyond the round's end is replaced
  // as well.
  const bool isArranged = match->scheduledTime + world::StartWindow >= now && match->scheduledTime < roundEnd;
  const int64_t time = NextKickOff(now, roundEnd);
  if (isArranged || time == 0) return false;
  match->scheduledTime = time;
  return true;
}

std::shared_ptr<ChampionsLeaguePreviousSeasonResult> ChampionsLeagueResult(const Account& account) {
  using enum PackInfo::PackType;
  if (!IsTakingPart(account)) return nullptr;
  const ChampionsLeagueData& league = *account.championsLeague;
  const auto& [tie, knockoutRound] = LastTieOf(league.knockoutRounds, UserOf(account));
  const int32_t round = GroupRounds + knockoutRound;  // without a tie that is the last one of the group
  // Reaching the last round isn't enough, as the loser of the final has his last tie there too.
  // With three group rounds of seven, a last tie in knockout round 2 gives round 5, which can't
  // have a winner of the competition.
  const bool isWinner = round == world::RoundsOfASeason - 1 && HasWon(tie, UserOf(account));
  const auto result = New<ChampionsLeaguePreviousSeasonResult>(
      {.tie = tie,
       .roundIndex = round,
       .reward = KnockoutReward({ChampionsLeagueWinner, ChampionsLeagueRunnerUp, ChampionsLeagueSemifinal,
                                 ChampionsLeagueQuarterFinal, ChampionsLeagueLast16, ChampionsLeagueGroup},
                                round, isWinner, league.divisionInfo->division),
       .previousDivision = league.divisionInfo});
  for (const auto& group : league.groups)
    if (!tie && world::PlaceOf(UserOf(account), group->table->participants) >= 0) result->table = group->table;
  return result;
}

std::shared_ptr<HomeScreenChampionsLeagueInformation> ChampionsLeagueInShort(const Account& account) {
  const ChampionsLeagueData& league = *account.championsLeague;
  if (IsTakingPart(account)) return InShort(league, UserOf(account));
  // There are no fixtures to read the time from, so it is counted back from the end. With seven
  // rounds, round 0 ends six RoundTimes before expiresAt, just when the groups of a user who takes
  // part end theirs.
  return New<HomeScreenChampionsLeagueInformation>(
      {.expiresAt = league.expiresAt,
       .currentRoundIndex = league.currentRound,
       .previousSeasonResult = league.previousSeasonResult,
       .roundExpiresAt = league.expiresAt - (world::RoundsOfASeason - 1 - league.currentRound) * world::RoundTime});
}

}  // namespace backend
