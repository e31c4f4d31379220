#pragma once

#include <cstddef>
#include <cstdint>
#include <memory>
#include <vector>

#include "wire/messages/Matches.h"

namespace Communication::world {

// The league: everybody meets everybody twice.
constexpr int32_t LeagueSize = 18;
constexpr int32_t MatchDays = 2 * (LeagueSize - 1);
constexpr int32_t DaysOfRound = 5;

struct Meeting {
  size_t home;  // indices of teams
  size_t away;
  int32_t day;
  std::shared_ptr<MatchResult> result = nullptr;
};

// Everybody meets everybody twice, once in his own stadium, at home and away by turns. An even number of teams.
std::vector<Meeting> Fixtures(int32_t teams);

}  // namespace Communication::world
