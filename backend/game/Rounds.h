#pragma once

#include <algorithm>
#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "wire/messages/Matches.h"
#include "wire/messages/Rewards.h"

// What tables and ties of all competitions have in common. Their messages have different types of the same content.
namespace backend {

bool TakesPart(const Communication::Match& match, int64_t userId);

std::shared_ptr<Communication::RewardContent> PackReward(Communication::PackInfo::PackType type);

// A match of the two with its result.
std::shared_ptr<Communication::Match> Meet(const Communication::MatchParticipant& home,
                                           const Communication::MatchParticipant& away, const std::string& matchId);
template <class Row>
std::shared_ptr<Communication::Match> Meet(const Row& home, const Row& away, const std::string& matchId) {
  const auto side = [](const Row& row) {
    return Communication::MatchParticipant({.userInfo = row.userInfo, .clubInfo = row.clubInfo, .ovr = row.ovr});
  };
  return Meet(side(home), side(away), matchId);
}

template <class Row>
void CountResult(const std::vector<std::shared_ptr<Row>>& table, const Communication::Match& match) {
  const auto count = [&](const Communication::MatchParticipant& side, int32_t goals, int32_t against) {
    for (const auto& row : table) {
      if (row->userInfo->userId != side.userInfo->userId) continue;
      ++row->matchesPlayed;
      row->goalDifference += goals - against;
      row->wins += goals > against;
      row->draws += goals == against;
      row->losses += goals < against;
      row->points = 3 * row->wins + row->draws;
    }
  };
  count(*match.home, match.result->goalsHome, match.result->goalsAway);
  count(*match.away, match.result->goalsAway, match.result->goalsHome);
}

template <class Row>
void SortTable(std::vector<std::shared_ptr<Row>>& table) {
  std::ranges::stable_sort(table, std::greater(),
                           [](const auto& row) { return std::pair(row->points, row->goalDifference); });
}

// Whether the side that was at home in the first match goes on. After two level matches the penalties of the second
// decide, or else the first side.
template <class Tie>
bool FirstSideWins(const Tie& tie) {
  const auto& first = *tie.firstMatch->result;
  if (!tie.secondMatch)
    return std::pair(first.goalsHome, first.penaltiesHome) >= std::pair(first.goalsAway, first.penaltiesAway);
  const auto& second = *tie.secondMatch->result;
  return std::pair(first.goalsHome + second.goalsAway, second.penaltiesAway) >=
         std::pair(first.goalsAway + second.goalsHome, second.penaltiesHome);
}

// Plays what nobody has played, and gives the winners in their order.
template <class Tie>
std::vector<std::shared_ptr<Communication::MatchParticipant>> PlayOut(const std::vector<std::shared_ptr<Tie>>& ties) {
  std::vector<std::shared_ptr<Communication::MatchParticipant>> winners;
  for (const auto& tie : ties) {
    for (const auto& match : {tie->firstMatch, tie->secondMatch})
      if (match && !match->result) match->result = Meet(*match->home, *match->away, match->matchId)->result;
    winners.push_back(FirstSideWins(*tie) ? tie->firstMatch->home : tie->firstMatch->away);
  }
  return winners;
}

// Puts them into the ties, two by two.
template <class Tie>
void Draw(const std::vector<std::shared_ptr<Tie>>& ties,
          const std::vector<std::shared_ptr<Communication::MatchParticipant>>& sides) {
  for (size_t i = 0; i < ties.size(); ++i) {
    ties[i]->firstMatch->home = sides.at(2 * i);
    ties[i]->firstMatch->away = sides.at(2 * i + 1);
    if (!ties[i]->secondMatch) continue;
    ties[i]->secondMatch->home = sides[2 * i + 1];
    ties[i]->secondMatch->away = sides[2 * i];
  }
}

template <class Tie>
std::shared_ptr<Communication::Match> OpenMatch(const std::vector<std::shared_ptr<Tie>>& ties, int64_t userId) {
  for (const auto& tie : ties)
    for (const auto& match : {tie->firstMatch, tie->secondMatch})
      if (match && !match->result && TakesPart(*match, userId)) return match;
  return nullptr;
}

}  // namespace backend
