#pragma once

#include "backend/game/AccountStore.h"
#include "wire/messages/Cup.h"
#include "wire/messages/Divisions.h"

// The user's cup. His matches wait for him until the round ends; then everybody else has played too.
namespace backend {

void BeginCup(Account& account, std::shared_ptr<Communication::DivisionInfo> division, int64_t start);
// The user's recap tells of missed matches.
void EnterCupResult(Account& account, const std::string& matchId, const Communication::MatchResult& result,
                    bool isMissed = false);
void EndCupRound(Account& account);

// Of a season whose rounds are over.
std::shared_ptr<Communication::PreviousCupResult> CupResult(const Account& account);

}  // namespace backend
