#include "football/ball/BallVerticalVelocity.h"

#include "base/Exception.h"
#include "base/Rounding.h"
#include "base/Text.h"
#include "football/ball/BallVerticalVelocityGrid.h"

namespace football {
namespace {

using namespace BallVerticalVelocityGrid;

// The nearest line of the grid.
size_t IndexOf(float value, float lowest, float highest, const std::string& name) {
  if (value >= lowest && value <= highest) return size_t(base::ToNearestEven((value - lowest) / Step));
  throw base::ArgumentException(name + (value > highest ? " too high: " : " too low: ") + base::ToText(value));
}

}  // namespace

float GetInitialVerticalVelocity(float finalHeight, float initialHeight, float time) {
  const size_t arrival = IndexOf(finalHeight, LowestArrival, 3.5f, "finalHeight");
  const size_t start = IndexOf(initialHeight, LowestStart, 2.5f, "initialHeight");
  const size_t duration = IndexOf(time, ShortestTime, 7, "time");
  return Speed(Table[arrival][start][duration]);
}

}  // namespace football
