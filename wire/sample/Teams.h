#pragma once

#include <algorithm>
#include <functional>
#include <span>

#include "wire/messages/Matches.h"

namespace Communication::sample {

// A user with his club.
struct Team {
  std::shared_ptr<UserInfo> user;
  std::shared_ptr<ClubInfo> club;
  int32_t ovr;
  bool isBuffed = false;  // one of the eleven is better this season
};

// All 128 of the game world; the account's own is the first.
std::vector<Team> Teams();

// 64 more of whom everybody has heard, the best first. The account's competitions never lead to them.
std::vector<Team> GreatTeams();

// What a player of a club is worth, by his place in its squad: goalkeeper, defenders, midfielders, two strikers, and
// then the substitutes. The eleven are together as good as their club's rating says.
int32_t RatingOf(int64_t userId, int32_t ovr, size_t place);

// Whether one of a rival's eleven is better in a season with that buff.
bool HasBuffedPlayers(const Team& team, const BuffInformation& buff);

// Chance that always falls the same way: 0 to sides - 1.
int32_t Dice(int32_t sides, int64_t a, int64_t b = 0, int64_t c = 0);

// How it would end if the two met. Other occasions give other results.
std::shared_ptr<MatchResult> Play(const Team& home, const Team& away, int32_t occasion = 0);

std::shared_ptr<MatchParticipant> Side(const Team& team, int32_t position = 0);

struct Meeting {
  size_t home;  // indices of teams
  size_t away;
  int32_t day;
  std::shared_ptr<MatchResult> result = nullptr;
};

// Everybody meets everybody twice, once in his own stadium, at home and away by turns. An even number of teams.
std::vector<Meeting> Fixtures(int32_t teams);

// The table that played meetings make, the best first. League and champions league have different types of the same
// content.
template <class Participant>
std::vector<std::shared_ptr<Participant>> Table(std::span<const Team> teams, std::span<const Meeting> meetings) {
  std::vector<std::shared_ptr<Participant>> table;
  for (const Team& team : teams)
    table.push_back(New<Participant>(
        {.userInfo = team.user, .clubInfo = team.club, .ovr = team.ovr, .hasBuffedPlayers = team.isBuffed}));

  const auto count = [](Participant& row, int32_t goals, int32_t against) {
    ++row.matchesPlayed;
    row.goalDifference += goals - against;
    row.wins += goals > against;
    row.draws += goals == against;
    row.losses += goals < against;
    row.points = 3 * row.wins + row.draws;
  };
  for (const Meeting& meeting : meetings) {
    if (!meeting.result) continue;
    count(*table[meeting.home], meeting.result->goalsHome, meeting.result->goalsAway);
    count(*table[meeting.away], meeting.result->goalsAway, meeting.result->goalsHome);
  }
  std::ranges::stable_sort(table, std::greater(),
                           [](const auto& row) { return std::pair(row->points, row->goalDifference); });
  return table;
}

// The user's place in a table, from 0; -1 without one.
template <class Participant>
int32_t PlaceOf(int64_t userId, const std::vector<std::shared_ptr<Participant>>& table) {
  const auto row = std::ranges::find_if(table, [&](const auto& row) { return row->userInfo->userId == userId; });
  return row == table.end() ? -1 : int32_t(row - table.begin());
}

// Seven rounds of a day each; this is the index of the running one in all competitions.
constexpr int32_t RoundCount = 7;
constexpr int32_t CurrentRound = 1;
int64_t EndOfRound(int32_t round, int64_t now);

}  // namespace Communication::sample
