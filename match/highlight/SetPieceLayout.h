#pragma once

#include "match/data/HighlightScenario.h"

namespace match {

// Puts everybody where he belongs at a penalty of a shoot-out: the ball on its mark, whoever has it behind it, the
// goalkeepers in their goals and all others on the halfway line, from where nobody gets into the picture.
void LayOutPenalty(HighlightScenario& scenario);

}  // namespace match
