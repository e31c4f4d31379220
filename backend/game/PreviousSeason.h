#pragma once

#include "backend/game/Requests.h"

// What the user has won last season. It waits for his claim; what he hasn't claimed when the next season ends, or the
// next crowns come, he gets by itself.
namespace backend {

void ClaimPreviousSeason(const Turn& turn);

// For two crowns in one season, or for three, which also put a star on his crest.
void GiveCrowns(const Turn& turn, bool league, bool cup, bool championsLeague);

}  // namespace backend
