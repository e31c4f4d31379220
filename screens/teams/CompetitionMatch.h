#pragma once

#include "match/flow/MatchStarter.h"

namespace screens {

// Opened with OpenPopupFor: somebody of the lineup can't play. The popup leads to the squad, and calls `startMatch`
// when the user comes back with a complete one.
struct TeamNotReady {
  match::MatchType matchType;
  std::string competitionRound;
  std::string stage;
  base::Callback<void()> startMatch;
};

// Opened with OpenPopupFor: the user has a stronger team. The popup asks which one plays, and calls `startMatch`.
struct BetterSquadAvailable {
  base::Callback<void()> startMatch;
};

// Begins with the lineup as it is, unless the user could do better: then he is asked.
void PlayWithBestSquad(base::Callback<void()> startMatch);

// What the play button of a competition does: it begins the user's match if his squad is ready.
void PlayCompetitionMatch(const match::MatchModel::MatchRequest& request, int32_t roundIndex, std::string stage = {});

}  // namespace screens
