#pragma once

#include <string>

namespace football {

// Plays so many matches from the kick-off and tells which ticks took longest, with what shows each, and which allocated
// once a match had run for some seconds. Every match is played three times and the fastest time of a tick counts, so
// that whatever else the machine does hardly matters.
std::string FindLongTicks(int32_t count);

}  // namespace football
