#pragma once

#include <string>

namespace football {

// Plays so many matches from the kick-off and from set pieces, left to themselves and steered, and tells how often
// somebody moves as nobody can, a minute of play. The worst moments follow, with what shows them.
std::string FindOddMotions(int32_t count, int32_t cores);

}  // namespace football
