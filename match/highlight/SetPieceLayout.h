#pragma once

#include "match/data/HighlightScenario.h"

namespace match {

// Puts everybody where he belongs at a penalty: the ball on its mark, whoever has it behind it, the goalkeepers in
// their goals and all others outside the box.
void LayOutPenalty(HighlightScenario& scenario);

}  // namespace match
