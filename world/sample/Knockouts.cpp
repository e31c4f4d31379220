/*
 * Builds the sample cup and champions league, their results of last season and the short forms for
 * the home screen. The teams come from TeamsWithUser, where index 0 is the user. Rounds before
 * CurrentRound are played, the current one still has open matches, and later ones hold only match
 * ids. Each played cup round passes its winners to the next, and results are turned round where
 * needed to keep the user in, because the cup's next match comes from his tie in the current
 * round.
 */
#include <algorithm>

#include "world/Clubs.h"
#include "world/Competitions.h"
#include "world/Divisions.h"
#include "world/Fixtures.h"
#include "world/Packs.h"
#include "world/Rewards.h"
#include "world/Tables.h"
#include "world/Ties.h"
#include "world/sample/Sections.h"
#include "world/sample/World.h"

// The cup, and the champions league with its groups. The ties of both have different types of the same content.
namespace Communication {
namespace {

using namespace sample;
using namespace world;

std::shared_ptr<Match> OpenMatchOf(const std::vector<std::shared_ptr<Match>>& matches, int64_t userId) {
  const auto match =
      std::ranges::find_if(matches, [&](const auto& match) { return !match->result && TakesPart(*match, userId); });
  return match == matches.end() ? nullptr : *match;
}

template <class Tie>
std::vector<std::shared_ptr<Match>> MatchesOf(const Tie& tie) {
  if (!tie.secondMatch) return {tie.firstMatch};
  return {tie.firstMatch, tie.secondMatch};
}

template <class Tie>
bool Won(const Tie& tie, int64_t userId) {
  // An unfinished tie isn't won. This also protects the next step: a future tie has no sides, and
  // its missing results end the function before home is read. The user must take part, since
  // anybody but the first side counts as the second.
  for (const auto& match : MatchesOf(tie))
    if (!match->result) return false;
  const bool isFirst = tie.firstMatch->home->userInfo->userId == userId;
  return FirstSideWins(tie) == isFirst;
}

// Nobody knows yet who will meet.
template <class Tie>
std::shared_ptr<Tie> FutureTie(const std::string& id, bool isFinal) {
  return New<Tie>({.firstMatch = New<Match>({.matchId = id + "-1"}),
                   .secondMatch = isFinal ? nullptr : New<Match>({.matchId = id + "-2"})});
}

void Mirror(MatchResult& result) {
  std::swap(result.goalsHome, result.goalsAway);
  std::swap(result.penaltiesHome, result.penaltiesAway);
}

std::shared_ptr<CupTie> PlayedTie(const std::string& id, const Team& first, const Team& second, int32_t round) {
  const auto tie = New<CupTie>(
      {.firstMatch = New<Match>(
           {.matchId = id + "-1", .home = Side(first), .away = Side(second), .result = Play(first, second, round)}),
       .secondMatch = New<Match>(
           {.matchId = id + "-2", .home = Side(second), .away = Side(first), .result = Play(second, first, round)})});
  MatchResult& result = *tie->secondMatch->result;
  // The sides swap grounds for the second leg. After 2-1 and 1-0 the first side has 2 + 0 goals
  // and the second 1 + 1, so the tie is level, and the second side, now at home, wins 4-3 on
  // penalties.
  const bool isLevel =
      tie->firstMatch->result->goalsHome + result.goalsAway == tie->firstMatch->result->goalsAway + result.goalsHome;
  if (isLevel) result.penaltiesHome = 4, result.penaltiesAway = 3;

  // The account's user is still in the cup.
  if (TakesPart(*tie->firstMatch, UserId()) && !Won(*tie, UserId())) {
    // Both legs must be swapped to swap the totals: a user who lost 1-3 at home and 1-2 away
    // trails 2 to 5, and then leads 5 to 2. A level tie stays level, but its penalties turn round.
    Mirror(*tie->firstMatch->result);
    Mirror(result);
  }
  return tie;
}

std::shared_ptr<ChampionsLeagueGroup> Group(size_t number, std::span<const Team> all, int64_t now) {
  std::vector<Team> teams;
  // Steps of Groups deal the teams out evenly, and put the user, at index 0, into group 0 as its
  // team 0. With 8 groups of four, group 3 would take 3, 11, 19 and 27.
  for (size_t team = number; team < Groups * ClubsOfGroup; team += Groups) teams.push_back(all[team]);
  // Each of four clubs meets the others once, two matches a day on three days. The list has to
  // change together with ClubsOfGroup and GroupRounds.
  std::vector<Meeting> meetings = {{1, 0, 0}, {3, 2, 0}, {0, 2, 1}, {1, 3, 1}, {3, 0, 2}, {2, 1, 2}};
  for (Meeting& meeting : meetings)
    if (meeting.day < CurrentRound) meeting.result = Play(teams[meeting.home], teams[meeting.away], RoundsOfASeason);

  // The table needs the results above, and the sides below need their places in it.
  const auto table = Table<ChampionsLeagueParticipant>(teams, meetings);
  const auto group = New<ChampionsLeagueGroup>({.table = New<ChampionsLeagueGroupTable>({.participants = table})});
  for (int32_t round = 0; round < GroupRounds; ++round)
    group->rounds.push_back(New<ChampionsLeagueGroupRound>({.roundIndex = round, .expiresAt = EndOfRound(round, now)}));
  for (const Meeting& meeting : meetings) {
    auto& matches = group->rounds[size_t(meeting.day)]->match;
    const auto side = [&](size_t team) { return Side(teams[team], PlaceOf(teams[team].user->userId, table)); };
    // The size is read before the match is added, so it is 0 or 1: the second match of day 2 in
    // group 3 gets 30 + 4 + 1 = 35. A group uses 0 to 5 of its ten numbers, so groups don't
    // overlap.
    matches.push_back(New<Match>({
        .matchId = "champions-league-" + std::to_string(10 * number + size_t(2 * meeting.day) + matches.size()),
        .home = side(meeting.home),
        .away = side(meeting.away),
        .result = meeting.result,
        .scheduledTime = now + 3 * Hour + (meeting.day - CurrentRound) * Day,
    }));
  }
  return group;
}

}  // namespace

std::shared_ptr<CupData> SampleCup(int64_t now) {
  const auto cup = New<CupData>({.cupId = "cup-2-1",
                                 .currentRoundIndex = CurrentRound,
                                 .expiresAt = EndOfRound(RoundsOfASeason - 1, now),
                                 .divisionInfo = Division()});
  const auto all = TeamsWithUser();
  std::vector<Team> left;
  // Steps of 37 mix the teams in a fixed way. As 37 is prime, each team comes once unless their
  // number is a multiple of it.
  for (size_t place = 0; place < all.size(); ++place) left.push_back(all[(place * 37 + 50) % all.size()]);

  for (int32_t round = 0; round < RoundsOfASeason; ++round) {
    auto& ties =
        cup->rounds.emplace_back(New<CupRound>({.roundIndex = round, .expiresAt = EndOfRound(round, now)}))->ties;
    std::vector<Team> winners;
    // The field halves each round: 128 teams would make 64 ties, then 32. If a round had an odd
    // number of winners, the shift would drop the last one.
    for (size_t number = 0; number < all.size() >> (round + 1); ++number) {
      const std::string id = "cup-" + std::to_string(round + 1) + '-' + std::to_string(number + 1);
      if (round > CurrentRound) {
        ties.push_back(FutureTie<CupTie>(id, round + 1 == RoundsOfASeason));
        continue;
      }
      const Team& first = left[2 * number];
      const Team& second = left[2 * number + 1];
      ties.push_back(PlayedTie(id, first, second, round));
      // The winner is found while both legs have results. Only then does the current round lose
      // its second result, so that this leg is still to be played.
      winners.push_back(FirstSideWins(*ties.back()) ? first : second);
      if (round == CurrentRound) ties.back()->secondMatch->result = nullptr;
    }
    left = std::move(winners);
  }
  // Relies on PlayedTie keeping the user in; otherwise there would be no tie of his in this round.
  cup->nextMatch = LastTieOf(cup->rounds, UserId(), CurrentRound).first->secondMatch;
  return cup;
}

std::shared_ptr<PreviousCupResult> SampleCupResult() {
  const auto teams = TeamsWithUser();
  const auto final = New<Match>(
      {.matchId = "last-cup-7-1",
       .home = Side(teams[0]),
       .away = Side(teams[54]),
       .result = New<MatchResult>({.goalsHome = 1, .goalsAway = 1, .penaltiesHome = 4, .penaltiesAway = 3})});
  return New<PreviousCupResult>({.tie = New<CupTie>({.firstMatch = final}),
                                 .roundIndex = RoundsOfASeason - 1,
                                 .reward = Rewards({PackAsPrize(PackInfo::PackType::CupWinner)}),
                                 .previousDivision = world::Divisions().front()});
}

std::shared_ptr<HomeScreenCupInformation> InShort(const CupData& cup, int64_t userId) {
  // A user who is out has his last tie in an earlier round, and both match counts are then 0. For
  // the sample's user they are 2 and 1, and wonInLastTie is false while the second leg is open.
  const auto [tie, round] = LastTieOf(cup.rounds, userId, cup.currentRoundIndex);
  const auto matches = tie ? MatchesOf(*tie) : std::vector<std::shared_ptr<Match>>();
  const bool isIn = tie && round == cup.currentRoundIndex;
  return New<HomeScreenCupInformation>({
      .cupId = cup.cupId,
      .expiresAt = cup.expiresAt,
      .currentRoundIndex = cup.currentRoundIndex,
      .myCurrentRoundIndex = std::max(round, 0),
      .divisionInfo = cup.divisionInfo,
      .matchesInRound = isIn ? int32_t(matches.size()) : 0,
      .matchesPlayedInRound =
          isIn ? int32_t(std::ranges::count_if(matches, [](const auto& match) { return match->result != nullptr; }))
               : 0,
      .roundsCount = int32_t(cup.rounds.size()),
      .previousCupResult = cup.previousCupResult,
      .roundExpiresAt = cup.rounds.at(size_t(cup.currentRoundIndex))->expiresAt,
      .wonInLastTie = tie && Won(*tie, userId),
  });
}

std::shared_ptr<ChampionsLeagueData> SampleChampionsLeague(int64_t now) {
  const auto league = New<ChampionsLeagueData>({.championsLeagueId = "champions-league-2-1",
                                                .currentPhase = ChampionsLeaguePhase::CHAMPIONS_LEAGUE_GROUP_PHASE,
                                                .currentRound = CurrentRound,
                                                .expiresAt = EndOfRound(RoundsOfASeason - 1, now),
                                                .divisionInfo = Division()});
  const auto teams = TeamsWithUser();
  for (size_t group = 0; group < Groups; ++group) league->groups.push_back(Group(group, teams, now));
  // The user is in group 0, and only earlier days have results, so his match is open. CurrentRound
  // must be a group round here.
  league->nextMatch = OpenMatchOf(league->groups[0]->rounds[CurrentRound]->match, UserId());

  for (int32_t round = GroupRounds; round < RoundsOfASeason; ++round) {
    const auto knockout = New<ChampionsLeagueKnockoutRound>({.roundIndex = round, .expiresAt = EndOfRound(round, now)});
    // The first knockout round has one tie per group, and each later round half as many. FutureTie
    // adds a suffix to the id, which keeps it apart from a group match of the same number.
    for (size_t number = 1; number <= Groups >> (round - GroupRounds); ++number)
      knockout->ties.push_back(FutureTie<ChampionsLeagueKnockoutTie>(
          "champions-league-" + std::to_string(size_t(100 * round) + number), round + 1 == RoundsOfASeason));
    league->knockoutRounds.push_back(knockout);
  }
  return league;
}

std::shared_ptr<ChampionsLeaguePreviousSeasonResult> SampleChampionsLeagueResult() {
  const auto teams = TeamsWithUser();
  const auto leg = [&](const char* id, size_t home, size_t away, int32_t goalsHome, int32_t goalsAway) {
    return New<Match>({.matchId = id,
                       .home = Side(teams[home]),
                       .away = Side(teams[away]),
                       .result = New<MatchResult>({.goalsHome = goalsHome, .goalsAway = goalsAway})});
  };
  return New<ChampionsLeaguePreviousSeasonResult>(
      {.tie = New<ChampionsLeagueKnockoutTie>({.firstMatch = leg("last-champions-league-1", 0, 21, 2, 2),
                                               .secondMatch = leg("last-champions-league-2", 21, 0, 1, 0)}),
       .roundIndex = 4,
       .reward = Rewards({PackAsPrize(PackInfo::PackType::ChampionsLeagueQuarterFinal)}),
       .previousDivision = world::Divisions().front()});
}

std::shared_ptr<HomeScreenChampionsLeagueInformation> InShort(const ChampionsLeagueData& league, int64_t userId) {
  const auto information = New<HomeScreenChampionsLeagueInformation>({
      .championsLeagueId = league.championsLeagueId,
      .expiresAt = league.expiresAt,
      .currentPhase = league.currentPhase,
      .currentRoundIndex = league.currentRound,
      .divisionInfo = league.divisionInfo,
      .nextMatchTime = league.nextMatch ? league.nextMatch->scheduledTime : 0,
      .previousSeasonResult = league.previousSeasonResult,
  });
  for (const auto& group : league.groups) {
    const int32_t place = PlaceOf(userId, group->table->participants);
    // A place below 0 means that the user isn't in this group.
    if (place >= 0) information->myPositionInGroup = place;
  }

  const auto& groupRounds = league.groups.at(0)->rounds;
  const int32_t groupRoundsOfASeason = int32_t(groupRounds.size());
  information->roundsCount = groupRoundsOfASeason + int32_t(league.knockoutRounds.size());
  // The group phase must end here, because the knockout index below would be negative.
  if (league.currentPhase == ChampionsLeaguePhase::CHAMPIONS_LEAGUE_GROUP_PHASE) {
    information->myCurrentRoundIndex = league.currentRound;
    information->roundExpiresAt = groupRounds.at(size_t(league.currentRound))->expiresAt;
    return information;
  }
  // The list of knockout rounds starts at 0 after the group rounds: with three of those, round 4
  // is index 1. A user whose last tie was at index 0 gets myCurrentRoundIndex 3, while the expiry
  // is that of round 4.
  const int32_t round = league.currentRound - groupRoundsOfASeason;
  const auto [tie, lastRound] = LastTieOf(league.knockoutRounds, userId, round);
  information->myCurrentRoundIndex = groupRoundsOfASeason + lastRound;
  information->roundExpiresAt = league.knockoutRounds.at(size_t(round))->expiresAt;
  information->wonInLastTie = tie && Won(*tie, userId);
  return information;
}

}  // namespace Communication
