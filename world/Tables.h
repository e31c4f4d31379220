#pragma once

#include <algorithm>
#include <functional>
#include <memory>
#include <span>
#include <utility>
#include <vector>

#include "world/Clubs.h"
#include "world/Fixtures.h"

// Tables of league and champions league, whose messages have different types of the same content.
namespace Communication::world {

// A row after one more match.
template <class Participant>
void CountGoals(Participant& row, int32_t goals, int32_t against) {
  ++row.matchesPlayed;
  row.goalDifference += goals - against;
  row.wins += goals > against;
  row.draws += goals == against;
  row.losses += goals < against;
  row.points = 3 * row.wins + row.draws;
}

template <class Participant>
void SortTable(std::vector<std::shared_ptr<Participant>>& table) {
  std::ranges::stable_sort(table, std::greater(),
                           [](const auto& row) { return std::pair(row->points, row->goalDifference); });
}

// The table that played meetings make, the best first.
template <class Participant>
std::vector<std::shared_ptr<Participant>> Table(std::span<const Team> teams, std::span<const Meeting> meetings) {
  std::vector<std::shared_ptr<Participant>> table;
  for (const Team& team : teams)
    table.push_back(New<Participant>(
        {.userInfo = team.user, .clubInfo = team.club, .ovr = team.ovr, .hasBuffedPlayers = team.isBuffed}));

  for (const Meeting& meeting : meetings) {
    if (!meeting.result) continue;
    CountGoals(*table[meeting.home], meeting.result->goalsHome, meeting.result->goalsAway);
    CountGoals(*table[meeting.away], meeting.result->goalsAway, meeting.result->goalsHome);
  }
  SortTable(table);
  return table;
}

// The user's place in a table, from 0; -1 without one.
template <class Participant>
int32_t PlaceOf(int64_t userId, const std::vector<std::shared_ptr<Participant>>& table) {
  const auto row = std::ranges::find_if(table, [&](const auto& row) { return row->userInfo->userId == userId; });
  return row == table.end() ? -1 : int32_t(row - table.begin());
}

}  // namespace Communication::world
