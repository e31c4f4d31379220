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

// What the play button of a competition does: it begins the user's match if his squad is ready.
void PlayCompetitionMatch(const match::MatchModel::MatchRequest& request, int32_t roundIndex, std::string stage = {});

}  // namespace screens
