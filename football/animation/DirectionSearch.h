#pragma once

#include <algorithm>
#include <limits>

#include "base/math/Scalar.h"
#include "football/match/FootballMath.h"

namespace football {

// Closes in on the direction that leads to a target, by trying one after the other.
//
//   DirectionSearch search(start, target);
//   while (search.Error() > 1) search.Correct(target, RunAlong(search.Direction()));
class DirectionSearch {
 public:
  DirectionSearch(Vector3 start, Vector3 target)
      : start(start), direction(GFUtil::ConvertDirectionToOrientation(start, target)) {}

  float Direction() const { return direction; }
  // How far it can still be from the right one, in degrees.
  float Error() const { return std::min(std::abs(miss), high - low); }

  // The last direction led there instead.
  void Correct(Vector3 target, Vector3 reached) {
    miss = -GetAngle2D(target - start, reached - start) * base::RadiansToDegrees;
    (miss > 0 ? low : high) = direction;
    direction += miss;
    if (direction <= low || direction >= high) direction = (low + high) / 2;
  }

 private:
  static constexpr float Infinity = std::numeric_limits<float>::infinity();

  Vector3 start;
  float direction;
  float miss = Infinity;
  float low = -Infinity;  // too little, and too much
  float high = Infinity;
};

}  // namespace football
