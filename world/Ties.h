#pragma once

#include <algorithm>
#include <concepts>
#include <cstdint>
#include <limits>
#include <memory>
#include <utility>
#include <vector>

#include "wire/messages/ChampionsLeague.h"
#include "wire/messages/Matches.h"

// Ties of cup and champions league, whose messages have different types of the same content.
namespace Communication::world {

inline bool TakesPart(const Match& match, int64_t userId) {
  return (match.home && match.home->userInfo->userId == userId) ||
         (match.away && match.away->userInfo->userId == userId);
}

// By how many goals the side that was at home in the first match leads, once the tie is played. Where both have as
// many, those away from home decide in the champions league.
template <class Tie>
int32_t LeadOfFirstSide(const Tie& tie) {
  const MatchResult& first = *tie.firstMatch->result;
  if (!tie.secondMatch) return first.goalsHome - first.goalsAway;
  const MatchResult& second = *tie.secondMatch->result;
  const int32_t lead = first.goalsHome + second.goalsAway - first.goalsAway - second.goalsHome;
  const bool awayGoalsCount = std::same_as<Tie, ChampionsLeagueKnockoutTie>;
  return lead == 0 && awayGoalsCount ? second.goalsAway - first.goalsAway : lead;
}

// Whether it goes on. After level matches the penalties of the last decide.
template <class Tie>
bool FirstSideWins(const Tie& tie) {
  if (const int32_t lead = LeadOfFirstSide(tie)) return lead > 0;
  const MatchResult& last = tie.secondMatch ? *tie.secondMatch->result : *tie.firstMatch->result;
  return tie.secondMatch ? last.penaltiesAway > last.penaltiesHome : last.penaltiesHome > last.penaltiesAway;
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

}  // namespace Communication::world
