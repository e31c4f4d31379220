#pragma once

#include <string>
#include <vector>

#include "football/match/Time.h"

namespace football {

class Goalkeeper;
class GoalkeeperAnimationNode;

// What a goalkeeper of the left goal can do about shots, and whether his clips cover all of them, as texts for the
// console. Copies do it all: he and his ball stay as they are.
namespace GoalkeeperReports {

// How he answers shots all over his goal, a line each, with columns apart by tabs.
std::string DiveSolutions(const Goalkeeper& goalkeeper, const AnimationTime& time);

// How far each clip of a dive has to be stretched or hurried, and where he neither catches nor deflects. It takes some
// seconds.
std::string WorstDiveTimeScales(const Goalkeeper& goalkeeper, const AnimationTime& time);

// Which saves have no clip of their own, what comes nearest to them, and what clips there are.
std::string AnimationData(const std::vector<GoalkeeperAnimationNode>& nodes);

}  // namespace GoalkeeperReports

}  // namespace football
