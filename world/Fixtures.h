#pragma once

#include <cstddef>
#include <cstdint>
#include <memory>
#include <vector>

#include "wire/messages/Matches.h"

namespace Communication::world {

struct Meeting {
  size_t home;  // indices of teams
  size_t away;
  int32_t day;
  std::shared_ptr<MatchResult> result = nullptr;
};

// Everybody meets everybody twice, once in his own stadium, at home and away by turns. An even number of teams.
std::vector<Meeting> Fixtures(int32_t teams);

}  // namespace Communication::world
