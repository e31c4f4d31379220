#pragma once

#include "match/data/ScenarioData.h"

// What the build and the editor ask of scenarios before anybody plays them.
namespace match {

// Reads a scenario file. Throws what its author should know when it is none, or when its lists don't fit each other.
ScenarioDataWrapper ReadScenario(std::string_view text);

// Why nobody can play it at all; empty where all is well.
std::string WhatIsMissing(const ScenarioDataWrapper& scenario);

// Why nobody should.
std::string WhatIsWrong(const ScenarioDataWrapper& scenario);

// Why no match could be made of it, which needs all players of both sides.
std::string WhatIsWrongInMatches(const ScenarioDataWrapper& scenario);

// How far two scenarios are apart to the eye, in metres: how much the players of one would have to run on average to
// stand as in the other one, or as in its mirror image. Nearer ones than LeastDifference look the same.
float Difference(const ScenarioDataWrapper& a, const ScenarioDataWrapper& b);
constexpr float LeastDifference = 2.5f;

}  // namespace match
