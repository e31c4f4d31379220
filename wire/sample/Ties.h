#pragma once

#include <algorithm>
#include <cstdint>
#include <limits>
#include <memory>
#include <utility>
#include <vector>

#include "wire/messages/Matches.h"

// Ties of cup and champions league, whose messages have different types of the same content.
namespace Communication::sample {

inline bool TakesPart(const Match& match, int64_t userId) {
  return (match.home && match.home->userInfo->userId == userId) ||
         (match.away && match.away->userInfo->userId == userId);
}

// Of a tie that has been played: whether the side that was at home in the first match goes on. After level matches the
// penalties of the last decide.
template <class Tie>
bool FirstSideWins(const Tie& tie) {
  const MatchResult& first = *tie.firstMatch->result;
  if (!tie.secondMatch)
    return std::pair(first.goalsHome, first.penaltiesHome) > std::pair(first.goalsAway, first.penaltiesAway);
  const MatchResult& second = *tie.secondMatch->result;
  return std::pair(first.goalsHome + second.goalsAway, second.penaltiesAway) >
         std::pair(first.goalsAway + second.goalsHome, second.penaltiesHome);
}

// The user's last tie, and the place of its round in the list; none and -1 for whoever took no part.
template <class Round>
auto LastTieOf(const std::vector<std::shared_ptr<Round>>& rounds, int64_t userId,
               int32_t upTo = std::numeric_limits<int32_t>::max()) {
  typename decltype(Round::ties)::value_type last;
  int32_t index = -1;
  for (int32_t round = 0; round < std::ssize(rounds) && round <= upTo; ++round)
    for (const auto& tie : rounds[size_t(round)]->ties)
      if (TakesPart(*tie->firstMatch, userId)) last = tie, index = round;
  return std::pair(last, index);
}

}  // namespace Communication::sample
