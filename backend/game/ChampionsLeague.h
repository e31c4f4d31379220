#pragma once

#include "backend/game/AccountStore.h"
#include "wire/messages/ChampionsLeague.h"
#include "wire/messages/Divisions.h"

// The user's champions league: three rounds in groups of four, then knockout rounds. Its matches are played at their
// time, which is chosen when the user is there and stays; until then it is 0. Whoever hasn't qualified has a record
// without an id.
namespace backend {

void BeginChampionsLeague(Account& account, std::shared_ptr<Communication::DivisionInfo> division, int64_t start,
                          bool isQualified);
// The user's recap tells of missed matches.
void EnterChampionsLeagueResult(Account& account, const std::string& matchId, const Communication::MatchResult& result,
                                bool isMissed = false);
void EndChampionsLeagueRound(Account& account);

// Gives the user's next match a time when he is there, unless it has one. When he has missed it he gets another,
// up to the last minutes of the round. False where nothing changed.
bool ArrangeNextMatch(Account& account, int64_t now);

// Of a season whose rounds are over; null for who took no part.
std::shared_ptr<Communication::ChampionsLeaguePreviousSeasonResult> ChampionsLeagueResult(const Account& account);

// As the home screen shows it.
std::shared_ptr<Communication::HomeScreenChampionsLeagueInformation> ChampionsLeagueInShort(const Account& account);

}  // namespace backend
