#pragma once

#include "backend/game/AccountStore.h"
#include "wire/messages/Divisions.h"
#include "wire/messages/League.h"

// The user's league. The other clubs play at the hours of their match days, and he is their guest then. His matches at
// home wait for him until the round ends.
namespace backend {

void BeginLeague(Account& account, std::shared_ptr<Communication::DivisionInfo> division, int64_t start);

// Plays the match days whose hour has come. Who is away finds them in his recap.
void PlayMatchDays(Account& account, int64_t now, bool isAway);

// The user's recap tells of missed matches.
void EnterLeagueResult(Account& account, const std::string& matchId, const Communication::MatchResult& result,
                       bool isMissed = false);

// Plays what is left of the current round.
void EndLeagueRound(Account& account);

// Of a season whose rounds are over.
std::shared_ptr<Communication::PreviousLeagueResult> LeagueResult(const Account& account);

}  // namespace backend
