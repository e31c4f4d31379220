/*
 * Builds the user's sample league, its result of last season and the short form for the home
 * screen. LeagueTeams gives the clubs with the user at index 0, Season draws up the fixtures and
 * plays the first days of them, and Table ranks the clubs by these results. Both seasons take this
 * path and differ in their SeasonKind. The table covers the whole league, while the rounds hold
 * the user's matches alone.
 */
#include <algorithm>

#include "wire/messages/Divisions.h"
#include "world/Clubs.h"
#include "world/Competitions.h"
#include "world/Divisions.h"
#include "world/Fixtures.h"
#include "world/Packs.h"
#include "world/Rewards.h"
#include "world/Tables.h"
#include "world/sample/Sections.h"
#include "world/sample/World.h"

namespace Communication {
namespace {

using namespace sample;
using namespace world;

// Some seasons run better than others for the user.
struct SeasonKind {
  // Goes to Play as its last argument. Another value can change the user's place, but the prize in
  // SampleLeagueResult stays that of a winner.
  int32_t luck;
  // Days count from 0, so with 2 the days 0 and 1 have results.
  int32_t daysPlayed;
};
constexpr SeasonKind LastSeason = {.luck = 17, .daysPlayed = MatchDays};  // he won it
constexpr SeasonKind ThisSeason = {.luck = 36, .daysPlayed = CurrentRound * DaysOfRound + 2};

std::vector<Meeting> Season(std::span<const Team> teams, SeasonKind kind) {
  auto season = Fixtures(LeagueSize);
  for (Meeting& meeting : season)
    if (meeting.day < kind.daysPlayed) meeting.result = Play(teams[meeting.home], teams[meeting.away], kind.luck);
  return season;
}

std::vector<Team> LeagueTeams() {
  auto teams = TeamsWithUser();
  // Meetings name teams by index, and SampleLeague finds the user's matches by index 0, so the
  // order must stay.
  teams.resize(LeagueSize);
  return teams;
}

bool IsHome(const Match& match, int64_t userId) { return match.home->userInfo->userId == userId; }

}  // namespace

std::shared_ptr<LeagueData> SampleLeague(int64_t now) {
  const auto teams = LeagueTeams();
  const auto season = Season(teams, ThisSeason);
  const auto table = Table<LeagueParticipant>(teams, season);

  const auto league = New<LeagueData>({.leagueId = "league-2-1",
                                       .table = New<LeagueTable>({.participants = table}),
                                       .currentRoundIndex = CurrentRound,
                                       .expiresAt = EndOfRound(RoundsOfASeason - 1, now),
                                       .divisionInfo = Division(),
                                       .leagueRules = RulesOf(Division()->division)});
  for (int32_t round = 0; round < RoundsOfASeason; ++round)
    league->rounds.push_back(New<LeagueRound>({.roundIndex = round, .expiresAt = EndOfRound(round, now)}));

  // A server sends the matches of the user only.
  for (const Meeting& meeting : season) {
    if (meeting.home != 0 && meeting.away != 0) continue;
    const auto side = [&](size_t team) { return Side(teams[team], PlaceOf(teams[team].user->userId, table)); };
    const auto match = New<Match>({.matchId = "league-" + std::to_string(meeting.day + 1),
                                   .home = side(meeting.home),
                                   .away = side(meeting.away),
                                   .result = meeting.result});
    // Whole-number division turns days into rounds: with five days a round, day 12 would go to
    // round 2.
    league->rounds[size_t(meeting.day / DaysOfRound)]->match.push_back(match);
    // Each played match replaces the one before, so the last in the order of the fixtures remains.
    // The next match is the first open one at home; open away matches are passed over.
    if (meeting.result) league->previousMatch = match;
    if (!meeting.result && !league->nextMatch && meeting.home == 0) league->nextMatch = match;
  }
  return league;
}

std::shared_ptr<PreviousLeagueResult> SampleLeagueResult() {
  const auto teams = LeagueTeams();
  auto table = Table<LeagueParticipant>(teams, Season(teams, LastSeason));
  const int32_t place = PlaceOf(UserId(), table);
  // Taken before the cut to five, which would lose the record of a user placed lower.
  const auto user = table[size_t(place)];
  table.resize(5);
  const auto lower = world::Divisions().front();
  return New<PreviousLeagueResult>(
      {.currentDivision = Division(),
       .previousDivision = lower,
       .previousPosition = place,
       .usersRecord = user,
       .topParticipants = table,
       .reward = Rewards({PackAsPrize(PackInfo::PackType::LeagueWinner), SoftCurrency(20'000)}),
       .leagueRules = RulesOf(lower->division)});
}

// Agrees with SampleLeagueResult and SampleCupResult, so change the three together.
std::shared_ptr<PreviousSeasonMultipleCrownsResult> SampleCrowns() {
  return New<PreviousSeasonMultipleCrownsResult>(
      {.leagueWon = true, .cupWon = true, .reward = Rewards({HardCurrency(150)})});
}

std::shared_ptr<HomeScreenLeagueInformation> InShort(const LeagueData& league, int64_t userId) {
  const auto& round = *league.rounds.at(size_t(league.currentRoundIndex));
  // Both counts take home matches only, as nextMatch does in SampleLeague.
  const auto atHome = [&](const auto& match) { return IsHome(*match, userId); };
  const auto playedAtHome = [&](const auto& match) { return match->result && IsHome(*match, userId); };
  // PlaceOf counts from 0 and myPosition from 1, so the leader gets 1.
  return New<HomeScreenLeagueInformation>({
      .leagueId = league.leagueId,
      .expiresAt = league.expiresAt,
      .myPosition = PlaceOf(userId, league.table->participants) + 1,
      .divisionInfo = league.divisionInfo,
      .currentRoundIndex = league.currentRoundIndex,
      .matchesInRound = int32_t(std::ranges::count_if(round.match, atHome)),
      .matchesPlayedInRound = int32_t(std::ranges::count_if(round.match, playedAtHome)),
      .leagueParticipants = league.table->participants,
      .previousLeagueResult = league.previousLeagueResult,
      .roundExpiresAt = round.expiresAt,
  });
}

}  // namespace Communication
