/*
 * Builds the league of the sample account: the running season, the result of the last one and a
 * short form for the home screen. Both seasons take the same path: the first 18 teams get their
 * fixtures, the days already played get results, and a sorted table is made of them. The user is
 * team 0 in the fixtures, but his place in a table is looked up by his id, since sorting moves the
 * rows.
 */
#include <algorithm>

#include "wire/sample/Sections.h"
#include "wire/sample/Teams.h"
#include "wire/sample/World.h"

namespace Communication {
namespace {

using namespace sample;

constexpr int32_t LeagueSize = 18;
// Each team meets the other 17 twice, so the days run from 0 to 33. In rounds of five days the
// last round, 33 / 5 = 6, has only four.
constexpr int32_t MatchDays = 2 * (LeagueSize - 1);
constexpr int32_t DaysOfRound = 5;

// Some seasons run better than others for the user.
struct SeasonKind {
  int32_t luck;
  int32_t daysPlayed;
};
constexpr SeasonKind LastSeason = {.luck = 17, .daysPlayed = MatchDays};  // he won it
// Round 1 is running, so 1 * 5 + 2 = 7 days are over: all five of round 0 and two of round 1.
constexpr SeasonKind ThisSeason = {.luck = 36, .daysPlayed = CurrentRound * DaysOfRound + 2};

// The luck goes to Play as the occasion, so the same pairing can end differently in another
// season. Days to come keep a null result, which Table skips and SampleLeague takes as not yet
// played.
std::vector<Meeting> Season(std::span<const Team> teams, SeasonKind kind) {
  auto season = Fixtures(LeagueSize);
  for (Meeting& meeting : season)
    if (meeting.day < kind.daysPlayed) meeting.result = Play(teams[meeting.home], teams[meeting.away], kind.luck);
  return season;
}

std::shared_ptr<LeagueRules> Rules(int32_t division) {
  using enum PackInfo::PackType;
  const auto rules = New<LeagueRules>();
  // The order of the packs sets the ranks: the length of the list before the push plus one, so 1
  // to 5.
  for (const auto pack : {LeagueWinner, LeagueRunnerUp, LeaguePosition3, LeaguePosition4, LeaguePosition5})
    rules->leagueRankReward.push_back(New<LeagueRankReward>(
        {.rank = int32_t(rules->leagueRankReward.size()) + 1, .reward = PackAsPrize(pack, division)}));
  return rules;
}

std::vector<Team> LeagueTeams() {
  auto teams = Teams();
  teams.resize(LeagueSize);
  return teams;
}

bool IsHome(const Match& match, int64_t userId) { return match.home->userInfo->userId == userId; }

}  // namespace

std::shared_ptr<DivisionInfo> sample::Division() { return SampleDivisions().at(1); }

std::vector<std::shared_ptr<DivisionInfo>> SampleDivisions() {
  std::vector<std::shared_ptr<DivisionInfo>> divisions;
  // The place in this list gives the division, from 1.0 for division 1 to 3.0 for division 5.
  // Nobody goes up from 5, where the limit is 0, or down from 1, where it is 19 in a table of 18.
  for (const float multiplier : {1.0f, 1.2f, 1.5f, 2.0f, 3.0f}) {
    const int32_t division = int32_t(divisions.size()) + 1;
    divisions.push_back(New<DivisionInfo>({
        .division = division,
        .maxPromotionPosition = division < 5 ? 3 : 0,
        .minRelegationPosition = division > 1 ? 14 : LeagueSize + 1,
        .bonusMultiplier = multiplier,
        .championsLeagueQualifierPosition = 2,
        .divisionReward = Pack(PackInfo::PackType::LeagueWinner, division),
    }));
  }
  return divisions;
}

std::shared_ptr<LeagueData> SampleLeague(int64_t now) {
  const auto teams = LeagueTeams();
  const auto season = Season(teams, ThisSeason);
  const auto table = Table<LeagueParticipant>(teams, season);

  const auto league = New<LeagueData>({.leagueId = "league-2-1",
                                       .table = New<LeagueTable>({.participants = table}),
                                       .currentRoundIndex = CurrentRound,
                                       .expiresAt = EndOfRound(RoundCount - 1, now),
                                       .divisionInfo = Division(),
                                       .leagueRules = Rules(Division()->division)});
  // The rounds must be there before the loop below puts matches into them by index.
  for (int32_t round = 0; round < RoundCount; ++round)
    league->rounds.push_back(New<LeagueRound>({.roundIndex = round, .expiresAt = EndOfRound(round, now)}));

  // A server sends the matches of the user only.
  for (const Meeting& meeting : season) {
    if (meeting.home != 0 && meeting.away != 0) continue;
    const auto side = [&](size_t team) { return Side(teams[team], PlaceOf(teams[team].user->userId, table)); };
    const auto match = New<Match>({.matchId = "league-" + std::to_string(meeting.day + 1),
                                   .home = side(meeting.home),
                                   .away = side(meeting.away),
                                   .result = meeting.result});
    league->rounds[size_t(meeting.day / DaysOfRound)]->match.push_back(match);
    // Overwritten by each played match, so the last in the season's order stays. The next match is
    // the first one found, and only a home match counts.
    if (meeting.result) league->previousMatch = match;
    if (!meeting.result && !league->nextMatch && meeting.home == 0) league->nextMatch = match;
  }
  return league;
}

std::shared_ptr<PreviousLeagueResult> SampleLeagueResult() {
  const auto teams = LeagueTeams();
  auto table = Table<LeagueParticipant>(teams, Season(teams, LastSeason));
  const int32_t place = PlaceOf(UserId(), table);
  // Taken before the table is cut to five rows, because the user's own may lie below them.
  const auto user = table[size_t(place)];
  table.resize(5);
  const auto lower = SampleDivisions().front();
  return New<PreviousLeagueResult>(
      {.currentDivision = Division(),
       .previousDivision = lower,
       .previousPosition = place,
       .usersRecord = user,
       .topParticipants = table,
       .reward = Rewards({PackAsPrize(PackInfo::PackType::LeagueWinner), SoftCurrency(20'000)}),
       .leagueRules = Rules(lower->division)});
}

std::shared_ptr<PreviousSeasonMultipleCrownsResult> SampleCrowns() {
  return New<PreviousSeasonMultipleCrownsResult>(
      {.leagueWon = true, .cupWon = true, .reward = Rewards({HardCurrency(150)})});
}

// Counts only the matches of the current round in which the user is at home. PlaceOf counts from
// 0, hence the one added to his position.
std::shared_ptr<HomeScreenLeagueInformation> InShort(const LeagueData& league, int64_t userId) {
  const auto& round = *league.rounds.at(size_t(league.currentRoundIndex));
  const auto atHome = [&](const auto& match) { return IsHome(*match, userId); };
  const auto playedAtHome = [&](const auto& match) { return match->result && IsHome(*match, userId); };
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
