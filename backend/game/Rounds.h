#pragma once

#include <algorithm>
#include <functional>

#include "backend/game/AccountStore.h"
#include "wire/messages/Packs.h"
#include "wire/messages/Rewards.h"
#include "wire/messages/Users.h"
#include "world/Tables.h"
#include "world/Ties.h"

// What tables and ties of all competitions have in common. Their messages have different types of the same content.
namespace backend {

using Communication::world::FirstSideWins;
using Communication::world::LastTieOf;
using Communication::world::LeadOfFirstSide;
using Communication::world::SortTable;
using Communication::world::TakesPart;

inline int64_t UserOf(const Account& account) { return account.state->userInfo->userId; }

// A competition that hasn't opened to the user costs him nothing, and he hears nothing of it.
bool HasOpened(const Account& account, Communication::NewFeatureType competition);

// Of one side.
enum class Ending { Lost, Drawn, Won };
Ending EndingOf(const Communication::MatchResult& result, bool isHome);  // penalties alone, if there were any
Ending EndingFor(int64_t userId, const Communication::Match& match);

// What a match that was played without him did to the number of the user's fans.
int32_t CountMissedFans(Account& account, Ending ending);

// The recap of his competition tells the user what was played without him.
template <class Recap>
void TellMissed(Account& account, std::shared_ptr<Recap>& recap, int32_t roundIndex,
                const std::shared_ptr<Communication::Match>& match) {
  if (!recap) recap = Communication::New<Recap>();
  auto& rounds = recap->roundRecaps;
  using Round = typename std::decay_t<decltype(rounds)>::value_type::element_type;
  if (rounds.empty() || rounds.back()->roundIndex != roundIndex)
    rounds.push_back(Communication::New<Round>({.roundIndex = roundIndex}));
  rounds.back()->matches.push_back(match);
  recap->totalFansWon += CountMissedFans(account, EndingFor(UserOf(account), *match));
}

// A match of the two with its result.
std::shared_ptr<Communication::Match> Meet(const Communication::MatchParticipant& home,
                                           const Communication::MatchParticipant& away, const std::string& matchId);

template <class Row>
void CountResult(const std::vector<std::shared_ptr<Row>>& table, const Communication::Match& match) {
  const auto count = [&](const Communication::MatchParticipant& side, int32_t goals, int32_t against) {
    for (const auto& row : table)
      if (row->userInfo->userId == side.userInfo->userId) Communication::world::CountGoals(*row, goals, against);
  };
  count(*match.home, match.result->goalsHome, match.result->goalsAway);
  count(*match.away, match.result->goalsAway, match.result->goalsHome);
}

template <class Tie>
bool HasWon(const std::shared_ptr<Tie>& tie, int64_t userId) {
  return tie && FirstSideWins(*tie) == (tie->firstMatch->home->userInfo->userId == userId);
}

void ShootPenalties(const std::string& matchId, Communication::MatchResult& last);

// A tie has a winner: where both sides are level after the last match, it gets penalties.
template <class Tie>
void Decide(const Tie& tie) {
  const auto& last = tie.secondMatch ? tie.secondMatch->result : tie.firstMatch->result;
  if (tie.firstMatch->result && last && LeadOfFirstSide(tie) == 0) ShootPenalties(tie.firstMatch->matchId, *last);
}

// Plays what nobody has played, and gives the winners in their order. `onMissed` gets the user's matches among them.
template <class Tie>
std::vector<std::shared_ptr<Communication::MatchParticipant>> PlayOut(
    const std::vector<std::shared_ptr<Tie>>& ties, int64_t userId,
    const std::function<void(const std::shared_ptr<Communication::Match>&)>& onMissed) {
  std::vector<std::shared_ptr<Communication::MatchParticipant>> winners;
  for (const auto& tie : ties) {
    std::vector<std::shared_ptr<Communication::Match>> missed;
    for (const auto& match : {tie->firstMatch, tie->secondMatch}) {
      if (!match || match->result) continue;
      match->result = Meet(*match->home, *match->away, match->matchId)->result;
      if (TakesPart(*match, userId)) missed.push_back(match);
    }
    Decide(*tie);
    for (const auto& match : missed) onMissed(match);
    winners.push_back(FirstSideWins(*tie) ? tie->firstMatch->home : tie->firstMatch->away);
  }
  return winners;
}

// Ties of clubs that nobody knows yet. The final has one match.
template <class Tie>
std::vector<std::shared_ptr<Tie>> FutureTies(const std::string& id, size_t count) {
  std::vector<std::shared_ptr<Tie>> ties;
  const auto match = [](const std::string& id) { return Communication::New<Communication::Match>({.matchId = id}); };
  for (size_t number = 1; number <= count; ++number) {
    const std::string tie = id + '-' + std::to_string(number);
    ties.push_back(Communication::New<Tie>(
        {.firstMatch = match(tie + "-1"), .secondMatch = count == 1 ? nullptr : match(tie + "-2")}));
  }
  return ties;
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

// Who has won his tie waits in that of the next round, while nobody else is known there.
template <class Tie>
void PlaceWinners(const std::vector<std::shared_ptr<Tie>>& ties, const std::vector<std::shared_ptr<Tie>>& nextRound) {
  for (size_t i = 0; i < ties.size(); ++i) {
    const auto &first = ties[i]->firstMatch, &second = ties[i]->secondMatch;
    if (!first->result || (second && !second->result)) continue;
    const auto& winner = FirstSideWins(*ties[i]) ? first->home : first->away;
    const Tie& next = *nextRound.at(i / 2);
    const bool isFirstSide = i % 2 == 0;
    (isFirstSide ? next.firstMatch->home : next.firstMatch->away) = winner;
    if (next.secondMatch) (isFirstSide ? next.secondMatch->away : next.secondMatch->home) = winner;
  }
}

template <class Tie>
std::shared_ptr<Communication::Match> OpenMatch(const std::vector<std::shared_ptr<Tie>>& ties, int64_t userId) {
  for (const auto& tie : ties)
    for (const auto& match : {tie->firstMatch, tie->secondMatch})
      if (match && !match->result && TakesPart(*match, userId)) return match;
  return nullptr;
}

// The user's match among them gets this result.
template <class Tie>
void EnterResult(const std::vector<std::shared_ptr<Tie>>& ties, const std::string& matchId,
                 const Communication::MatchResult& result) {
  for (const auto& tie : ties)
    for (const auto& match : {tie->firstMatch, tie->secondMatch}) {
      if (!match || match->matchId != matchId || match->result) continue;
      match->result = Communication::New<Communication::MatchResult>(result);
      Decide(*tie);
    }
}

// What the user gets for coming so far in a knockout competition of seven rounds, whose winner has the first of the
// packs, and so on.
std::shared_ptr<Communication::RewardInfo> KnockoutReward(const std::vector<Communication::PackInfo::PackType>& packs,
                                                          int32_t roundIndex, bool isWinner, int32_t division);

}  // namespace backend
