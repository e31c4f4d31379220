#pragma once

#include "backend/game/Requests.h"

namespace backend {

// Seasons of seven rounds, in which league, cup and champions league go on together. The user's matches count as he
// plays them, and what he leaves out is played without him when the round ends.

// For a new user, in the lowest division.
void BeginFirstSeason(Account& account, int64_t now);

// What the user gets and buys is as good as his division. It changes when the season welcomes him: by his login, or
// when he has seen how the last one ended.
void RenewPacks(const Turn& turn);

// Everything whose time has come: match days, ends of rounds, and new seasons. Who was away finds in his recaps what he
// has missed.
void AdvanceCompetitions(const Turn& turn, bool isAway);

// The match that the user may start now: the next one of a competition, if it has that id. Otherwise null.
std::shared_ptr<Communication::Match> FindMatch(const Turn& turn, const std::string& matchId);

// Whether he plays a match of a competition. The end of a round waits for its result, but not for ever.
bool IsPlaying(const Turn& turn);

// Of the user's match, in whatever competition it is. His recap tells of missed ones.
void EnterResult(const Turn& turn, const std::string& matchId, const Communication::MatchResult& result,
                 bool isMissed = false);

// For each login. The run of the game in which the user has begun a match brings its result, also after a long time
// without a connection. When the next run logs in, the match is lost, or whoever is losing could begin again.
void ReturnToMatch(const Turn& turn, const std::string& gameRun);

}  // namespace backend
