#pragma once

#include "backend/game/Requests.h"

namespace backend {

// Round after round of league, cup and champions league: the user's matches count as he plays them, and what he leaves
// out is played without him when the round ends.

// Ends the rounds whose time is over. The home screen's short forms in the account's state follow.
void AdvanceCompetitions(Account& account, int64_t now);

// Likewise while the user is there, who hears of it.
void EndRoundsInTime(Turn& turn);

// Quests, season and other things of a day or a week that are over.
void RenewWhatExpired(Account& account, int64_t now);

// The match of that id with the user, whatever competition it belongs to; null where there is none to be played.
std::shared_ptr<Communication::Match> FindMatch(const Account& account, const std::string& matchId);

// Enters the result; in the league, the others of the match day play too.
void PlayLeagueMatch(Account& account, const std::string& matchId, const Communication::MatchResult& result);
void PlayCupMatch(Account& account, const std::string& matchId, const Communication::MatchResult& result);
void PlayChampionsLeagueMatch(Account& account, const std::string& matchId, const Communication::MatchResult& result);

}  // namespace backend
