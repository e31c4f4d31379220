#pragma once

#include "match/data/MatchData.h"

namespace screens {

// What the panels of a match show when they are opened alone: the user's club has beaten itself in its league.
match::MatchData SampleMatch();

}  // namespace screens
