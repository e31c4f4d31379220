#pragma once

#include <cstdint>
#include <string>

namespace match {

struct MatchData;

// Tells analytics which squad the user begins a match with, and who of it could be replaced by somebody better.
void TrackMatchStart(const MatchData& match, int32_t roundIndex, const std::string& stage);

}  // namespace match
