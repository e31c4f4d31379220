#pragma once

#include <cstdint>
#include <string>

namespace football {

// Proves on the pitch that it matters who plays, and how a manager lets his team play. Many short scenes are played for
// that, each from a kick-off, on so many cores at once; the same ones lead to the same findings.
namespace TeamComparison {

struct Findings {
  std::string text;
  bool areAsExpected = true;
};

// Each choice of a manager against its opposite: two teams that differ in nothing else play the usual one, so many
// seconds of football each, and the figure that the choice names is compared.
Findings CompareTactics(float seconds, int32_t cores);

// A better team plays a worse one, so many matches of 90 minutes.
Findings CompareStrengths(int32_t matches, int32_t cores);

}  // namespace TeamComparison

}  // namespace football
