#pragma once

namespace match {

struct MatchData;

// Puts both line-ups on the cards of the card clash and tells the highlights how good each player is. The user's
// tactics stay with him, whichever side he plays.
void SetUpClashTeams(const MatchData& match);

}  // namespace match
