#pragma once

#include <algorithm>
#include <limits>

#include "base/math/Scalar.h"
#include "football/match/FootballMath.h"

namespace football {

// Closes in on the direction that leads to a target, by trying one after the other.
//
//   DirectionSearch search(start, target);
//   while (search.Width() > 3) search.Correct(target, RunAlong(search.Direction()));
class DirectionSearch {
 public:
  DirectionSearch(Vector3 start, Vector3 target)
      : start(start), direction(GFUtil::ConvertDirectionToOrientation(start, target)) {}

  float Direction() const { return direction; }
  float Width() const { return high - low; }  // of what is left to be searched, in degrees

  // The last direction led there instead.
  void Correct(Vector3 target, Vector3 reached) {
    constexpr float SmallestStep = 30;
    const float miss = -GetAngle2D(target - start, reached - start) * base::RadiansToDegrees;
    if (miss > 0) {
      low = std::max(low, direction);
      direction = high < Infinity ? (direction + high) / 2 : direction + std::max(miss, SmallestStep);
    } else {
      high = std::min(high, direction);
      direction = low > -Infinity ? (direction + low) / 2 : direction + std::min(miss, -SmallestStep);
    }
  }

 private:
  static constexpr float Infinity = std::numeric_limits<float>::infinity();

  Vector3 start;
  float direction;
  float low = -Infinity;  // too little, and too much
  float high = Infinity;
};

}  // namespace football
